/*
 * Checks, closes and looks up the points of inspection tasks as a technician, in the list and on
 * the map. The small helpers look only at the page that is shown, as others may lie below it. The
 * counters tell whether a check or a closure was counted, and the recorded requests tell which
 * task and place it was sent for.
 */
import type { Page } from '@playwright/test'
import { facilityNamed } from '../../backend/facilities/facilities.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
/**
 * The name has to match in full when it is a string, while a regular expression decides for
 * itself.
 */
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
const figure = (page: Page, name: string) => shown(page).locator('.figure', { hasText: name })
const taskPage = '/pages/index/workList/polling/task/pollingTaskDetail?type=0&id=1'

/**
 * Types the code into the dialog in place of using a camera, and leaves the page at whatever the
 * code leads to.
 */
async function scan(page: Page, code: string) {
  await press(page, '扫码')
  await page.getByPlaceholder('请输入编码').fill(code)
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
}

test('a point is checked, another closed with a reason, and the counters follow', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, taskPage)
  // The check and the closure below each take one point off this number: 11, 10, then 9.
  await expect(figure(page, '未完成')).toHaveText('11个未完成')

  // One of the task's points carries the ids of the task, and neither it nor its type can be changed.
  const { identificationCode } = facilityNamed('北门游客中心1号枪机')
  await scan(page, identificationCode)
  await expect(shown(page)).toContainText('北门游客中心1号枪机')
  await expect(shown(page).getByRole('button', { name: '巡检点位' })).toHaveCount(0)
  await shown(page).getByText('正常').nth(0).click()
  await shown(page).getByText('正常').nth(1).click()
  await shown(page).getByLabel('录像保存天数').fill('28')
  await press(page, '完成')
  await press(page, '返回列表')
  expect(backend.sent('api/app/inspectionTask/inspectionTaskApi/saveInspectionPoint')).toMatchObject([
    { inspectionTaskId: '1', inspectionPlanId: '1', inspectionTaskPointId: '1-10' }
  ])
  await expect(figure(page, '未完成')).toHaveText('10个未完成')

  await shown(page).getByText('立即巡检').first().click()
  await press(page, '关闭')
  const reason = page.getByPlaceholder('请输入关闭原因描述')
  await reason.fill('施工围挡')
  await page.getByRole('dialog').getByRole('button', { name: '取消' }).click()
  await press(page, '关闭')
  // Cancelling only closes the dialog, and the reason typed so far is there again.
  await expect(reason).toHaveValue('施工围挡')
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(page.getByText('关闭成功')).toBeVisible()
  await expect(figure(page, '未完成')).toHaveText('9个未完成')
  await shown(page).getByRole('tab', { name: '已关闭点位' }).click()
  await expect(shown(page).getByRole('article').filter({ hasText: '施工围挡' }).first()).toBeVisible()
})

test('points show from where the user was last known to be, and anew once the phone has found them', async ({
  page,
  signIn
}) => {
  await signIn('technician')
  // First a place far from the phone's real one, then none at all.
  for (const last of ['{"latitude":31.2,"longitude":121.4}', '']) {
    await page.evaluate((last) => (sessionStorage.currentLocation = last), last)
    // The page has to start anew to take up the place that was just stored.
    await page.reload()
    await open(page, taskPage)
    await expect(shown(page).getByRole('article').first()).toContainText('北门游客中心人脸识别摄像机')
  }
  const asked = () => backend.sent('api/app/inspectionTask/inspectionTaskApi/getPointList')
  // Whole degrees are enough to tell the two places apart. A missing latitude stays undefined,
  // where Number would make it NaN.
  const degrees = () => asked().map(({ latitude }) => latitude && Math.round(Number(latitude)))
  // Each start asks twice: with the last known place (31.2 gives 31) or without any, and again
  // with 30 once the phone is located.
  await expect.poll(degrees).toEqual([31, 30, undefined, 30])
})

test('a facility of another round is checked without this task', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, taskPage)
  await scan(page, facilityNamed('南门1号枪机').identificationCode)
  await expect(shown(page)).toContainText('南门1号枪机')
  // The point isn't part of the opened task, so there is nothing to close in it.
  await expect(shown(page).getByRole('button', { name: '关闭' })).toHaveCount(0)
})

test('the map shows all points of a task, and a point leads to its check', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, '/pages/index/workList/polling/task/dotMap?typeId=ALL&pollingId=2')
  const labels = shown(page).locator('[data-part=label]')
  await expect(shown(page).locator('.marker')).toHaveCount(300)
  await press(page, '所有点位')
  await page.getByRole('dialog').getByText('已关闭点位').click()
  // The filter leaves three closed points of the 300, and one of those can be checked again.
  await expect(labels).toHaveCount(3)
  await labels.first().click()
  await press(page, '重新巡检')
  await expect(shown(page)).toContainText('添加巡检单')
})
