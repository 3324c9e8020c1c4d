/*
 * Drives the material pages in a browser against the test backend, from picking and applying to
 * handing out, editing stock and asking anew after a withdrawal. Each test signs a page in, opens
 * a route, works whichever page carries the class shown, and then reads backend.sent to see what
 * really went off. Colleagues act through backend.ask without a browser, so their changes can fall
 * between two taps of the page. Requests are mostly compared as whole lists, which fixes how many
 * were sent as well as what was in them.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

/**
 * Looked up afresh at each use, so the same call follows the user from a form to a picker and
 * back. Pages in the document without the class shown are left out.
 */
const shown = (page: Page) => page.locator('.page.shown')
/**
 * The name has to match in full. A row's button also carries its present value, so the same row is
 * '选择工单 请选择工单' before a choice and '选择工单 调整角度' after it.
 */
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const card = (page: Page, text: string) => shown(page).getByRole('article').filter({ hasText: text }).first()
const catalogue = 'api/app/material/materialApplyApi/materialList'
const supplies = '/pages/index/workList/supplies'

test('a technician asks for materials, the leader agrees, and the keeper hands them out', async ({ page, context, signIn }) => {
  await signIn('technician')
  await open(page, `${supplies}/apply/addApply/addApply`)
  await press(page, '提交申请单')
  await expect(page.getByText('请选择物资', { exact: true })).toBeVisible()
  await press(page, '选择物资')
  // Each ticked material starts with an amount of 1, so two of them make the total of 2 below.
  await shown(page).getByRole('checkbox', { name: '读卡模块' }).click()
  await shown(page).getByRole('checkbox', { name: '水晶头' }).click()
  await press(page, '确定')
  await expect(shown(page)).toContainText('申领合计：2')
  // The last amount belongs to 水晶头, which is sent as material 5 further down: 1 + 30 = 31.
  await shown(page).getByRole('textbox', { name: '申领数量' }).last().fill('30')
  await expect(shown(page)).toContainText('申领合计：31')
  await press(page, '选择物资')
  // Unticking and ticking again within the picker must not cost the amount already typed. Starting
  // over at 1 would bring the total back to 2.
  await shown(page).getByRole('checkbox', { name: '水晶头' }).click()
  await shown(page).getByRole('checkbox', { name: '水晶头' }).click()
  await press(page, '确定')
  await expect(shown(page)).toContainText('申领合计：31')

  // The order of the form stays unless another is tapped.
  await press(page, '选择工单 请选择工单')
  const order = shown(page).getByRole('radio', { name: '调整角度' })
  await order.click()
  // boundingBox gives null for an element that can't be seen, so a missing tick fails the next
  // line too. A tick that had landed above the card would have the smaller y.
  const [row, tick] = await Promise.all([order.boundingBox(), order.locator('.tick-mark').boundingBox()])
  expect(tick!.y, 'the tick is on the tapped card').toBeGreaterThan(row!.y)
  await press(page, '确定')
  await press(page, '选择工单 调整角度')
  await expect(shown(page).getByRole('radio', { name: '调整角度' })).toBeChecked()
  // Confirmed without a tap, so the order chosen before has to survive a second visit to the
  // picker.
  await press(page, '确定')
  await expect(shown(page)).toContainText('调整角度')
  await shown(page).getByRole('checkbox', { name: '程建军' }).click()
  // All that was entered has to outlast a reload: the request checked below still carries the
  // amounts, the order and the approver.
  await page.reload()
  await press(page, '提交申请单')
  await expect(page.getByText('提交成功')).toBeVisible()
  const [sent] = backend.sent('api/app/material/materialApplyApi/save')
  // The amounts are keyed by material id. The receiver is the technician, though the test fills in
  // nobody.
  expect(sent).toMatchObject({
    number: { 1: 1, 5: 30 },
    receiverId: personNamed('陆海').id,
    workOrderId: '5',
    approver: [personNamed('程建军').id]
  })

  // The approver ticked in the form finds the application among their open tasks. It is the first
  // one there, and its taskId is needed for the decision.
  const [task] = (
    await backend.ask('程建军', 'api/app/approval/materialApplyApi/myTaskList', {
      type: 'todo',
      pageNumber: '1',
      pageSize: '10'
    })
  ).content
  // The decision wants the instanceId as well, which is read from the details of the task.
  const { instanceId } = await backend.ask('程建军', 'api/app/approval/materialApplyApi/get', task!)
  await backend.ask('程建军', 'api/app/approval/materialApplyApi/materialApplyApproval', {
    approver: [],
    copyUser: [],
    taskOperate: 'YES',
    comment: '',
    instanceId,
    taskId: task!.taskId
  })

  // A second page in the same context, so that the technician's page stays open for the last
  // check.
  const keeper = await context.newPage()
  await signIn('manager', keeper)
  await open(keeper, `${supplies}/issue/index`)
  await card(keeper, '水晶头 30个').click()
  await expect(shown(keeper)).toContainText('发放合计：31')
  // One less of 水晶头, 29 for 30, takes the total from 31 to 30.
  await shown(keeper).getByRole('group', { name: '水晶头' }).getByRole('button', { name: '减少' }).click()
  await expect(shown(keeper)).toContainText('发放合计：30')
  await press(keeper, '返回')
  // Leaving with a changed amount brings up a question. After keeping the change, the card opened
  // again must start from 30 and not from the 31 applied for.
  await keeper.getByRole('button', { name: '保留', exact: true }).click()
  await card(keeper, '水晶头 30个').click()
  await expect(shown(keeper)).toContainText('发放合计：30')
  // Two quick clicks may hand out only once. The list of requests checked below has room for a
  // single entry, with 29 of material 5.
  await shown(keeper).getByRole('button', { name: '发放物资' }).dblclick()
  await expect(keeper.getByText('发放成功')).toBeVisible()
  await expect(shown(keeper).getByRole('tab', { name: '未发放' })).toBeVisible()
  await expect(shown(keeper).getByText('水晶头 30个')).toHaveCount(0)
  expect(backend.sent('api/app/material/materialHandedOutRecordApi/save')).toMatchObject([{ number: { 1: 1, 5: 29 } }])

  await open(page, `${supplies}/apply/recordList/recordList?type=1`)
  // The applicant sees the 29 handed out, not the 30 asked for.
  await card(page, '已发放').click()
  await expect(shown(page)).toContainText('水晶头 29个')
})

