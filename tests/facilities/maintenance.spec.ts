/*
 * Works through the check of a single facility: it is found by code or by search, its items are
 * marked, and the check is sent, with a repair report made from it where something is wrong. The
 * later tests change type or facility halfway, leave the form or reload the app. They rely on
 * drafts being kept apart by what was chosen, so the same note field shows different texts in
 * turn.
 */
import type { Page } from '@playwright/test'
import { facilityNamed } from '../../backend/facilities/facilities.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
/**
 * The two results occur once per item, so the group narrows the click to one of them. The item's
 * name may be given in part.
 */
const mark = (page: Page, item: string, result: '正常' | '异常') =>
  shown(page).getByRole('group', { name: item }).getByText(result).click()

/** The test's browser has no camera: the code is typed. */
async function scan(page: Page, facility: string) {
  await press(page, '扫码')
  await page.getByPlaceholder('请输入编码').fill(facilityNamed(facility).identificationCode)
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
}

test('a technician scans a device, finds something wrong and reports it with what the check knows', async ({
  page,
  signIn
}) => {
  await signIn('technician')
  await open(page, '/pages/index/workList/maintenance/index/index?typeMaintenance=CAMERA')
  await scan(page, '北门1号路灯')
  // A device of another type is refused without closing the check, so the next scan can follow at
  // once.
  await expect(page.getByText('该设备不属于当前巡检类型')).toBeVisible()
  await scan(page, '北门2号枪机')

  // Nothing is filled in yet, so this must not send anything. The check read further down is the
  // first one sent, and an early one would fail there.
  await press(page, '完成')
  await expect(page.getByText('请先完成巡检要求填写！')).toBeVisible()
  await mark(page, '画面清晰', '正常')
  await mark(page, '支架牢固', '异常')
  await shown(page).getByLabel('录像保存天数').fill('30')
  // Looking for another facility and going back changes nothing.
  await press(page, /巡检点位/)
  await press(page, '返回')
  await expect(shown(page).getByLabel('录像保存天数')).toHaveValue('30')
  await press(page, '完成')

  await press(page, '生成报修单')
  await expect(shown(page).getByLabel('点位信息')).toHaveValue('北门2号枪机')
  // The item's full text goes into the report with its result in brackets; 支架牢固 above was only its
  // beginning.
  await expect(shown(page).getByLabel('问题描述')).toHaveValue('支架牢固，线缆无破损(异常)')
  // The spot isn't asked for here, as the report already begins with a known device.
  await expect(shown(page).getByRole('button', { name: '所属景区' })).toHaveCount(0)
  await press(page, '提交报修单')
  await page.getByRole('dialog').getByRole('button', { name: '查看报修单' }).click()
  await expect(shown(page)).toContainText('北门2号枪机')

  const { id, address, latitude, longitude } = facilityNamed('北门2号枪机')
  const [check] = backend.sent('api/app/maintenance/maintenanceLogApi/savePoint')
  // The items are sent in the order of the form: marked ones carry a result, the one with a number
  // carries content.
  expect(check).toMatchObject({
    facilitiesId: id,
    logItemList: [{ result: 'NORMAL' }, { result: 'ABNORMAL' }, { content: '30' }]
  })
  // The place is the device's, not the phone's.
  expect(backend.sent('api/app/work/matterApi/save')).toMatchObject([{ facilitiesId: id, address, latitude, longitude }])
})

