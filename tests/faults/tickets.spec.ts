/*
 * Works the ticket pages in a browser: auditing, starting, dispatching, assessing, declaring,
 * closing and reporting. The backend runs in the same process, so a test can look up or alter its
 * tickets directly, act as a colleague with backend.ask, and make a call fail with backend.behave.
 * Where the backend can't supply a case, page.route rewrites its real answers on the way. What was
 * sent is then compared with the expected requests.
 */
import type { Page } from '@playwright/test'
import { facilityNamed } from '../../backend/facilities/facilities.ts'
import { tickets } from '../../backend/faults/tickets.ts'
import { departments } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'

const shown = (page: Page) => page.locator('.page.shown')
const dialog = (page: Page) => page.getByRole('dialog')
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
/**
 * Dialog buttons often share their names with those of the page beneath, so the search is limited
 * to the dialog.
 */
const answer = (page: Page, name: string) => dialog(page).getByRole('button', { name, exact: true }).click()
const card = (page: Page, text: string) => shown(page).getByRole('article').filter({ hasText: text })
const pages = '/pages/index/workList'
const audit = 'api/app/work/workOrderAuditApi/audit'

test('an auditor decides on what they have seen, and a reason goes with its own rejection only', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/approval/maintain/maintainIndex`)
  await card(page, '综合办公楼无线AP').click()
  await expect(shown(page)).toContainText('固件版本过旧')
  // Finds the ticket by the text just seen on the page, which gives the id and the reason for the
  // colleague's change.
  const { id, assessment } = tickets.find(({ assessment }) => assessment?.description.startsWith('固件版本过旧'))!
  // The assessment changes after the auditor has opened it. The reason stays the same and only the
  // description differs, which must be enough to stop the approval.
  await backend.ask('白宇', 'api/app/work/workOrderHandleNewApi/submitAssessment', {
    workOrderId: id,
    assessmentReasonId: assessment!.reasonId,
    assessmentDescription: '天线损坏'
  })
  await press(page, '审核通过')
  await expect(dialog(page)).toContainText('故障评估内容已变更，刷新页面后重新查看审核')
  // Dismissing the notice brings the new text onto the page, so the next approval rests on what
  // was seen.
  await answer(page, '我知道了')
  await expect(shown(page)).toContainText('天线损坏')

  await press(page, '审核不通过')
  await dialog(page).getByRole('textbox').fill('证据不足')
  // Cancelling keeps the draft of the reason, and so must going back, which closes the dialog
  // below.
  await answer(page, '取消')
  await press(page, '审核不通过')
  await expect(dialog(page).getByRole('textbox')).toHaveValue('证据不足')
  await page.goBack()
  // The drafted reason must not travel with an approval: the first request checked below has an
  // empty auditMessage.
  await press(page, '审核通过')
  await answer(page, '确定')
  await expect(page.getByText('审核成功')).toBeVisible()
  await expect(shown(page).getByRole('article')).toHaveCount(1)

  await card(page, '云岭索道下站水泵').getByRole('button', { name: '审核不通过' }).click()
  // The draft belongs to the other ticket, so this one starts empty.
  await expect(dialog(page).getByRole('textbox')).toHaveValue('')
  // The next audit fails, and the dialog has to stay open with its text.
  backend.behave(audit, { refuse: '系统繁忙' })
  await dialog(page).getByRole('textbox').fill('数量过多')
  await answer(page, '确定')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(audit, {})
  // What was typed is still there.
  await answer(page, '确定')
  await expect(page.getByText('审核成功')).toBeVisible()
  // Two decisions are listed. The attempt refused with 系统繁忙 isn't among them.
  expect(backend.sent(audit)).toMatchObject([
    { ispass: 'YES', auditMessage: '' },
    { ispass: 'NO', auditMessage: '数量过多' }
  ])
  // Decided ones needn't say where they stand.
  await page.route(/workOrderAuditApi\/(list|get)\b/, async (route) => {
    // Fetches the real answer first and changes only its text, so all else stays as the backend
    // gave it.
    const response = await route.fetch()
    // Cuts each status together with the comma after it, which keeps the JSON valid. A status at
    // the end of an object has no such comma and stays.
    await route.fulfill({ response, body: (await response.text()).replace(/"status":"\w+",/g, '') })
  })
  await press(page, '处理记录')
  await shown(page).getByRole('tab', { name: '审核不通过' }).click()
  await card(page, '云岭索道下站水泵').getByRole('button', { name: '重新审核' }).click()
  await answer(page, '确定')
  await expect(card(page, '云岭索道下站水泵')).toHaveCount(0)
  // Lets handlers that are still running finish, so none of them is cut off when the page closes.
  await page.unrouteAll({ behavior: 'wait' })
})

test('a card opens its own ticket, whatever characters the id has', async ({ page, signIn }) => {
  // Changed in the backend's own data before the page loads. Put into an address unescaped, &
  // would end the value, # would cut off the rest, and % would start an escape.
  tickets.find(({ id }) => id === '4')!.id = 'r&8#%'
  await signIn('manager')
  await open(page, `${pages}/workOrder/trouble/troubleIndex`)
  await card(page, '北门1号枪机').click()
  await expect(shown(page)).toHaveAttribute('data-page', /troubleDetail$/)
  await expect(shown(page)).toContainText('北门1号枪机')
})

test('several tickets are begun together, those that single taps may tick', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/trouble/troubleIndex`)
  await press(page, '批量操作')
  // With nothing ticked, there is only a message and no question.
  await press(page, '批量开始处理')
  await expect(page.getByText('请选择工单！')).toBeVisible()
  await shown(page).getByRole('checkbox', { name: '全选' }).click()
  // Ticking all takes only the rows that could be ticked one by one, here two.
  await expect(shown(page)).toContainText('已选2')
  await press(page, '批量开始处理')
  await answer(page, '确定')
  await expect(page.getByText('处理成功')).toBeVisible()
  await expect(card(page, '北门停车场道闸')).toContainText('处理中')
  // Both tickets go in one request, their ids joined by a comma.
  expect(backend.sent('api/app/work/workOrderHandleNewApi/processing')).toEqual([{ ids: '3,5' }])
})

