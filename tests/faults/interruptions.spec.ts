/*
 * Takes repair orders and fault reports through the moments when something gets in the way: a
 * colleague acts first, an answer is lost, the connection drops or the app is reloaded. A
 * colleague is played with backend.ask, which reaches the backend under another name while the
 * browser still shows the older state. The tests then compare what the user is told with what was
 * really sent, and look for what was written before.
 */
import type { Page } from '@playwright/test'
import { tickets } from '../../backend/faults/tickets.ts'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
const answer = (page: Page, name: string) => page.getByRole('dialog').getByRole('button', { name, exact: true }).click()
const pages = '/pages/index/workList'
const repair = `${pages}/workOrder/trouble/toDeal`

test('a repair goes on with all that was written after its assessment was turned down', async ({ page, signIn }) => {
  // Brings order 4 into repair before the page is opened, so that the form for finishing it is
  // offered.
  await backend.ask('李清', 'api/app/work/workOrderHandleNewApi/processing', { ids: '4' })
  await signIn('manager')
  await open(page, `${repair}?id=4`)
  await press(page, /^故障类型/)
  await page.getByRole('radio', { name: '硬件损坏' }).click()
  await shown(page).getByLabel('完工情况描述').fill('镜头已擦拭')
  await addPhoto(page)
  const verdict = { auditMessage: '请补充照片', ispass: 'NO', params: { 4: 'ASSESSMENT' } } as const
  // The rejection comes after the form was filled in, so the page learns of it only when 完工交单 is
  // pressed.
  await backend.ask('程建军', 'api/app/work/workOrderAuditApi/audit', verdict)
  await press(page, '完工交单')
  await expect(shown(page)).toContainText('请补充照片')

  await press(page, '重新提交评估')
  // The new assessment is sent without filling it in again, and the repair form then has to return
  // with its own text.
  await press(page, '提交故障评估')
  await expect(shown(page).getByLabel('完工情况描述')).toHaveValue('镜头已擦拭')
  // The phone closes the app.
  await page.reload()
  await expect(shown(page).getByLabel('完工情况描述')).toHaveValue('镜头已擦拭')
  await press(page, '完工交单')
  await expect(page.getByText('提交成功')).toBeVisible()
  // Takes the last one because the attempt before the rejection was seen may be recorded as well.
  const sent = backend.sent('api/app/work/workOrderHandleNewApi/submitFinish').at(-1)!
  expect(sent).toMatchObject({ handleRemark: '镜头已擦拭', handleReason: '1' })
  // Photo and fault type are not chosen again after the reload, so both can only come from the
  // draft.
  expect(sent.handleImage).not.toBe('')
})

test('whoever changes granted parts gets back to what they wrote of the repair', async ({ page, signIn }) => {
  // Looked up by its stage, so the test doesn't depend on the id of the sample order.
  const { id } = tickets.find(({ stage }) => stage === 'MATERIAL_AUDIT')!
  await signIn('manager')
  await open(page, `${repair}?id=${id}`)
  await shown(page).getByLabel('完工情况描述').fill('已更换')
  await press(page, '修改')
  // A single blank has to count as nothing written.
  await shown(page).getByLabel('使用配件成本').fill(' ')
  await press(page, '费用申报')
  await expect(page.getByText('请填写使用配件成本')).toBeVisible()
  await press(page, '取消修改')
  await expect(shown(page).getByLabel('完工情况描述')).toHaveValue('已更换')
})