test('a check begins with a type, and another type asks for another facility', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, '/pages/index/workList/maintenance/index/index?typeMaintenance=BASICFACILITIES')
  await press(page, /供配电/)
  await press(page, '配电箱')
  await press(page, '完成')
  await expect(page.getByText('请先选择点位！')).toBeVisible()
  await press(page, /巡检点位/)
  await shown(page).getByPlaceholder('请输入搜索内容').fill('南门')
  await press(page, '南门配电箱')
  // The items appear only after a facility is chosen, and this waits for them.
  await expect(shown(page)).toContainText('3.安装牢固')
  // What was found at one isn't said of the next.
  await mark(page, '安装牢固', '异常')
  await expect(shown(page).getByRole('radio', { checked: true })).toHaveCount(1)
  await press(page, /巡检点位/)
  await press(page, '北门配电箱')
  // Waiting for the new list first matters: the count of zero on the next line would also hold
  // while no items are drawn.
  await expect(shown(page)).toContainText('3.安装牢固')
  await expect(shown(page).getByRole('radio', { checked: true })).toHaveCount(0)
  await press(page, /维保类型/)
  await press(page, '标识标牌')
  // A facility belongs to its type, so a change of type has to clear it.
  await expect(shown(page).getByRole('button', { name: '巡检点位' })).toContainText('请选择点位')

  // What was begun without a facility waits for its type, and is in nobody's way under another.
  const types = '/pages/index/workList/maintenance/index/index?typeMaintenance=CAMERA'
  const type = shown(page).getByRole('button', { name: '维保类型' })
  const note = shown(page).getByLabel('情况说明')
  for (const name of ['枪机', '球机']) {
    await open(page, types)
    await press(page, name)
    await expect(type).toContainText(name)
    // In the second round this shows that the note kept under 枪机 doesn't turn up under 球机.
    await expect(note).toHaveValue('')
    await note.fill(`${name}待查`)
    await press(page, '返回')
    await page.getByRole('dialog').getByRole('button', { name: '保留', exact: true }).click()
  }
  await open(page, types)
  await press(page, '枪机')
  await expect(note).toHaveValue('枪机待查')
  await press(page, /维保类型/)
  // Switching the type inside the open form has to swap the note as well, not just reopening the
  // page.
  await press(page, '球机')
  await expect(note).toHaveValue('球机待查')
  await press(page, '返回')
  await page.getByRole('dialog').getByRole('button', { name: '保留', exact: true }).click()
  await open(page, types)
  // Comes back once more to see that the visit to 球机 has not overwritten the first note.
  await press(page, '枪机')
  await expect(type).toContainText('枪机')
  await expect(note).toHaveValue('枪机待查')

  // Opened without anything, as from a line that is being walked.
  await open(page, '/pages/index/workList/maintenance/addPoint/addPoint?typeMaintenance=NETWORKLINE')
  await expect(shown(page).getByRole('button', { name: '维保类型' })).toContainText('请选择类型')
})

test('the app is closed while something is chosen, and opens on the form that asked, as it was', async ({ page, signIn }) => {
  const note = shown(page).getByLabel('情况说明')
  // The parameter `note` hides the locator of the same name, so the field is looked up again
  // inside. The note is written before type and facility are chosen, and the last part of the test
  // depends on that order.
  const begin = async (note: string, facility: string) => {
    await open(page, '/pages/index/workList/maintenance/addPoint/addPoint?typeMaintenance=BASICFACILITIES')
    await shown(page).getByLabel('情况说明').fill(note)
    await press(page, /维保类型/)
    await press(page, /供配电/)
    await press(page, '配电箱')
    await press(page, /巡检点位/)
    await press(page, facility)
  }
  await signIn('technician')
  await begin('门锁生锈', '南门配电箱')
  // The reload below happens on the page for choosing a facility, but the app has to come back to
  // the form.
  await press(page, /巡检点位/)
  await expect(shown(page).getByPlaceholder('请输入搜索内容')).toBeVisible()
  await page.reload()
  await expect(shown(page).getByRole('button', { name: '巡检点位' })).toContainText('南门配电箱')
  await expect(note).toHaveValue('门锁生锈')
  await press(page, '返回')
  // From here on 门锁生锈 waits as the draft for 南门配电箱.
  await page.getByRole('button', { name: '保留', exact: true }).click()

  // What is written before the point is chosen doesn't give way to what waits there.
  await begin('箱门变形', '南门配电箱')
  await page.reload()
  await expect(note).toHaveValue('箱门变形')
  await press(page, '返回')
  await page.getByRole('button', { name: '不保留', exact: true }).click()
  // An empty note does give way to the waiting draft. That the first text returns also shows that
  // 不保留 dropped 箱门变形 alone.
  await begin('', '南门配电箱')
  await expect(note).toHaveValue('门锁生锈')
})
