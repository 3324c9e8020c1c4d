/*
 * Runs area checks from choosing a type and an area to the report that reaches the backend. The
 * tests disturb this path with reloads, refusals, lost answers, a change of area and a change of
 * user, and then compare what the page shows with what the backend was sent. What is typed but not
 * sent is kept as a draft, and most of the steps between depend on which area holds it.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const inspection = '/pages/index/workList/inspection'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * A text name matches any part of a button's name, and the first match is pressed, so the order on
 * the page matters where several fit.
 */
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name }).first().click()
const mark = (page: Page, item: string, result: '正常' | '异常') =>
  shown(page).getByRole('group', { name: item }).getByText(result).click()

test('sixty items are answered over a closed app, and sent once', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=safety`)
  await press(page, '综合安全')
  await press(page, '北门景区索道站')
  await expect(shown(page).getByRole('button', { name: '工作点' })).toContainText('北门景区索道站')
  await press(page, '还有60项')
  await mark(page, '1.灭火器在位无遗失', '正常')
  await mark(page, '2.灭火器外观无破损', '异常')

  await page.reload()
  await expect(shown(page)).toContainText('还有58项')
  // Two of sixty items are answered, which leaves 58. Pressing the count leads to the first open
  // item, here the third.
  await press(page, '还有58项')
  await expect(shown(page).getByRole('group', { name: '3.灭火器功能正常' })).toBeInViewport()
  await expect(shown(page).getByRole('group', { name: '2.灭火器外观无破损' }).getByLabel('异常')).toBeChecked()

  const save = 'api/app/inspect/safetyCheckLogApi/save'
  backend.behave(save, { refuse: '系统繁忙' })
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // The delay keeps the first request under way while the second click of the double click
  // arrives. One report in the end means that this click was ignored, and that the refused attempt
  // isn't counted either.
  backend.behave(save, { delay: 300 })
  await shown(page).getByRole('button', { name: '完成检查并提交报告' }).dblclick()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(save)).toHaveLength(1)
  expect(backend.sent(save)[0]).toMatchObject({ safetyCheckTypeId: '1', logItemList: { length: 60 } })
  expect(backend.sent(save)[0]).not.toHaveProperty('usersIds')

  // The next check of the same area starts afresh.
  await expect(page.getByText('提交成功')).toBeHidden()
  await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=safety`)
  await press(page, '综合安全')
  await press(page, '北门景区索道站')
  await expect(shown(page)).toContainText('还有60项')
  await press(page, '返回')
  await press(page, '检查记录')
  await shown(page).getByRole('article').first().click()
  // The single item marked as abnormal before can be read back from the record.
  await expect(shown(page)).toContainText('1处异常')
})

test('a check names who is on duty', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=sanitation`)
  await press(page, '服务用房')
  await press(page, '南门景区母婴室')
  // Blanks alone don't count as a name.
  await shown(page).getByLabel('值班保洁').fill('  ')
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('请输入值班人员')).toBeVisible()
  // What isn't sent can be kept, or not.
  await press(page, '返回')
  await page.getByRole('dialog').getByText('不保留').click()
  await press(page, '南门景区母婴室')
  await expect(shown(page).getByLabel('值班保洁')).toHaveValue('')

  await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=gate`)
  await press(page, '员工通道')
  await press(page, '北门景区员工通道')
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('请选择值班人员')).toBeVisible()
})

