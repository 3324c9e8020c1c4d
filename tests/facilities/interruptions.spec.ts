/*
 * These browser tests interrupt the forms under the work list: a page is left, the app is
 * reloaded, a reply gets lost or a colleague saves first. Each test signs in, opens a page by its
 * path and acts through what is visible on it. Where something is sent, the requests recorded by
 * the backend then show which fields were kept, merged or carried over. Faults are switched on
 * with backend.behave right before the step they should hit.
 */
import type { Page } from '@playwright/test'
import { facilityNamed } from '../../backend/facilities/facilities.ts'
import { readPoints } from '../../src/core/points.ts'
import { backend, expect, open, test } from '../app.ts'
import { readingAt } from '../place.ts'

const folder = '/pages/index/workList'
/**
 * A locator is resolved anew at each use, so one built before signing in still follows the app
 * from page to page.
 */
const shown = (page: Page) => page.locator('.page.shown')
/**
 * With a plain string, exact keeps 保存点位 from also matching 保存点位信息; a RegExp name is matched as it
 * is.
 */
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
/**
 * Dialogs are looked for in the whole document, so it doesn't matter whether they are mounted
 * inside the shown page.
 */
const answer = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const field = (page: Page, name: string) => shown(page).getByPlaceholder(name, { exact: true })

async function drag(page: Page) {
  await page.mouse.move(120, 200)
  await page.mouse.down()
  await page.mouse.move(120, 260, { steps: 5 })
  // A map that is let go at speed glides on.
  await page.waitForTimeout(200)
  await page.mouse.up()
}

test('the next facility begins with what the last one had, also after a break, and stands where the user is by then', async ({
  page,
  context,
  signIn
}) => {
  await signIn('manager')
  await open(page, `${folder}/point/addPoint/addPoint`)
  await drag(page)
  await field(page, '请输入点位设施名称').fill('一号亭')
  await field(page, '请输入位置信息').fill('北门')
  const save = 'api/app/facilities/facilitiesApi/saveBasicFacilities'
  // The save whose reply is lost is still recorded and becomes `first` below. If the form sent it
  // again, the repeat would land in `second` and fail the check of its name.
  backend.behave(save, { lose: true })
  await press(page, '保存点位信息')
  await answer(page, '确认')
  backend.behave(save, {})
  await context.setGeolocation(readingAt(30.149, 118.17))
  await press(page, '定位')
  await field(page, '请输入点位设施名称').fill('二号亭')
  await press(page, '返回')
  await answer(page, '保留')
  await open(page, `${folder}/point/addPoint/addPoint`)
  // The address was typed for the first facility only. It has to be carried over to the second and
  // then survive leaving and reopening the form.
  await expect(field(page, '请输入位置信息')).toHaveValue('北门')
  await press(page, '保存点位信息')
  await expect(page.getByText('是否继续添加')).toBeVisible()
  const [first, second] = backend.sent(save)
  // The two places can't be confused: the dragged pin must stay below 30.1489, while toBeCloseTo
  // with 4 digits accepts only what is within 0.00005 of 30.149, so nothing under 30.14895.
  expect(first!.latitude).toBeLessThan(30.1489)
  expect(second).toMatchObject({ name: '二号亭', address: '北门' })
  expect(second!.latitude).toBeCloseTo(30.149, 4)
})

test('a line that is being drawn outlives its page, but no password does', async ({ page, signIn }) => {
  const ground = shown(page).locator('.ground')
  await signIn('manager')
  await open(page, `${folder}/point/addPoint/addPoint`)
  await shown(page).getByRole('tab', { name: '监控设备' }).click()
  await field(page, '请输入登录账号').fill('operator')
  await field(page, '请输入登录密码').fill('s3cret')
  await shown(page).getByRole('tab', { name: '网络线路' }).click()
  await press(page, '开始')
  await ground.click({ position: { x: 60, y: 100 } })
  await ground.click({ position: { x: 300, y: 120 } })
  // The page is left without pressing 结束, so the line is still open when its draft is kept.
  await press(page, '返回')
  await answer(page, '保留')
  // Both storages go into one string, so the password would be found under any key. The account
  // name is the counterproof: without it, the test would also pass if nothing had been stored at
  // all.
  const kept = await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }))
  expect(kept).toContain('operator')
  expect(kept).not.toContain('s3cret')

  await page.reload()
  await open(page, `${folder}/point/addPoint/addPoint`)
  await shown(page).getByRole('tab', { name: '网络线路' }).click()
  await field(page, '请输入网络线路名称').fill('东墙光缆')
  await press(page, '继续')
  await press(page, '结束')
  await answer(page, '确认')
  await press(page, '保存点位信息')
  await expect(page.getByText('是否继续添加')).toBeVisible()
  const [line] = backend.sent('api/app/facilities/facilitiesApi/saveNetworkLine')
  // The two corners are those clicked before the reload; none is added after 继续.
  expect(readPoints(line!.points)).toHaveLength(2)
})