test('of a ticket with both an assessment and a declaration, only the one that is ticked is decided', async ({
  page,
  signIn
}) => {
  await page.route(/workOrderAuditApi\/list/, async (route) => {
    const response = await route.fetch()
    const reply = (await response.json()) as { data: { content: object[] } }
    // A copy of the first row with another type gives two rows for the same ticket.
    reply.data.content.push({ ...reply.data.content[0], type: 'MATERIAL' })
    await route.fulfill({ response, json: reply })
  })
  await signIn('manager')
  await open(page, `${pages}/approval/maintain/maintainIndex`)
  await press(page, '批量操作')
  // force skips Playwright's checks of whether the card can take a click. The first match is the
  // original row, the assessment.
  await card(page, '综合办公楼无线AP').first().click({ force: true })
  // If rows were told apart by ticket id alone, the copy would be ticked as well and this would
  // say 2.
  await expect(shown(page)).toContainText('已选1')
  await press(page, '审核通过')
  await answer(page, '确定')
  await expect(page.getByText('审核成功')).toBeVisible()
  // The decision names the type for each ticket id, so the declaration of ticket 13 stays open.
  expect(backend.sent(audit)).toMatchObject([{ params: { 13: 'ASSESSMENT' } }])
  await page.unrouteAll({ behavior: 'wait' })
})

test('urgent reports are picked out, and dispatched together', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/receiving/recordList/recordList`)
  await expect(shown(page).getByRole('article')).toHaveCount(5)
  await press(page, '优先级别')
  // The level is chosen and confirmed in the dialog, and the five reports narrow down to two.
  await answer(page, '紧急')
  await answer(page, '确定')
  await expect(shown(page).getByRole('article')).toHaveCount(2)
  await press(page, '批量操作')
  // Ticks what the filter has left, which are the ids 3 and 5 sent below.
  await shown(page).getByRole('checkbox', { name: '全选' }).click()
  await press(page, '批量派单')
  await answer(page, '部门 请选择指派的部门')
  await shown(page).getByRole('checkbox', { name: '工程维保部' }).click()
  await press(page, '确定')
  await answer(page, '确定')
  await expect(page.getByText('分配成功！')).toBeVisible()
  await expect(shown(page).getByRole('article')).toHaveCount(0)
  const { id: deptId } = departments.find(({ deptName }) => deptName === '工程维保部')!
  // Both reports go to the department in a single request, with the id looked up by its name.
  expect(backend.sent('api/app/work/matterAssignApi/assign')).toEqual([{ innerOrOuter: 'INNER', ids: '3,5', deptId }])
})

test('an assessment can be changed until it is audited, also once the repair has begun', async ({ page, signIn }) => {
  await signIn('manager')
  // A colleague begins the repair before the page opens, so the ticket has moved past its
  // assessment but hasn't been audited.
  await backend.ask('李清', 'api/app/work/workOrderHandleNewApi/processing', { ids: '4' })
  await open(page, `${pages}/workOrder/trouble/troubleDetail?id=4`)
  await press(page, '修改')
  await shown(page).getByLabel('故障描述').fill('镜头进水')
  await press(page, '修改故障评估')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(shown(page)).toContainText('镜头进水')
})

test('a rejected declaration is answered, and doesn’t lead round the audit', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/trouble/troubleIndex`)
  await card(page, '花溪广场2号枪机').getByRole('button', { name: '重新提交申报' }).click()
  await expect(shown(page)).toContainText('申领合计：22')
  // Neither the question about parts nor the finishing button may appear, since answering it with
  // no or finishing at once would get past the audit.
  await expect(shown(page).getByText('使用配件', { exact: true })).toHaveCount(0)
  await expect(shown(page).getByRole('button', { name: '完工交单' })).toHaveCount(0)
  await shown(page).getByLabel('申领数量').getByRole('textbox').last().fill('5')
  // Once the line is gone, the second click may land on whatever has moved into its place. Another
  // line removed that way would bring the total below 6.
  await shown(page).getByRole('button', { name: '移除防雷模块' }).dblclick()
  await expect(shown(page)).toContainText('申领合计：6')
  // Settlement needs a way to settle, so the form is refused until 不结算 is chosen.
  await shown(page).getByText('结算', { exact: true }).click()
  await press(page, '费用申报')
  await expect(page.getByText('请选择结算方式')).toBeVisible()
  await shown(page).getByText('不结算', { exact: true }).click()
  await press(page, '费用申报')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(card(page, '花溪广场2号枪机').getByRole('button', { name: '完工交单' })).toBeDisabled()
})

