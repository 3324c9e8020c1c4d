/*
 * Drives the pages on which a guard asks for missed clock-ins to be made good. The days are picked
 * in a calendar that shows one month at a time, the request goes to an approver, and the manager's
 * decision has to show in the records and the calendar. The other tests follow a withdrawn request
 * back into the form, and a form whose types and approvers fail to load. Days are reckoned from
 * today, so no fixed date can grow too old.
 */
import type { Page } from '@playwright/test'
import { dayText } from '../../src/core/dates.ts'
import { dayAt } from '../../backend/moments.ts'
import { personNamed } from '../../backend/people/people.ts'
import { lastShiftOf } from '../../backend/duty/clockIn.ts'
import { backend, expect, open, test } from '../app.ts'

const form = '/pages/index/workList/apply/reClockIn/reClockIn'
const save = 'api/app/work/repairCheckApi/save'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * `exact` keeps 同意 from matching 确认同意 too.
 */
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

/** The calendar goes back to the day's month, and picks it. */
async function pick(page: Page, day: string) {
  // Matched by part of the name, because a marked day carries its mark behind the date, such as
  // 缺卡.
  const cell = shown(page).getByRole('button', { name: day })
  // Goes backwards only, so the day must not lie after the month on display, or the loop would not
  // end.
  while (!(await cell.count())) await press(page, '上个月')
  await cell.click()
}

test('a guard asks for days of two months, the manager agrees, and the day is good', async ({ page, context, signIn }) => {
  const { day: forgotten } = lastShiftOf(personNamed('王敏').id)!
  // Forty-five days back is always in an earlier month than today, so the calendar has to be
  // turned.
  const longAgo = dayText(dayAt(-45))
  await signIn('guard')
  await open(page, form)
  await press(page, '提交申请')
  await expect(page.getByText('请选择需要补卡的日期！')).toBeVisible()
  await pick(page, forgotten)
  await pick(page, longAgo)
  // A second tap on the same day takes it out again, which leaves two days.
  await pick(page, dayText(dayAt(-46)))
  await pick(page, dayText(dayAt(-46)))
  // The form shows the days from the oldest on, while the request below lists them in the order
  // they were picked.
  await expect(shown(page)).toContainText(`已选2天：${longAgo}、${forgotten}`)
  await shown(page).getByRole('radio', { name: '手机没电或没有信号' }).click()
  await press(page, '提交申请')
  await expect(page.getByText('请选择审批人！')).toBeVisible()
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await press(page, '提交申请')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(save)).toEqual([
    {
      repairDays: `${forgotten},${longAgo}`,
      repairType: '1',
      repairReasonId: '2',
      otherReason: '',
      approver: [personNamed('李清').id]
    }
  ])

  const manager = await context.newPage()
  await signIn('manager', manager)
  // With the other two requests withdrawn, one is left for the manager. After deciding it there is
  // no next task, and the page returns to the messages.
  const withdraw = 'api/app/approval/commonApi/withdraw'
  await backend.ask('孙浩', withdraw, { instanceId: 'repairCheck-1' })
  await backend.ask('何伟', withdraw, { instanceId: 'repairCheck-2' })
  await open(manager, '/pages/work/todoList')
  await press(manager, '补卡审批 1')
  await shown(manager).getByRole('article').filter({ hasText: '王敏' }).click()
  await press(manager, '同意')
  await press(manager, '确认同意')
  await expect(manager.getByText('审批完成')).toBeVisible()
  await expect(shown(manager)).toHaveAttribute('data-page', 'pages/massage/messageindex')

  await open(page, '/pages/index/workList/apply/reClockIn/recordList')
  await shown(page).getByRole('article').filter({ hasText: '已通过' }).click()
  await expect(shown(page)).toContainText('共补卡2天')
  await open(page, form)
  // The month has to be on display first. In any other month the marked day would be absent
  // anyway, and the check would prove nothing.
  while (!(await shown(page).getByRole('button', { name: forgotten }).count())) await press(page, '上个月')
  await expect(shown(page).getByRole('button', { name: `${forgotten} 缺卡` })).toHaveCount(0)
})

test('what was withdrawn is asked for anew as it was, but without its approvers', async ({ page, signIn }) => {
  const day = dayText(dayAt(-3))
  // The request is made without the form. Its `&` and `%` have to survive the way into the form,
  // where they would upset an address that is not encoded.
  const request = {
    repairDays: day,
    repairType: '2',
    repairReasonId: '3',
    otherReason: '北门 & 南门 100%',
    approver: [personNamed('周立').id]
  }
  await backend.ask('王敏', save, request)
  await signIn('guard')
  await open(page, '/pages/index/workList/apply/reClockIn/recordList')
  await shown(page).getByRole('article').click()
  await press(page, '撤回')
  await press(page, '是')
  await page.getByRole('dialog').getByRole('button', { name: '重新编辑' }).click()
  await expect(shown(page).getByRole('button', { name: '补卡类型' })).toContainText('设备故障')
  await expect(shown(page).getByRole('radio', { checked: true })).toHaveText('定位不准，打不了卡')
  await expect(shown(page).getByLabel('其他事由')).toHaveValue('北门 & 南门 100%')
  await expect(shown(page)).toContainText(`已选1天：${day}`)
  // The approver of the first request is not taken over, so the form asks for one.
  await press(page, '提交申请')
  await expect(page.getByText('请选择审批人！')).toBeVisible()
})

test('types and approvers that got lost are asked for again, and a request goes out without a type where there are none', async ({
  page,
  signIn
}) => {
  const types = 'api/app/work/repairCheckApi/repairType'
  const approvers = 'api/app/work/repairCheckApi/getStartUserList'
  await signIn('guard')
  // Types and approvers fail in different ways: the connection breaks for one, the back end
  // refuses the other.
  backend.behave(types, { disconnect: true })
  backend.behave(approvers, { refuse: '系统繁忙' })
  await open(page, form)
  await pick(page, dayText(dayAt(-1)))
  await press(page, '提交申请')
  await expect(page.getByText('请选择补卡事由！')).toBeVisible()
  // Now the back end answers that there are no types. That is final, unlike a broken connection,
  // and the form may go out without one.
  backend.behave(types, { refuse: '没有补卡类型' })
  await press(page, '刷新')
  await expect(shown(page).getByRole('button', { name: '补卡类型' })).toContainText('没有选择内容')
  // Sending asks for the approvers again and shows why that fails; nothing is saved.
  await press(page, '提交申请')
  await expect(page.locator('.toast')).toHaveText('系统繁忙')
  expect(backend.sent(save)).toEqual([])
  // Empty behaviour lifts the refusal.
  backend.behave(approvers, {})
  // This press brings the candidates but does not send, since one has yet to be ticked.
  await press(page, '提交申请')
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await press(page, '提交申请')
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(save)).toMatchObject([{ repairType: '', repairReasonId: '1' }])
})
