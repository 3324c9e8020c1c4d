/*
 * Drives the emergency pages in a browser against the test back end: calls for help by button, and
 * reports by video and voice. `openReport` leads to the page with the button, and `hold` and
 * `reportVideo` make the gestures that the tests share. `page.route` stops requests before they
 * reach the back end, while `backend.behave` changes how it answers. What finally arrived is read
 * from `backend.sent`, so most tests end by comparing that list.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { giveMicrophone } from '../microphone.ts'

const save = 'api/app/securityManagement/scenicSpotSecurityEventApi/save'
const upload = '**/commonApi/common/upload'

/**
 * Lookups go through the page that is marked as shown, so the same button on another page in the
 * document can't match. Dialogs, alerts and toasts are looked up on the whole document instead.
 */
const shown = (page: Page) => page.locator('.page.shown')
const sos = (page: Page) => shown(page).locator('.sos-button')

async function openReport(page: Page, kind = '游客救助') {
  await open(page, '/pages/work/workIndex')
  await shown(page).getByRole('button', { name: '应急' }).click()
  await shown(page).getByRole('heading', { name: kind }).click()
  await expect(sos(page)).toBeVisible()
}

async function reportVideo(page: Page) {
  // The wait begins before the clicks and is awaited after them, since the event could otherwise
  // pass before anybody listens.
  const chooser = page.waitForEvent('filechooser')
  await shown(page).getByRole('button', { name: '视频报事' }).click()
  await page.getByRole('button', { name: '录像' }).click()
  await (await chooser).setFiles({ name: 'fire.mp4', mimeType: 'video/mp4', buffer: Buffer.from('video') })
}

/**
 * Presses the button for `time` ms. With `away` the pointer first moves down from its point by
 * that many pixels, and with 0 it isn't moved at all.
 */
async function hold(page: Page, time: number, away = 0) {
  // Once the page lies still
  await sos(page).hover()
  // The box is null for an element that isn't visible, which the hover before has ruled out.
  const { x, y } = (await sos(page).boundingBox())!
  await page.mouse.down()
  if (away) await page.mouse.move(x + 98, y + 98 + away)
  await page.waitForTimeout(time)
  await page.mouse.up()
}

test('a held button calls for help once, and everybody else hears of it and responds', async ({ page, context, signIn }) => {
  const other = await context.newPage()
  await Promise.all([signIn('guard'), signIn('manager', other)])
  await openReport(page)
  // Not awaited yet, so that the test can act while the button is down. The release is awaited
  // further below.
  const held = hold(page, 4500)
  await expect(sos(page)).toHaveClass(/holding/)
  // Another finger touches the button, moves and lifts.
  await sos(page).evaluate((button) => {
    // The pointerId differs from that of the mouse, so these events must neither end the hold nor
    // begin another one.
    for (const type of ['pointerdown', 'pointermove', 'pointerup', 'pointerleave']) {
      button.dispatchEvent(new PointerEvent(type, { pointerId: 99, bubbles: true }))
    }
  })
  await held
  await expect(page.getByText('发布成功！')).toBeVisible()
  await expect(shown(page).getByText('求救已发出')).toBeVisible()
  // A hold is confirmation enough, so no dialog may be left asking.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // Comparing the whole list also proves that the hold and the second finger made one call and not
  // two.
  expect(backend.sent(save)).toEqual([{ eventType: 'SOS', scenicSpotSecurityTypeId: '1', latitude: 30.148, longitude: 118.17 }])

  await other.getByRole('alert').getByRole('button', { name: '查看详情' }).click()
  await shown(other).getByRole('button', { name: '处理中' }).click()
  await open(page, '/pages/security/recordList/recordList')
  await shown(page).getByText('王敏').first().click()
  await expect(shown(page).getByText('李清')).toHaveCount(2)
  await expect(shown(page).getByText('响应该事件')).toBeVisible()
  // Nobody responds to their own call.
  await expect(shown(page).getByRole('button', { name: '立即响应' })).toHaveCount(0)
})

test('whoever lets go early or moves away sends nothing, a tap asks first', async ({ page, signIn }) => {
  await signIn('guard')
  await openReport(page)
  // The first hold is too short. The second lasts long enough, but the pointer has moved 60 pixels
  // away.
  await hold(page, 1500)
  await hold(page, 4500, 60)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // A tap opens the question that the two holds did not. It is declined, so the list of calls must
  // still be empty.
  await sos(page).click()
  await page.getByRole('button', { name: '取消' }).click()
  expect(backend.sent(save)).toEqual([])
})

