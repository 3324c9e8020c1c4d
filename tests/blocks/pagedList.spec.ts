/*
 * Runs the paged list in a browser: loading on at the end, failing and retrying, pulling down to
 * refresh, and scrolling through a thousand rows. The tests use the developer page, except for
 * pulling, which signs in and uses a real list whose requests the back end has recorded.
 */
import { backend, expect, open, test } from '../app'
import { expectSmoothScrolling, loadRows } from '../scrolling'

test.beforeEach(async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=PagedList')
  await expect(page.getByText('申请编号：1', { exact: true })).toBeVisible()
})

test('the next page comes at the end, and a failed one is asked for again by hand', async ({ page }) => {
  const area = page.locator('.page.shown .scroll-area')
  await loadRows(area, '申请编号：100')
  await page.getByRole('button', { name: 'Fail from now on' }).click()
  const retry = page.getByRole('button', { name: '加载失败，点击重试' })
  await loadRows(area, '加载失败')
  await page.getByRole('button', { name: 'Work again' }).click()
  // Working again is not enough: the failed page is asked for when the user taps the button.
  await retry.click()
  await loadRows(area, '申请编号：150')
})

test('pulling the rows down brings them up to date', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/records/records')
  await expect(page.getByRole('article').first()).toBeVisible()
  const asked = () => backend.sent('api/app/work/leaveApi/list').length
  const before = asked()
  // Pulling needs touch events, which the mouse doesn't give, so they are sent through the
  // browser's devtools protocol. The finger goes from 200 down to 580 in steps of 20.
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [{ x: 200, y: 200 }] })
  for (let y = 220; y < 600; y += 20) {
    await devtools.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [{ x: 200, y }] })
  }
  await devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // The count was taken after the first rows had appeared, so a higher one means a request made by
  // the pull.
  await expect.poll(asked).toBeGreaterThan(before)
})

test('a thousand rows scroll at 50 frames a second on a processor slowed four times', async ({ page }) => {
  const area = page.locator('.page.shown .scroll-area')
  // The rows are loaded first, so that the measurement covers a list of full length.
  await loadRows(area, '申请编号：1000')
  await expectSmoothScrolling(area)
})