test('what isn’t sent waits at the area that it is about', async ({ page, signIn }) => {
  const remark = shown(page).getByLabel('情况说明')
  await signIn('manager')
  await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=gate`)
  await press(page, '员工通道')
  await press(page, '北门景区员工通道')
  await remark.fill('闸机卡顿')
  // The remark was typed for the north entrance, but changing the work point takes it along, as
  // the south has no draft of its own. It is then kept for the south, and the north opens empty.
  await press(page, '工作点')
  await page.getByRole('dialog').getByText('南门景区员工通道').click()
  await press(page, '返回')
  await page.getByRole('button', { name: '保留', exact: true }).click()

  await press(page, '北门景区员工通道')
  await expect(remark).toHaveValue('')
  await press(page, '返回')
  await press(page, '南门景区员工通道')
  await expect(page.getByText('未提交的内容')).toBeVisible()
  await expect(remark).toHaveValue('闸机卡顿')

  // Nor does another check take its place.
  await press(page, '返回')
  await page.getByRole('button', { name: '保留', exact: true }).click()
  await press(page, '北门景区员工通道')
  await remark.fill('门锁松动')
  // Now both areas have a draft. Changing the work point shows the remark of the area chosen and
  // leaves the other's in place, so nothing is carried over.
  await press(page, '工作点')
  await page.getByRole('dialog').getByText('南门景区员工通道').click()
  await expect(remark).toHaveValue('闸机卡顿')
  await press(page, '工作点')
  await page.getByRole('dialog').getByText('北门景区员工通道').click()
  await expect(remark).toHaveValue('门锁松动')
})

test('a check is sent with its items and once, though its answer gets lost', async ({ page, signIn }) => {
  const api = 'api/app/inspect/gateCheckLogApi'
  const openCheck = async () => {
    await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=gate`)
    await press(page, '员工通道')
    await press(page, '北门景区员工通道')
  }
  await signIn('manager')
  // Without its items a check can't be sent. The person on duty is chosen all the same, so that
  // the missing items are the one thing left to complain about.
  backend.behave(`${api}/sanitationTypeItem`, { refuse: '系统繁忙' })
  await openCheck()
  await shown(page).getByRole('button', { name: '添加' }).first().click()
  await press(page, '管理办公室')
  await shown(page).getByRole('checkbox', { name: '吴倩' }).click()
  await press(page, '确定')
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('检查内容没有加载出来，请先点刷新')).toBeVisible()
  expect(backend.sent(`${api}/save`)).toEqual([])

  backend.behave(`${api}/sanitationTypeItem`, {})
  await shown(page).getByRole('button', { name: '刷新' }).click()
  await mark(page, '1.门锁完好', '正常')
  // The items are there without a connection, too.
  backend.behave(`${api}/sanitationTypeItem`, { lose: true })
  await page.reload()
  await expect(shown(page).getByRole('group', { name: '1.门锁完好' }).getByLabel('正常')).toBeChecked()
  // The report arrives but its answer doesn't. The user still sees success, and the backend holds
  // exactly one report with three items, of which just the first was answered.
  backend.behave(`${api}/save`, { lose: true })
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(`${api}/save`)).toMatchObject([{ logItemList: [{ result: 'QUALIFIED' }, {}, {}] }])
})

test('a photo taken in a dead spot waits for its check and its user, and goes out small with it', async ({ page, signIn }) => {
  const sent: (string | undefined)[] = []
  let connected = false
  // Uploads fail until the connection is switched on, and a name is noted only for those let
  // through. It is read from the body of the form, so it is the name that the app gave the file.
  await page.route('**/common/upload', async (route) => {
    if (!connected) return route.abort()
    sent.push(/filename="(.+)"/.exec(route.request().postDataBuffer()?.toString() ?? '')?.[1])
    await route.continue()
  })
  const photos = shown(page).locator('.media-tile')
  const arrived = photos.getByRole('button', { name: '查看图片' })

  async function takePhoto(name: string) {
    await press(page, '添加')
    // The wait starts before the click that opens the file chooser, or the event could be missed.
    const camera = page.waitForEvent('filechooser')
    await page.getByRole('button', { name: '拍照' }).click()
    const drawing = '<svg xmlns="http://www.w3.org/2000/svg" width="3000" height="4000"><path d="M0 0h3000v4000z"/></svg>'
    // Spaces after the closing tag bring the file to 200,000 bytes without changing the drawing.
    const buffer = Buffer.from(drawing.padEnd(200_000))
    await (await camera).setFiles({ name, mimeType: 'image/svg+xml', buffer })
  }
  async function openCheck() {
    await open(page, `${inspection}/typeInspection/typeInspection?typeInspect=safety`)
    await press(page, '综合安全')
    await press(page, '北门景区索道站')
  }
  async function handOver(role: 'guard' | 'manager') {
    // Only the token is removed. The rest of the storage stays, as the photo of the first user has
    // to outlast the change.
    await page.evaluate(() => (sessionStorage.removeItem('token'), (location.hash = '')))
    await page.reload()
    await signIn(role)
  }

  await signIn('manager')
  await openCheck()
  await takePhoto('lift.svg')
  await expect(photos.getByText('重试')).toBeVisible()

  // The connection is back, but the guard is signed in, so the manager's photo must not go out
  // yet. Only the guard's own file is uploaded.
  connected = true
  await handOver('guard')
  await open(page, '/pages/mine/mineList/feedback/addFeedback/addFeedback')
  await takePhoto('own.svg')
  await expect(arrived).toHaveCount(1)
  expect(sent).toEqual(['own.jpg'])

  await handOver('manager')
  await openCheck()
  // Opening the check as its user uploads the waiting photo without a press on retry.
  await expect(arrived).toHaveCount(1)
  await press(page, '完成检查并提交报告')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(sent).toEqual(['own.jpg', 'lift.jpg'])
  // The pattern allows no comma, so the report has exactly one picture.
  expect(backend.sent('api/app/inspect/safetyCheckLogApi/save')[0]?.image).toMatch(/^\/files\/[^,]+jpg$/)
})
