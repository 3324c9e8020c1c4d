/*
 * Drives the pages for swapping shifts, with a colleague or with oneself. A partner is chosen
 * first, then the days; the form puts them into a sentence, and the request goes to an approver
 * whose answer shows in the records. Swapping with oneself asks for a target day in place of a day
 * to return. What the form sends is compared in full, since summary, day lists and description
 * have to agree.
 */
import type { Page } from '@playwright/test'
import { dayText } from '../../src/core/dates.ts'
import { personNamed } from '../../backend/people/people.ts'
import { dayAt } from '../../backend/moments.ts'
import { backend, expect, open, test } from '../app.ts'

const save = 'api/app/work/changeApi/save'
const form = '/pages/index/workList/changeShift/addChangeShift/addChangeShift'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const [today, tomorrow] = [dayText(dayAt(0)), dayText(dayAt(1))]

/**
 * The click toggles the box, so the person must not be ticked yet.
 */
async function choosePartner(page: Page, name: string) {
  await shown(page).getByRole('button', { name: '调班对象' }).click()
  await shown(page).getByRole('checkbox', { name }).click()
  await press(page, '确定')
}

/** Tomorrow may lie in the next month. */
async function pickDay(page: Page, cell: string, day: string) {
  await press(page, cell)
  const calendar = page.getByRole('dialog')
  // Year and month compare correctly as text, also over New Year: 2025-01 is greater than 2024-12.
  if (day.slice(0, 7) > today.slice(0, 7)) await calendar.getByRole('button', { name: '下个月' }).click()
  await calendar.getByRole('button', { name: day }).click()
}

test('a guard swaps a shift with a colleague, and the manager agrees', async ({ page, context, signIn }) => {
  await signIn('guard')
  await open(page, form)
  await press(page, '添加')
  // A day cannot be chosen without a partner, and choosing one drops the entry that was begun
  // before.
  await press(page, '请选择调班日期')
  await expect(page.getByText('请先选择调班对象')).toBeVisible()
  await choosePartner(page, '赵建国')
  await expect(shown(page).getByText('请选择还班日期')).toHaveCount(0)

  await press(page, '添加')
  await pickDay(page, '请选择调班日期', today)
  // The day picked before cancelling is kept: the summary below names it, and the saved list holds
  // it.
  await press(page, '取消')
  await pickDay(page, '请选择还班日期', tomorrow)
  await press(page, '确定')
  await expect(shown(page)).toContainText(`赵建国于${today}代王敏值班`)
  await press(page, '添加')
  await pickDay(page, '请选择调班日期', tomorrow)
  await press(page, '确定')
  await press(page, '提交调班申请')
  // The form lacks an approver, so this attempt is refused on the page and the entries remain.
  await expect(page.getByText('请选择审批人', { exact: true })).toBeVisible()
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await press(page, '添加')
  // A double click must take away one entry, the swap for tomorrow, and not the one that moves up
  // into its place.
  await shown(page).getByRole('button', { name: '删除' }).nth(1).dblclick()
  await expect(shown(page).getByRole('button', { name: '删除' })).toHaveCount(2)
  await press(page, '提交调班申请')
  await expect(page.getByText('提交成功')).toBeVisible()
  // The question for approvers carries a number of days. Two go out in the whole test, with 0 and
  // then with 1, in spite of the cancelled, added and deleted entries.
  const askedFor = backend.sent('api/app/work/changeApi/getStartUserList').map(({ changeDays }) => Number(changeDays))
  expect(askedFor).toEqual([0, 1])
  // The entry begun last was left empty and must not be sent. The description is made from the
  // same days as the two lists.
  expect(backend.sent(save)).toEqual([
    {
      toUserId: personNamed('赵建国').id,
      changeDayList: [today],
      returnDayList: [tomorrow],
      description: `赵建国于${today}代王敏值班，王敏于${tomorrow}还班`,
      remark: '',
      approver: [personNamed('李清').id]
    }
  ])

  // The form closes by itself.
  await expect(shown(page).getByRole('button', { name: '提交调班申请' })).toHaveCount(0)

  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, '/pages/index/workList/changeShift/details/details?id=1')
  await expect(shown(manager)).toContainText('待审批')
  // The manager can read the request but did not file it, and so cannot withdraw it.
  await expect(shown(manager).getByRole('button', { name: '撤回' })).toHaveCount(0)
  await open(manager, '/pages/work/todoList')
  await press(manager, '调班审批 3')
  await shown(manager).getByRole('article').filter({ hasText: '王敏' }).click()
  await press(manager, '同意')
  // Filling replaces whatever comment the field held; the guard has to find these words in the
  // record.
  await manager.getByPlaceholder('情况属实，同意').fill('注意交接')
  await press(manager, '确认同意')
  await expect(manager.getByText('审批完成')).toBeVisible()

  await open(page, '/pages/index/workList/changeShift/recordList/recordList')
  await shown(page).getByRole('article').first().click()
  await expect(shown(page)).toContainText('注意交接')
  await expect(shown(page)).toContainText('已通过')
})