test('a burst of typing, filtering and sorting asks once', async ({ page, signIn }) => {
  // Has to come before the page is opened, so that the page's timers run on the clock that is
  // stopped later.
  await page.clock.install()
  await signIn('technician')
  await open(page, `${supplies}/manages/manage/manage`)
  await expect(card(page, '读卡模块')).toContainText('库存 14 个')
  // Opening the page has asked for the list already. The count lets slice drop those requests and
  // keep what comes after.
  const asked = backend.sent(catalogue).length
  // However long the taps take, no time passes between them.
  await page.clock.pauseAt(Date.now() + 60_000)
  await shown(page).getByPlaceholder('请输入条码/名称快速检索').pressSequentially('69', { delay: 50 })
  await press(page, '库存数量')
  await press(page, '全部')
  await shown(page).getByRole('dialog').getByRole('button', { name: '监控配件' }).click()
  // Whatever the page has put off until typing stops can run only from here on.
  await page.clock.resume()
  await expect(shown(page).getByRole('article').first()).toContainText('监控电源')
  // One request carries the text, the type and the sorting together. One request for each tap
  // would make the list longer and fail.
  expect(backend.sent(catalogue).slice(asked)).toMatchObject([
    { searchText: '69', materialTypeId: '2', sortName: 'currentNum', sortDirection: 'DESC' }
  ])
  // Pressing the same sorting again turns it round, which brings another material to the top.
  await press(page, '库存数量')
  await expect(shown(page).getByRole('article').first()).toContainText('半球摄像机')
})

test('who adds a material while picking has it ticked, once', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, `${supplies}/apply/addApply/addApply`)
  await press(page, '选择物资')
  await shown(page).getByPlaceholder('请输入条码/名称快速检索').fill('保洁机器人')
  await press(page, '添加物资')
  await shown(page).getByLabel('物资条码').fill('7001')
  // Refused for want of a price, and the refusal reaches no backend: the list of saves checked
  // below holds one entry.
  await press(page, '保存物资')
  await expect(page.getByText('请输入物资单价')).toBeVisible()
  await press(page, '保管单位* 请选择责任单位')
  await shown(page).getByRole('checkbox', { name: '保洁部' }).click()
  await press(page, '确定')
  await shown(page).getByLabel('物资名称').click()
  await shown(page).getByLabel('物资名称').fill('保洁机器人')
  await shown(page).getByLabel('单价').fill('9800')
  await press(page, '保存物资')
  // Saving leads back to the picker with the new material ticked already.
  await expect(shown(page).getByRole('checkbox', { name: '保洁机器人' })).toBeChecked()
  // Stock, type and unit were not touched in the form, so these are the values it fills in by
  // itself.
  expect(backend.sent('api/app/material/materialApi/save')).toMatchObject([{ currentNum: 0, materialTypeId: '1', unit: '1' }])
  await press(page, '确定')
  // A material ticked twice over, by the form and by the picker, would count 2 here.
  await expect(shown(page)).toContainText('申领合计：1')
})

