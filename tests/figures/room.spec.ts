/*
 * Opens each page that findPaths gives for 'figures' on a narrow screen, blows up the back end's
 * answers on the way and collects what no longer fits. The route handler sends data through
 * enlarge, the pages draw the result, and findLostText and findLikeNames then read the finished
 * layout. The route has to stand before the first page is opened, or that page would be measured
 * with its small figures.
 */
import type { Page } from '@playwright/test'
import { expect, open, test } from '../app.ts'
import { addressOf, findPaths } from '../allPages.ts'
import { findLostText } from '../legibility.ts'

const isName = /name$|title$|^province$|^payType$|^carType$/i
const isShare = /percent|proportion|ratio|divide|yoy|pro$/i
/** Places on earth, ranks, hours and the like. */
const isNoCount = /^(latitude|longitude|sort|error|date|types)$/

/** The answer of a large organisation for a busy year: names that differ at their end only, numbers that still add up. */
function enlarge(answer: unknown) {
  // Starting at 1 keeps an answer of nothing but zeros from causing a division by zero.
  let largest = 1
  function change(value: unknown, key: string, factor: number): unknown {
    if (Array.isArray(value)) return value.map((item) => change(item, key, factor))
    if (typeof value === 'object' && value !== null) {
      return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, change(inner, key, factor)]))
    }
    // The prefix has twelve letters and gives way from its end: a name of four letters gets the
    // first eight, one of twelve or more stays as it is.
    if (typeof value === 'string' && isName.test(key)) return `黄山风景区东大门游客中心`.slice(0, -value.length) + value
    if (typeof value !== 'number' || isShare.test(key) || isNoCount.test(key)) return value
    largest = Math.max(largest, value)
    return value * factor
  }
  // This pass multiplies by 1 and its result is dropped; it is needed to find the largest count.
  change(answer, '', 1)
  // With 1,200 as the largest count the factor is 82,304, which makes it 98,764,800. One whole
  // factor for the entire answer keeps parts equal to their total.
  return change(answer, '', Math.max(1, Math.floor(98_765_432 / largest)))
}

/** Names that are cut, and look the same then. */
const findLikeNames = (page: Page) =>
  page.evaluate(() => {
    const cut = [...document.querySelectorAll('.page.shown *')].flatMap((element) => {
      const { textOverflow, webkitLineClamp, fontSize } = getComputedStyle(element)
      const isCut = element.scrollWidth > element.clientWidth + 1 || element.scrollHeight > element.clientHeight + 4
      if (!isCut || (textOverflow !== 'ellipsis' && webkitLineClamp === 'none')) return []
      const { right, bottom } = element.getBoundingClientRect()
      const text = element.textContent?.trim() ?? ''
      const letters = document.createRange()
      const [node] = element.childNodes
      let seen = 0
      // The ellipsis takes the room of a letter.
      for (; node instanceof Text && seen < node.length; seen += 1) {
        letters.setStart(node, seen)
        letters.setEnd(node, seen + 1)
        const box = letters.getBoundingClientRect()
        // Counting stops at the first letter that lies below the box or under the ellipsis. With a
        // right edge at 200 and a font of 14, a letter that ends at 187 is no longer seen.
        if (box.top > bottom - 4 || box.right > right - parseFloat(fontSize)) break
      }
      return [{ text, shown: text.slice(0, seen) }]
    })
    // The same full text twice is no fault; two different texts with the same visible start are
    // both reported.
    return cut
      .filter(({ text, shown }) => cut.some((other) => other.text !== text && other.shown === shown))
      .map(({ text }) => `cut like another: ${text}`)
  })

test('every page of figures has room for long names and large amounts', async ({ page, signIn }) => {
  test.setTimeout(300_000)
  // Everything is in sight at once.
  await page.setViewportSize({ width: 360, height: 4000 })
  await signIn('manager')
  await page.route('**/api/**', async (route) => {
    const response = await route.fetch()
    const { data, ...reply } = (await response.json()) as { data?: unknown }
    await route.fulfill({ response, json: { ...reply, data: enlarge(data) } })
  })

  const faults: string[] = []
  for (const path of await findPaths('figures')) {
    await open(page, addressOf(path))
    const shown = page.locator('.page.shown')
    const views = shown.locator('.page-frame > header').getByRole('tab')
    // A page without tabs still gets one round. The first tab is not clicked, as it is expected to
    // be open.
    for (let view = 0; view < Math.max(1, await views.count()); view += 1) {
      if (view) await views.nth(view).click()
      await expect(shown.locator('[aria-busy=true]')).toHaveCount(0)
      faults.push(...[...(await findLostText(page)), ...(await findLikeNames(page))].map((fault) => `${path}: ${fault}`))
    }
    await page.evaluate(() => history.back())
  }
  // Compared after the loop, so one run names the faults of all pages.
  expect(faults).toEqual([])
})
