/*
 * Drives the page stack without mounting anything and checks what an address carries, how pages
 * open, replace one another and close, and how a result or a back press gets through. Two tabs and
 * two ordinary pages are defined before each test, which starts with home alone on the stack.
 */
import { beforeEach, expect, test } from 'vitest'
import { parseAddress } from '@/platform/pages/address'
import {
  closePages,
  definePages,
  finishPage,
  openForResult,
  openPage,
  pressBack,
  replacePage,
  stack,
  startOver,
  switchTab,
  topPage
} from '@/platform/pages/stack'

const paths = () => stack.map(({ path }) => path)
const component = { render: () => null }

beforeEach(() => {
  const routes = Object.fromEntries(
    ['home', 'other', 'a', 'b'].map((path) => [path, { load: () => Promise.resolve({ default: component }) }])
  )
  definePages({ routes, tabs: ['home', 'other'], loading: component, broken: component })
  startOver('/home')
})

test('a query arrives exactly as it was given, without what is missing', () => {
  const given = {
    plain: 'a&b=c#d%20"e"+1',
    lines: '一\n二',
    json: { list: [1, '&'] },
    none: null,
    missing: undefined,
    yes: true
  }
  const page = openPage('/a?type=3', given)!
  // Reading the address back must give the very query that the page received, so both ways have to
  // agree on escaping.
  expect(parseAddress(page.address)).toEqual({ path: 'a', query: page.query })
  expect(page.query).toEqual({
    type: '3',
    plain: given.plain,
    lines: given.lines,
    json: '{"list":[1,"&"]}',
    yes: 'true'
  })
  // A lone percent sign is no valid escape, and decodeURIComponent would throw on it; the text is
  // kept as it stands.
  expect(parseAddress('/a?share=100%').query).toEqual({ share: '100%' })
})

test('what is too long for an address reaches the page all the same', () => {
  const people = Array.from({ length: 2000 }, (_, id) => ({ id, name: '王敏' }))
  const page = openPage('/a', { people, single: false })!
  // The list makes over 40,000 characters of JSON. The page gets them in its query, while the
  // address keeps only the short value.
  expect(page.query.people).toBe(JSON.stringify(people))
  expect(page.address).toBe('/a?single=false')
})

test('pages stack up over their tab, which is kept', () => {
  const home = topPage.value
  openPage('/a')
  openPage('/b')
  replacePage('/a', { again: true })
  expect(paths()).toEqual(['home', 'a', 'a'])
  // Asking for more pages than there are closes those above the tab and stops there.
  closePages(9)
  expect(paths()).toEqual(['home'])
  openPage('/a')
  // Switching drops the page above home, and opening the path of a tab switches to it instead of
  // stacking it. With only the tab left, a back press has nothing to close and gives false.
  switchTab('/other')
  openPage('/home')
  expect(stack).toEqual([home])
  expect(pressBack()).toBe(false)
})

test('the opener of a page gets its result, or nothing when the user goes back', async () => {
  const chosen = openForResult<string>('/a')
  finishPage(topPage.value!, 'someone')
  expect(await chosen).toBe('someone')
  expect(paths()).toEqual(['home'])

  const given = openForResult<string>('/a')
  pressBack()
  expect(await given).toBeUndefined()
})

test('a page that takes the back press stays', () => {
  const page = openPage('/a')
  // Returning true means that the handler has used up the press, so pressBack reports true, too,
  // although no page closed.
  page?.backHandlers.add(() => true)
  expect(pressBack()).toBe(true)
  expect(paths()).toEqual(['home', 'a'])
})