test('a repair is kept for later, and closed with a reason where there is nothing to repair', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/trouble/toDeal?id=7`)
  await shown(page).getByLabel('完工情况描述').fill('明天继续')
  await press(page, '暂存')
  await expect(page.getByText('暂存成功')).toBeVisible()
  // Leaves the form, so that the text found after opening it again comes from what was kept.
  await press(page, '返回')
  await open(page, `${pages}/workOrder/trouble/toDeal?id=7`)
  await expect(shown(page).getByLabel('完工情况描述')).toHaveValue('明天继续')

  await open(page, `${pages}/workOrder/trouble/troubleDetail?id=3`)
  await press(page, '关闭')
  await dialog(page).getByLabel('关闭备注').fill('已自行恢复')
  await answer(page, '确定')
  await expect(page.getByText('关闭成功')).toBeVisible()
  // The test picks no reason, so closeReasonId 1 is the one the dialog starts with. toEqual allows
  // no other fields.
  expect(backend.sent('api/app/work/workOrderHandleNewApi/close')).toEqual([
    { ids: '3', closeReasonId: '1', closeReasonRemark: '已自行恢复' }
  ])
})

test('reports and orders go off once they say what and where', async ({ page, signIn }) => {
  // The name under which a photo is stored isn't known beforehand, so just the start of its path
  // is checked.
  const photo = expect.stringMatching(/^\/files\//)
  await signIn('guard')
  // Compares the whole text of the message. It serves for the successes too, despite its name.
  const refusal = (text: string) => expect(page.locator('.toast')).toHaveText(text)
  await open(page, `${pages}/polling/repairs/addRepairs/addRepairs`)
  // Blanks alone count as empty.
  await shown(page).getByLabel('点位信息').fill('  ')
  await press(page, '提交报修单')
  await refusal('点位信息不能为空！')
  await shown(page).getByLabel('点位信息').fill('路灯不亮')
  await press(page, '提交报修单')
  // A place is required, given either by a device or by a scenic area. The device chosen next
  // brings its area along, as the request shows.
  await refusal('请选择设备或选择所属景区！')
  await press(page, /选择设备/)
  await shown(page).getByRole('tab', { name: '监控设备' }).click()
  await expect(shown(page).getByRole('button', { name: '确定' })).toBeDisabled()
  await card(page, '北门1号枪机').click()
  await press(page, '确定')
  // The picker must have left the document and not merely be hidden.
  await expect(page.locator('[data-page$="point/recordList/recordList"]')).toHaveCount(0)
  // A mobile number here may be missing but not malformed: one starting with 2 is refused, and the
  // emptied field is accepted below.
  await shown(page).getByLabel('联系手机').fill('23800000008')
  await press(page, '提交报修单')
  await refusal('请填写正确手机号码！')
  await shown(page).getByLabel('联系手机').fill('')
  await addPhoto(page)
  await press(page, '提交报修单')
  await refusal('提交成功')
  const { id: facilitiesId, scenicSpotId } = facilityNamed('北门1号枪机')
  // One entry stands for the whole series of attempts, so the refused ones sent nothing.
  expect(backend.sent('api/app/work/matterApi/save')).toMatchObject([
    {
      facilitiesId,
      scenicSpotId,
      matterLevel: 'NORMAL',
      phone: '',
      image: photo,
      maintenanceLogId: null,
      // The phone's own place.
      latitude: 30.148
    }
  ])

  await open(page, `${pages}/workOrder/addWorkOrder/workOrder/workOrder`)
  await shown(page).getByLabel('工单标题').fill('加装扶手')
  await press(page, '提交工单')
  // Unlike a report, a work order can't go off without a mobile number.
  await refusal('联系手机不能为空！')
  await shown(page).getByLabel('联系手机').fill('13800000008')
  await shown(page).getByText('紧急').click()
  await addPhoto(page)
  await press(page, '提交工单')
  await refusal('提交成功')
  // Device and department were left open, and are sent as null rather than left out.
  expect(backend.sent('api/app/work/workOrderApi/save')).toMatchObject([
    { title: '加装扶手', workOrderLevel: 'EMERGENCY', image: photo, facilitiesId: null, deptId: null }
  ])
})