test('a call for help that hangs says so on every page, and goes out with one tap, be it without a place', async ({
  page,
  context,
  signIn
}) => {
  await signIn('guard')
  // Without the permission there is no position, and the call that arrives has neither latitude
  // nor longitude.
  await context.clearPermissions()
  await openReport(page)
  // The handler neither answers nor aborts, so the request hangs.
  await page.route(`**/${save}`, () => {})
  await sos(page).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(sos(page)).toContainText('正在求救')
  // The alert has to show on a page without the button. Back at the button it goes away, because
  // the button itself tells the state.
  await shown(page).getByRole('button', { name: '处置须知' }).click()
  const alert = page.getByRole('alert')
  await expect(alert).toContainText('求救可能没有发出')
  await page.goBack()
  await expect(alert).toHaveCount(0)
  // The call is still open, so this tap asks nothing. Once the route is gone, an attempt gets
  // through, and the list below holds a single call.
  await sos(page).click()
  await page.unroute(`**/${save}`)
  await expect(page.getByText('发布成功！')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(backend.sent(save)).toEqual([{ eventType: 'SOS', scenicSpotSecurityTypeId: '1' }])

  // That it is out says nothing of the next.
  await expect(shown(page).getByText('求救已发出')).toBeVisible()
  // The next call hangs again, so the note that the earlier one is out has to disappear while this
  // one is under way.
  await page.route(`**/${save}`, () => {})
  await sos(page).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect(sos(page)).toContainText('正在求救')
  await expect(shown(page).getByText('求救已发出')).toHaveCount(0)
})

test('who has never called for help can do so without a connection, too', async ({ page, signIn }) => {
  const types = 'api/app/securityManagement/scenicSpotSecurityEventApi/securityTypeList'
  await signIn('guard')
  // The kinds of emergency must have been fetched once before the connection is cut, or there
  // would be nothing to fall back on.
  await expect.poll(() => backend.sent(types).length).toBe(1)
  backend.behave(types, { disconnect: true })
  // `openReport` itself waits for the button to be visible, so no further check is needed.
  await openReport(page)
})

test('a video that was refused is sent again, without being uploaded again, and one that hangs can wait, be the app closed', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  await openReport(page)
  let uploads = 0
  // The first upload is refused with code 1, and later ones go through to the back end. Each is
  // counted.
  await page.route(upload, (route) => {
    uploads += 1
    return uploads === 1 ? route.fulfill({ json: { code: 1, msg: '文件损坏' } }) : route.continue()
  })
  // Set before the video is sent, so that the second upload succeeds but the report that names it
  // is refused until the behaviour is lifted.
  backend.behave(save, { refuse: '系统繁忙' })
  await reportVideo(page)
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('文件损坏')
  await dialog.getByRole('button', { name: '重新发送' }).click()
  await expect(dialog).toContainText('正在自动重发（系统繁忙）')
  backend.behave(save, {})
  await expect(page.getByText('上传成功！')).toBeVisible()
  // One upload was refused and one succeeded. The repeated attempts to save have reused the
  // second.
  expect(uploads).toBe(2)
  const place = { latitude: 30.148, longitude: 118.17 }
  expect(backend.sent(save)[0]).toMatchObject({ url: expect.stringMatching(/mp4$/), ...place })

  // A route added later is asked first, so uploads now hang instead of reaching the counter.
  await page.route(upload, () => {})
  await reportVideo(page)
  await dialog.getByRole('button', { name: '取消' }).click()
  // Without a handler named, this removes both routes for uploads.
  await page.unroute(upload)
  // The reload stands for closing the app: the video has to be kept on the device to be offered
  // again.
  await page.reload()
  await shown(page).getByRole('button', { name: '视频还没有发出' }).click()
  await dialog.getByRole('button', { name: '重新发送' }).click()
  await expect(page.getByText('上传成功！')).toBeVisible()
  // Two videos make two entries, so the saves that were refused are not in this list.
  expect(backend.sent(save)).toHaveLength(2)
})

test('a video that got lost is not taken for one of another kind of emergency', async ({ page, signIn }) => {
  await signIn('guard')
  await openReport(page)
  // Matches the list as well as the save, so the app can neither deliver the report nor look up
  // whether it arrived.
  const lost = /EventApi\/(save|list)/
  await page.route(lost, (route) => route.abort())
  await reportVideo(page)
  const dialog = page.getByRole('dialog')
  await expect(dialog).toContainText('正在自动重发')
  await dialog.getByRole('button', { name: '取消' }).click()
  await page.unroute(lost)
  // The second video goes out under another kind, and its success must not settle the first.
  await openReport(page, '消防救援')
  await reportVideo(page)
  await expect(page.getByText('上传成功！')).toBeVisible()
  await openReport(page)
  // The label says that the video may not be out, whereas the one whose upload hung was said not
  // to be out yet. Here the save itself was lost, so its outcome is in doubt.
  await shown(page).getByRole('button', { name: '视频可能没有发出' }).click()
  await dialog.getByRole('button', { name: '重新发送' }).click()
  // The lost video arrives last and under its own kind, '1', after the other with '2'.
  await expect.poll(() => backend.sent(save).map((report) => report.scenicSpotSecurityTypeId)).toEqual(['2', '1'])
})

test('what was said is heard, recorded anew and sent; leaving ends the recording', async ({ page, signIn }) => {
  await giveMicrophone(page)
  await signIn('guard')
  await openReport(page)
  await shown(page).getByRole('button', { name: '语音报事' }).click()
  // Exact, as a name would otherwise also match buttons that merely contain it.
  const button = (name: string) => shown(page).getByRole('button', { name, exact: true })
  await button('开始').click()
  await expect(shown(page).getByText('00:00:01')).toBeVisible()
  await button('停止').click()
  await button('播放').click()
  await button('暂停').click()
  // Recording anew drops what was recorded, so it has to be confirmed first.
  await button('重新录音').click()
  await page.getByRole('button', { name: '确认' }).click()
  await button('开始').click()
  await expect(shown(page).getByText('00:00:02')).toBeVisible()
  await button('停止').click()
  await button('完成').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(save)[0]?.url).toMatch(/mp3$/)

  await expect(sos(page)).toBeVisible()
  await shown(page).getByRole('button', { name: '语音报事' }).click()
  await button('开始').click()
  // Waits until the recording runs, since leaving before that would not test how it is ended.
  await expect(button('停止')).toBeVisible()
  await page.goBack()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(sos(page)).toBeVisible()
  // Gives a report sent by mistake half a second to arrive. The count must still be that of the
  // first recording.
  await page.waitForTimeout(500)
  expect(backend.sent(save)).toHaveLength(1)
})