test('without a connection, thinking better of it costs nothing', async ({ page, context, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/receiving/dispose/dispose?id=1`)
  await expect(shown(page).getByRole('button', { name: '关闭工单' })).toBeVisible()
  // Cut only after the buttons are there, since the page itself needs the connection to load.
  await context.setOffline(true)
  for (const step of ['关闭工单', '开始派单']) {
    await press(page, step)
    await answer(page, '取消')
  }
  await press(page, '关闭工单')
  await expect(page.getByRole('dialog')).toBeVisible()
  // Opening and cancelling either dialog may not complain about the network. The dialog is awaited
  // first, so the last opening has had its effect when the empty toast is checked.
  await expect(page.locator('.toast')).toHaveText('')
})

test('what is written or chosen in a dialog stays for its report until it was sent', async ({ page, signIn }) => {
  // The same locator serves both reports, as it is resolved in whichever dialog is open.
  const remark = page.getByRole('dialog').getByLabel('关闭备注')
  const report = (id: number) => open(page, `${pages}/workOrder/receiving/dispose/dispose?id=${id}`)
  await signIn('manager')
  await report(1)
  await press(page, '关闭工单')
  await remark.fill('与昨天的重复')
  await answer(page, '取消')
  await press(page, '开始派单')
  await page.getByRole('dialog').getByText('外部维保').click()
  // Going back closes the dialog and leaves the page: the same report is still there after the
  // reload.
  await page.goBack()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // The phone closes the app.
  await page.reload()
  await press(page, '开始派单')
  await expect(page.getByRole('dialog').getByRole('radio', { name: '外部维保' })).toBeChecked()
  await answer(page, '取消')

  // The remark of report 1 must not show up here, so drafts have to be kept for each report
  // separately.
  await report(2)
  await press(page, '关闭工单')
  await expect(remark).toHaveValue('')
  await answer(page, '取消')
  await report(1)
  await press(page, '关闭工单')
  // The text was cancelled, outlived a reload and a visit to another report, and is now sent with
  // the report it was written for.
  await expect(remark).toHaveValue('与昨天的重复')
  await answer(page, '确定')
  await expect(page.getByText('关闭成功！')).toBeVisible()
  expect(backend.sent('api/app/work/matterAssignApi/close')).toMatchObject([{ ids: '1', closeReasonRemark: '与昨天的重复' }])
})

test('what was done counts, also when its answer got lost, and a colleague who was faster is told', async ({
  page,
  signIn
}) => {
  await signIn('manager')
  const close = 'api/app/work/matterAssignApi/close'
  await open(page, `${pages}/workOrder/receiving/dispose/dispose?id=1`)
  // The report is closed although the answer never arrives. The user has to be told of success,
  // and the single entry below shows that the request isn't simply repeated.
  backend.behave(close, { lose: true })
  await press(page, '关闭工单')
  await answer(page, '确定')
  await expect(page.getByText('关闭成功！')).toBeVisible()
  expect(backend.sent(close)).toHaveLength(1)
  await expect(shown(page)).not.toHaveAttribute('data-page', /dispose$/)

  const { id } = tickets.find(({ stage }) => stage === 'FINISH')!
  await open(page, `${pages}/workOrder/sendOrders/details/details?id=${id}`)
  // The colleague archives the order while the page still offers 归档. The user is told so, and the
  // button has to take on the new state.
  await backend.ask('李清', 'api/app/work/workOrderProgress/archived', { id })
  await press(page, '归档')
  await answer(page, '确定')
  await expect(page.getByText('该工单已归档')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '已归档' })).toBeDisabled()
})

test('where a colleague has dealt with one of several reports, the others stay ticked', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/receiving/recordList/recordList`)
  await press(page, '批量操作')
  // These rows are the reports 1, 2 and 3, as the ids sent at the end show.
  for (const row of [0, 1, 2]) await shown(page).getByRole('checkbox').nth(row).click()
  await press(page, '批量关闭')
  // Happens while the dialog is open, so the ids about to be sent are already out of date.
  await backend.ask('程建军', 'api/app/work/matterAssignApi/close', { ids: '2', closeReasonId: '1', closeReasonRemark: '' })
  await answer(page, '确定')
  await expect(page.getByText('已有同事处理')).toBeVisible()
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(shown(page)).toContainText('已选2')
  await press(page, '批量关闭')
  await answer(page, '确定')
  await expect(page.getByText('关闭成功！')).toBeVisible()
  // The first request named all three and was turned down. Only report 2 loses its tick, so the
  // second try carries 1 and 3. The colleague's own call isn't in this list.
  expect(backend.sent('api/app/work/matterAssignApi/close').map(({ ids }) => ids)).toEqual(['1,2,3', '1,3'])
})

test('an auditor doesn’t pass unseen what a colleague has just rejected', async ({ page, signIn }) => {
  const audit = 'api/app/work/workOrderAuditApi/audit'
  // Needs an assessment that is still undecided and assigned to 白宇; a decided one would not offer
  // the approval.
  const { id } = tickets.find(({ assessment }) => assessment?.status === 'NEW' && assessment.userId === personNamed('白宇').id)!
  await signIn('manager')
  await open(page, `${pages}/approval/maintain/maintainDetail?source=approval&type=ASSESSMENT&id=${id}`)
  await press(page, '审核通过')
  await backend.ask('程建军', audit, { ispass: 'NO', auditMessage: '请补充照片', params: { [id]: 'ASSESSMENT' } })
  await answer(page, '确定')
  await expect(page.getByText('已有同事审核，请查看后再决定')).toBeVisible()
  await expect(shown(page)).toContainText('请补充照片')
  // The approval was held back before sending. The app has to have looked at the current state
  // first, instead of relying on the backend to refuse it.
  expect(backend.sent(audit)).toEqual([])
  // Having seen the rejection, the user may still decide otherwise, and now the approval goes
  // through.
  await press(page, '重新审核')
  await answer(page, '确定')
  await expect(page.getByText('审核成功')).toBeVisible()
})

