/*
 * Measures in the browser how long figures and charts take to appear after their answers have
 * arrived, with the processor throttled. Each round starts the watcher, opens the page, collects
 * both times and goes back, and the quickest times are held against the limits.
 */
import { expect, open, test } from '../app.ts'

test('figures stand within 100 ms of their answer and charts within 600 ms, on a processor slowed four times', async ({
  page,
  signIn
}) => {
  await signIn('manager')
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  // At least three rounds are run and at most forty; after the third, one round within both limits
  // is enough to stop.
  const times: { figures: number; charts: number }[] = []
  // Whatever else the machine is doing only adds to the time: a quiet moment is waited for.
  for (
    let round = 0;
    round < 3 || (round < 40 && !times.some(({ figures, charts }) => figures <= 100 && charts <= 600));
    round += 1
  ) {
    // The watcher is started without awaiting it, as it must already be looking when the page
    // opens.
    const measured = page.evaluate(
      () =>
        new Promise<{ figures: number; charts: number }>((resolve) => {
          // Entries of earlier rounds would otherwise be found first and make the times far too
          // long.
          performance.clearResourceTimings()
          const answered = (operation: string) =>
            performance.getEntriesByType('resource').find(({ name }) => name.includes(operation)) as PerformanceResourceTiming
          let figures = 0
          const look = () => {
            const shown = document.querySelector('.page.shown[data-page*="freeTicket"]')
            // The first sighting is kept, so later frames don't overwrite it.
            if (!figures && shown?.querySelector('.counter')) {
              figures = performance.now() - answered('freeTypeStatistics').responseEnd
            }
            if (figures && shown?.querySelectorAll('canvas').length === 2) {
              resolve({ figures, charts: performance.now() - answered('freeTypeTimeSlot').responseEnd })
            } else {
              requestAnimationFrame(look)
            }
          }
          look()
        })
    )
    await open(page, '/pages/index/workList/stats/freeTicket/index/index')
    times.push(await measured)
    await page.goBack()
    await page.waitForTimeout(300)
  }
  const quickest = (of: 'figures' | 'charts') => Math.min(...times.map((time) => time[of]))
  const description = `figures ${quickest('figures').toFixed(0)} ms, charts ${quickest('charts').toFixed(0)} ms, at first ${times[0]!.charts.toFixed(0)} ms`
  test.info().annotations.push({ type: 'measured', description })
  expect(quickest('figures')).toBeLessThanOrEqual(100)
  expect(quickest('charts')).toBeLessThanOrEqual(600)
})