test('a guard moves a shift of their own, withdraws that and asks anew', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, form)
  // The guard picks their own name, which turns the swap into a move of one shift.
  await choosePartner(page, '王敏')
  await press(page, '添加')
  await pickDay(page, '请选择调班日期', today)
  await press(page, '确定')
  // A shift cannot be moved to the day it is already on. After cancelling, the target is picked
  // anew.
  await pickDay(page, '请选择目标日期', today)
  await expect(page.getByText('与自己调班时不能选择相同的日期')).toBeVisible()
  await press(page, '取消')
  await pickDay(page, '请选择目标日期', tomorrow)
  await press(page, '确定')
  // These characters have a meaning in addresses, so the remark shows whether it is carried back
  // into the form unharmed.
  await shown(page).getByLabel('备注信息').fill('100% & 已说好?')
  await shown(page).getByRole('checkbox', { name: '周立' }).click()
  // It arrives, but nobody hears of it.
  backend.behave(save, { lose: true })
  await press(page, '提交调班申请')
  // The reply is lost, yet the form reports success, and the record found below proves that the
  // request arrived.
  await expect(page.getByText('提交成功')).toBeVisible()
  // Lifts the loss, so that the second save is answered.
  backend.behave(save, {})

  await open(page, '/pages/index/workList/changeShift/recordList/recordList')
  await shown(page).getByRole('article').filter({ hasText: '审批中' }).click()
  await expect(shown(page)).toContainText('目标日期')
  await press(page, '撤回')
  await press(page, '是')
  await page.getByRole('dialog').getByRole('button', { name: '重新编辑' }).click()
  await expect(shown(page).getByLabel('备注信息')).toHaveValue('100% & 已说好?')
  await expect(shown(page).getByRole('button', { name: tomorrow })).toBeVisible()
  // The approver is not carried over and has to be ticked again.
  await shown(page).getByRole('checkbox', { name: '周立' }).click()
  await press(page, '提交调班申请')
  await expect(shown(page)).toContainText('已撤回')
  const [first, second] = backend.sent(save)
  // Withdrawing and asking anew without a change must send the very same request, days and special
  // characters included.
  expect(second).toEqual(first)
})

test('a partner is searched for, and a swap that concerns the user is theirs to read', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, form)
  await choosePartner(page, '赵建国')
  await shown(page).getByRole('button', { name: '调班对象' }).click()
  const search = shown(page).getByPlaceholder('搜索')
  await search.fill('没有这个人')
  await expect(page.getByText('无搜索结果')).toBeVisible()
  // The earlier choice outlasts a search that found nobody.
  await shown(page).getByRole('button', { name: '清空' }).click()
  await expect(shown(page).getByRole('checkbox', { name: '赵建国' })).toBeChecked()
  await search.fill('马')
  await shown(page).getByRole('checkbox', { name: '马国强' }).click()
  await press(page, '确定')
  await expect(shown(page).getByRole('button', { name: '调班对象' })).toContainText('马国强')

  await press(page, '调班记录')
  // This tab holds the swaps in which a colleague named the user as partner. They can be read, but
  // not withdrawn by the user.
  await shown(page).getByRole('tab', { name: '找我调的' }).click()
  await shown(page).getByRole('article').filter({ hasText: '赵建国' }).click()
  await expect(shown(page)).toContainText('还班日期')
  await expect(shown(page).getByRole('button', { name: '撤回' })).toHaveCount(0)
})