test('two people change the same camera, and a list that fails keeps nobody from it', async ({ page, signIn }) => {
  const save = 'api/app/facilities/facilitiesApi/saveCamera'
  const { id } = facilityNamed('北门1号枪机')
  // The form has to open and accept input although this list can't be loaded.
  backend.behave('api/app/facilities/commonApi/merchantList', { refuse: '系统繁忙' })
  await signIn('manager')
  await open(page, `${folder}/point/addPoint/addPoint?type=update&current=1&id=${id}`)
  await field(page, '请输入位置信息').fill('北门东墙二层')
  backend.behave('api/app/facilities/commonApi/merchantList', {})
  await page.getByRole('button', { name: '加载失败，点击重试' }).click()
  await expect(page.getByText('点击重试')).toHaveCount(0)

  const stored = await backend.ask('李清', 'api/app/facilities/facilitiesApi/getCamera', { id })
  // The colleague's record comes without type, merchant, spot and tags, yet the user's save that
  // follows still has to succeed.
  const changed = { ...stored, cameraTypeId: '', merchantId: '', scenicSpotId: '', direction: '', tagIds: [], createDate: '' }
  await backend.ask('李清', save, { ...changed, model: 'HX-9', password: 'newer' })
  await press(page, '保存点位信息')
  await expect(page.getByText('修改成功')).toBeVisible()
  // The address is the user's, model and password are the colleague's, so the save has to merge
  // both. The array must match in length too: what goes through backend.ask isn't counted as sent.
  expect(backend.sent(save)).toMatchObject([{ address: '北门东墙二层', model: 'HX-9', password: 'newer' }])
})

test('a survey point that is changed goes back to its place', async ({ page, signIn }) => {
  const stored = await backend.ask('李清', 'api/app/facilities/constructionSiteApi/get', { id: '1' })
  await signIn('manager')
  await open(page, `${folder}/footprinting/addFootprinting/addFootprinting?updateId=1`)
  // Waiting for the stored name makes sure the record has arrived before the map is moved.
  await expect(field(page, '请输入设备名称')).toHaveValue(stored.name)
  await drag(page)
  // On a stored point this button has to undo the drag: the coordinates sent must equal those read
  // at the start.
  await press(page, '定位')
  await press(page, '修改点位')
  await expect(page.getByText('提交成功')).toBeVisible()
  const { latitude, longitude } = stored
  expect(backend.sent('api/app/facilities/constructionSiteApi/save')).toMatchObject([{ latitude, longitude }])
})

test('a pin that goes along with the user is nothing to keep', async ({ page, context, signIn }) => {
  await signIn('manager')
  await open(page, `${folder}/manage/addPoint/addPoint?typeId=1`)
  await context.setGeolocation(readingAt(30.149, 118.17))
  await press(page, '定位')
  await press(page, '返回')
  // No answer is given to any dialog here. A question about keeping the input would hold the form
  // open, and its path would still end in addPoint.
  await expect(shown(page)).not.toHaveAttribute('data-page', /addPoint$/)
})

test('a check that was begun is there again, with the place where it ends, and is made once', async ({ page, signIn }) => {
  await signIn('technician')
  const { id, name, address } = facilityNamed('北门2号枪机')
  const point = encodeURIComponent(JSON.stringify({ id, name, address }))
  const check = `${folder}/maintenance/addPoint/addPoint?typeMaintenance=CAMERA&pointValue=${point}`
  const mark = (item: string) => shown(page).getByRole('group', { name: item }).getByText('正常')
  await open(page, check)
  await mark('画面清晰').click()
  // The browser's own way back has to ask the same question as the button on the page.
  await page.goBack()
  await answer(page, '保留')
  await page.reload()
  await open(page, check)
  // Of the three items one was marked before the reload, which leaves 3 - 1 = 2.
  await expect(shown(page)).toContainText('还有2项')
  await mark('支架牢固').click()
  await shown(page).getByLabel('录像保存天数').fill('30')
  const save = 'api/app/maintenance/maintenanceLogApi/savePoint'
  backend.behave(save, { lose: true })
  await press(page, '完成')
  await expect(page.getByText('提交成功')).toBeVisible()
  // One entry only: the lost reply must not lead to a second check being saved.
  expect(backend.sent(save)).toMatchObject([{ facilitiesId: id, latitude: 30.148 }])
})