test('an edited material keeps a warehouse that is no longer on offer', async ({ page, signIn }) => {
  await signIn('technician')
  // Set before the page opens, so that the form finds only warehouse 9 on offer while the material
  // lies in warehouse 1. The star at the end lets the address carry a query.
  await page.route('**/materialWarehouseList*', (route) => route.fulfill({ json: { data: [{ id: '9', name: '新仓库' }] } }))
  await open(page, `${supplies}/manages/manage/manage`)
  await press(page, '编辑或删除读卡模块 RC-20')
  await page.getByRole('button', { name: '编辑', exact: true }).click()
  await expect(shown(page)).toContainText('总仓库')
  // Zero has to go through as an amount and not be taken for an empty field.
  await shown(page).getByRole('textbox', { name: '物资数量' }).fill('0')
  await press(page, '保存物资')
  await expect(card(page, '读卡模块')).toContainText('库存 0 个')
  expect(backend.sent('api/app/material/materialApi/save')).toMatchObject([{ id: '1', warehouseId: '1', currentNum: 0 }])
})

test('a new price leaves the stock as a colleague has changed it, and who changes the same is asked', async ({
  page,
  signIn
}) => {
  const save = 'api/app/material/materialApi/save'
  // Read before anything changes. Both saves of the colleague spread it, so they differ from the
  // first state in price and stock only.
  const stored = await backend.ask('陆海', 'api/app/material/materialApi/get', { id: '1' })
  const price = () => shown(page).getByLabel('单价')
  await signIn('technician')
  await open(page, `${supplies}/manages/addSupplies/addSupplies?id=1&type=update`)
  // Falls between opening the form and saving it, so the form still holds the old stock.
  await backend.ask('李清', save, { ...stored, price: '268', currentNum: 6 })
  await price().fill('280')
  await press(page, '保存物资')
  await expect(page.getByText('提交成功')).toBeVisible()
  // The typed price goes together with the colleague's stock of 6. The colleague's own save, made
  // through backend.ask, isn't in this list.
  expect(backend.sent(save)).toMatchObject([{ price: '280', currentNum: 6 }])
  // The old message has to be gone, or the same words after the second save would be found too
  // early.
  await expect(page.getByText('提交成功')).toBeHidden()

  await open(page, `${supplies}/manages/addSupplies/addSupplies?id=1&type=update`)
  // This time both sides change the price, from 280 to 300 and to 290, so neither can be kept
  // without asking.
  await backend.ask('李清', save, { ...stored, price: '300', currentNum: 6 })
  await price().fill('290')
  await press(page, '保存物资')
  await page.getByRole('dialog', { name: '同事也修改了单价' }).getByRole('button', { name: '同事的修改 300' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // The list still holds the save from the first half, hence the last entry.
  expect(backend.sent(save).at(-1)).toMatchObject({ price: '300', currentNum: 6 })
})

test('spare parts that were withdrawn are asked for anew', async ({ page, signIn }) => {
  const approvers = 'api/app/material/materialSparePartApplyApi/getStartUserList'
  // The form has to open even though the list of approvers can't be fetched.
  backend.behave(approvers, { disconnect: true })
  await signIn('technician')
  await open(page, `${supplies}/apply/recordList/recordList?type=2`)
  await card(page, '水晶头').click()
  await press(page, '撤回')
  await page.getByRole('dialog').getByRole('button', { name: '是', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: '重新编辑' }).click()
  await expect(shown(page)).toContainText('申领合计：11')
  // Takes 10 off the total of 11 and leaves the single piece of material 1.
  await shown(page).getByRole('button', { name: '移除水晶头' }).click()
  await expect(shown(page)).toContainText('申领合计：1')
  // Nobody has to be asked, but nobody is left out unseen.
  backend.behave(approvers, {})
  await press(page, '提交申请单')
  await expect(page.locator('.toast')).toHaveText('请选择审批人！')
  await expect(shown(page).getByRole('checkbox', { name: '程建军' })).toBeInViewport()
  // The first attempt only brought the approvers into view with a message. The second goes through
  // with nobody ticked, and sends an empty approver list.
  await press(page, '提交申请单')
  await expect(page.getByText('提交成功')).toBeVisible()
  const [sent] = backend.sent('api/app/material/materialSparePartApplyApi/save')
  // toEqual lets no further field pass, so an id of the withdrawn application would fail here. The
  // locale sv writes a date as year-month-day, the form the day is sent in.
  expect(sent).toEqual({
    approver: [],
    materialPurposeId: '',
    number: { 1: 1 },
    remark: '',
    workOrderId: '1',
    receiverId: personNamed('陆海').id,
    receiveDeptId: personNamed('陆海').deptId,
    receiveDay: new Date().toLocaleDateString('sv')
  })
})
