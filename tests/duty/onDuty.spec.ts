/*
 * Checks that a guard on duty sends position and steps every minute, and goes on after the page is
 * loaded again. The page's clock is faked before sign-in, so that its timers can be moved on by
 * hand.
 */
import { backend, expect, test } from '../app.ts'

const path = 'api/app/work/clockInApi/saveClockInTrailLog'

test('whoever is on duty reports where they are every minute, also after a restart', async ({ page, signIn }) => {
  await page.clock.install()
  await page.addInitScript(() => sessionStorage.setItem('steps', '1234'))
  // The next punch due is a clock-out, from which the app concludes that the guard is on duty.
  await page.route('**/getClockInType', (route) => route.fulfill({ json: { code: 0, data: { clockInType: 'OUT' } } }))
  await signIn('guard')
  await expect.poll(() => page.evaluate(() => sessionStorage.getItem('isClockIn'))).toBe('true')

  await page.clock.fastForward(60_000)
  await expect.poll(() => backend.sent(path)).toEqual([{ latitude: 30.148, longitude: 118.17, workSteps: 1234 }])

  await page.reload()
  // The app has to be up again before the clock moves, or its new timer would miss the minute.
  await expect(page.getByRole('navigation')).toBeVisible()
  await page.clock.fastForward(60_000)
  await expect.poll(() => backend.sent(path)).toHaveLength(2)
})
