import type { Locator } from '@playwright/test'
import { expect, test } from './app.ts'

/** Scrolls down until the last row is there, which shows this text. */
export const loadRows = (area: Locator, last: string) =>
  area.evaluate(async (area, last) => {
    while (!area.textContent?.includes(last)) {
      area.scrollTop = area.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 20))
    }
  }, last)

/** Scrolls up through the area, for which its page may need 20 ms a frame on a processor slowed four times. */
export async function expectSmoothScrolling(area: Locator) {
  const page = area.page()
  const session = await page.context().newCDPSession(page)
  // Counts only the time that the page itself spends, whatever else the machine is doing.
  await session.send('Performance.enable', { timeDomain: 'threadTicks' })
  const spent = async () => {
    const { metrics } = await session.send('Performance.getMetrics')
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? 0)
  }
  // Fingers don't hover.
  await page.mouse.move(0, 0)

  let quickest = Infinity
  // A machine that does much else is slower: a quiet moment is waited for.
  for (let round = 0; round < 10 && quickest > 20; round += 1) {
    const before = await spent()
    await area.evaluate(async (area) => {
      for (let frame = 0; frame < 300; frame += 1) {
        area.scrollTop -= 100
        await new Promise(requestAnimationFrame)
      }
    })
    quickest = Math.min(quickest, (4 * ((await spent()) - before)) / 300)
  }
  test.info().annotations.push({ type: 'measured', description: `${quickest.toFixed(1)} ms a frame` })
  expect(quickest).toBeLessThanOrEqual(20)
}
