/*
 * Reads a set of pages twice, first with the answers as the back end gives them and then with
 * every number in them turned into text, and expects the same words on the screen. The first pass
 * has to be over before the route is installed, since its texts are the measure for the second.
 */
import { addressOf } from '../allPages.ts'
import { expect, open, test } from '../app.ts'

const asText = (value: unknown): unknown => {
  if (typeof value === 'number') return `${value}`
  if (Array.isArray(value)) return value.map(asText)
  // Null is an object to typeof, so it has to be returned here before Object.entries would throw
  // on it.
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, each]) => [key, asText(each)]))
}

test('figures read the same where the back end writes them as text', async ({ page, signIn }) => {
  await signIn('manager')
  const paths = [
    'pages/index/workList/BI/touristPhoto/index',
    'pages/index/workList/BI/scenic/details',
    'pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse',
    'pages/index/workList/stats/tourist/details',
    'pages/index/workList/supplies/issue/issue',
    'pages/mine/mineList/personalAbility/record'
  ]
  /** But for when it was read. */
  const read = async () => (await page.locator('.page.shown').innerText()).replace(/数据更新时间.*/, '')
  const texts = new Map<string, string>()
  for (const path of paths) {
    await open(page, addressOf(path))
    await page.waitForLoadState('networkidle')
    texts.set(path, await read())
    await page.goBack()
  }

  await page.route(/\/api\//, async (route) => {
    const response = await route.fetch()
    // Only the payload is rewritten: code and error keep their types, so that success is still
    // recognised.
    const { code, error, ...reply } = (await response.json()) as Record<string, unknown>
    await route.fulfill({ response, json: { code, error, ...(asText(reply) as object) } })
  })
  for (const path of paths) {
    await open(page, addressOf(path))
    await expect.poll(read, path).toBe(texts.get(path))
    await page.goBack()
  }
})