test('what a colleague has found out meanwhile is not told as the user’s own success', async ({ page, signIn }) => {
  const assess = 'api/app/work/workOrderHandleNewApi/submitAssessment'
  // The order must belong to the department of 陆海 and not have been assessed yet.
  const { id } = tickets.find(({ stage, deptId }) => stage === 'NEW' && deptId === personNamed('陆海').deptId)!
  await signIn('technician')
  await open(page, `${pages}/workOrder/trouble/assessFault?id=${id}`)
  await press(page, /^故障类型/)
  await page.getByRole('radio', { name: '硬件损坏' }).click()
  await shown(page).getByLabel('故障描述').fill('跳闸')
  // The colleague writes the same words, so comparing the text alone would take their assessment
  // for the user's.
  await backend.ask('郝斌', assess, { workOrderId: id, assessmentReasonId: '1', assessmentDescription: '跳闸' })
  // The user's own request gets no connection. They have to be told that, although the order does
  // have an assessment by now.
  backend.behave(assess, { disconnect: true })
  await press(page, '提交故障评估')
  await expect(page.locator('.toast')).toHaveText('网络不给力，请检测网络设置！')
  await expect(shown(page)).toContainText('评估人郝斌')
})

test('after reports were dispatched together, the list is as before', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${pages}/workOrder/receiving/recordList/recordList`)
  await press(page, '批量操作')
  await expect(shown(page).getByText('查看详情')).toHaveCount(0)
  await shown(page).getByRole('checkbox').first().click()
  await press(page, '批量关闭')
  await answer(page, '确定')
  // This button is back only once the selection mode has ended by itself.
  await expect(shown(page).getByRole('button', { name: '批量操作' })).toBeVisible()
  await expect(shown(page).getByRole('article')).toHaveCount(4)
})

test('a report that went missing is not taken for an earlier one of the same words', async ({ page, signIn }) => {
  const save = 'api/app/work/matterApi/save'
  const spots = 'api/app/inspect/gateCheckAreaApi/scenicSpotTree'
  await signIn('guard')
  // The list of spots fails at first, so the text typed meanwhile has to last until the retry
  // below.
  backend.behave(spots, { refuse: '系统繁忙' })
  await open(page, `${pages}/polling/repairs/addRepairs/addRepairs`)
  await shown(page).getByLabel('点位信息').fill('云湖码头洗手台漏水')
  await shown(page).getByLabel('问题描述').fill('台下水管一直滴水，地面湿滑。')
  backend.behave(spots, {})
  await press(page, /^所属景区.*点击重试/)
  await press(page, /^所属景区/)
  await page.getByRole('radio', { name: '北门景区' }).click()
  // This attempt never reaches the backend and isn't recorded there.
  backend.behave(save, { disconnect: true })
  await press(page, '提交报修单')
  await expect(page.getByText('网络不给力')).toBeVisible()
  backend.behave(save, {})
  await press(page, '提交报修单')
  await expect(page.getByText('提交成功')).toBeVisible()
  // One entry means that the second press really sent the report. Had the app taken an earlier one
  // with the same words for its own, there would be none.
  expect(backend.sent(save)).toHaveLength(1)
})

test.describe('where the receiver is slow', () => {
  test('a report waits for its place, and stays on the phone until it is sent', async ({ page, signIn }) => {
    // The script runs before the app's own, so the app only ever meets the slowed receiver. The
    // bind is needed because the browser's method fails when called without its object.
    await page.addInitScript(() => {
      const read = navigator.geolocation.getCurrentPosition.bind(navigator.geolocation)
      // A position is passed on 3 seconds after it was read; a failure is reported without delay.
      navigator.geolocation.getCurrentPosition = (found, failed, options) =>
        read((position) => setTimeout(found, 3000, position), failed, options)
    })
    await signIn('guard')
    const form = `${pages}/polling/repairs/addRepairs/addRepairs`
    await open(page, form)
    await shown(page).getByLabel('点位信息').fill('路面塌陷')
    await page.goBack()
    await expect(page.getByText('是否保留未提交的内容？')).toBeVisible()
    await answer(page, '保留')
    await open(page, form)
    await expect(shown(page).getByLabel('点位信息')).toHaveValue('路面塌陷')
    await press(page, /^所属景区/)
    await page.getByRole('radio', { name: '北门景区' }).click()
    await press(page, '提交报修单')
    await expect(page.getByText('正在定位')).toBeVisible()
    await expect(page.getByText('提交成功')).toBeVisible()
    // The latitude shows that the report was held until the position came, and not sent without
    // one.
    expect(backend.sent('api/app/work/matterApi/save')).toMatchObject([{ title: '路面塌陷', latitude: 30.148 }])
  })
})
