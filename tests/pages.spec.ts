import type { Page } from '@playwright/test'
import { setTimeout } from 'node:timers/promises'
import { tabs } from '../src/core/tabs.ts'
import { addressOf, findPaths } from './allPages.ts'
import { backend, expect, open, test } from './app.ts'
import { bringKeys, findUnderKeys } from './keys.ts'
import { bringAxe, enlargeText, findLostText, findSeriousFaults } from './legibility.ts'

/** Lies below the others, as it doesn't mind when it is seen again. */
const calmPage = addressOf('pages/pageCommon/richText/richText')

const backEnds = {
  works: () => {},
  'has no records': () => backend.forgetRecords(),
  'sends no lists': () => backend.forgetLists(),
  'sends no values': () => backend.forgetValues(),
  'refuses everything': () => backend.behave('all', { refuse: '系统繁忙' }),
  'answers HTTP 500': () => backend.behave('all', { status: 500 })
}

/** What is wrong with the page, as it is now. */
const findFaults = (page: Page, path: string) =>
  page.evaluate((path) => {
    const shown = document.querySelector(`.page.shown[data-page="${path}"]`)
    if (!shown) return ['the page is not shown']
    const faults: string[] = []
    if (document.querySelector('.loading-mask')) faults.push('a loading mask stays')
    if (shown.querySelector('[aria-busy=true]')) faults.push('something is still loading')
    if (!shown.textContent?.trim() && !shown.querySelector('canvas, video, iframe')) faults.push('the screen is empty')
    for (const picture of shown.querySelectorAll('img')) {
      if (picture.complete && !picture.naturalWidth) faults.push(`a picture is missing: ${picture.src}`)
    }
    for (const icon of shown.querySelectorAll('svg use')) {
      const { width, height } = icon.getBoundingClientRect()
      if (icon.checkVisibility() && !width && !height) faults.push(`an icon is missing: ${icon.getAttribute('href')}`)
    }
    return faults
  }, path)

interface Trial {
  isExpected?: (error: string) => boolean
  /** Looks closer at a page that is sound. */
  inspect?: (page: Page) => Promise<string[]>
}

/** Opens one page after the other, and answers what is wrong with them. */
async function tryPages(page: Page, paths: Iterator<string>, { isExpected, inspect }: Trial) {
  const faults: string[] = []
  let path = ''
  let underWay = 0
  // An error's second line says where it was thrown.
  const note = (error: string) => faults.push(`${path}: ${error.split('\n', 2).join('')}`)
  page.on('pageerror', (error) => note(error.stack ?? error.message))
  page.on('console', (message) => {
    if (message.type() === 'error' && !isExpected?.(message.text())) note(message.text())
  })
  page.on('request', () => (underWay += 1))
  page.on('requestfinished', () => (underWay -= 1))
  page.on('requestfailed', () => (underWay -= 1))

  for (let next = paths.next(); !next.done; next = paths.next()) {
    path = next.value
    await page.evaluate((hash) => (location.hash = hash), addressOf(path))
    let found: string[] = []
    // A page may take a moment to come to rest: it is only at fault when it stays that way.
    for (let tries = 0; tries < 60; tries += 1) {
      await setTimeout(50)
      // What is held for a second waits for news.
      if (underWay > 0 && tries < 20) continue
      found = await findFaults(page, path)
      if (!found.length) break
    }
    if (inspect && !found.length) found = await inspect(page)
    found.forEach(note)
    if (!tabs.some((tab) => tab.path === path)) await page.evaluate(() => history.back())
  }
  return faults
}

const paths = await findPaths(process.env.AREA)
/** Most of the time goes into waiting for pages: several phones are quicker than one. */
const phones = Math.min(4, Math.ceil(paths.length / 20))

test.use({ contextOptions: { reducedMotion: 'reduce' } })

for (const [state, prepare] of Object.entries(backEnds)) {
  test(`every page is sound while the back end ${state}`, async ({ context, signIn }) => {
    test.setTimeout(600_000)
    const pages = await Promise.all(Array.from({ length: phones }, () => context.newPage()))
    await Promise.all(pages.map((page) => signIn('manager', page).then(() => open(page, calmPage))))
    prepare()
    // The browser itself reports every HTTP 500.
    const isExpected = (error: string) => state === 'answers HTTP 500' && error.startsWith('Failed to load resource')
    const rest = paths.values()
    const faults = await Promise.all(pages.map((page) => tryPages(page, rest, { isExpected })))
    expect(faults.flat()).toEqual([])
  })
}

test('every page can be read and used on a small phone with larger text', async ({ context, signIn }) => {
  test.setTimeout(600_000)
  const pages = await Promise.all(Array.from({ length: phones }, () => context.newPage()))
  await Promise.all(
    pages.map(async (page) => {
      await page.setViewportSize({ width: 360, height: 640 })
      await bringAxe(page)
      await bringKeys(page)
      await signIn('manager', page)
      await open(page, calmPage)
      await enlargeText(page)
    })
  )
  const rest = paths.values()
  const inspect = async (page: Page) => [
    ...(await findLostText(page)),
    ...(await findSeriousFaults(page)),
    ...(await findUnderKeys(page))
  ]
  const faults = await Promise.all(pages.map((page) => tryPages(page, rest, { inspect })))
  expect(faults.flat()).toEqual([])
})
