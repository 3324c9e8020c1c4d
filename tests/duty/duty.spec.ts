/*
 * Covers the way from a team and a plan to a schedule that people can clock in for, in the browser
 * as far as the manager's forms are concerned and through backend.ask where somebody else has to
 * act. The first test builds the whole chain, the second compares the calendar with what is
 * finally sent, and the third starts a new schedule from a withdrawn one. The schedules here run
 * for today alone, so a single day on the calendar shows the effect of each rule.
 */
import type { Page } from '@playwright/test'
import { inDays } from '../../backend/moments.ts'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const group = '/pages/index/workList/group'
const save = 'api/app/work/schedulingGroupPlanApi/save'
const today = inDays(0)
const shown = (page: Page) => page.locator('.page.shown')
/**
 * Names have to match as a whole, or a short one such as '是' would fit any button with that
 * character in it.
 */
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true })
const press = (page: Page, name: string) => button(page, name).click()
const idsOf = (...names: string[]) => names.map((name) => personNamed(name).id)
const saved = (page: Page) => expect(page.getByText('提交成功')).toBeVisible()

/** Today on the calendar. */
const dayOf = (page: Page) => shown(page).getByRole('button', { name: new RegExp(`^${today}`) })

/** Without an entry it is a date, and the wheels stay where they open, at today. */
async function pick(page: Page, row: string, entry?: string) {
  // A row is found by how its name begins, because what follows the label may change, for instance
  // to an error or a choice.
  await shown(page)
    .getByRole('button', { name: new RegExp(`^${row}`) })
    .click()
  const dialog = page.getByRole('dialog')
  if (entry) await dialog.getByRole('radio', { name: entry, exact: true }).click()
  else await dialog.getByRole('button', { name: '确定' }).click()
}

test('a team and a plan become a schedule, and once that is granted its people clock in for it', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${group}/manages/post/post`)
  await press(page, '添加班组')
  await expect(button(page, '移除李清')).toBeVisible()
  await shown(page).getByLabel('班组名称').fill('灯会班组')
  await press(page, '保存班组档案')
  // 李清 is on the form from the start but doesn't count as a chosen member, so saving is refused
  // until 王敏 is added.
  await expect(page.getByText('未选择班组成员！')).toBeVisible()
  await shown(page).getByRole('group', { name: '班组成员' }).getByRole('button', { name: '添加' }).click()
  await shown(page).getByRole('checkbox', { name: '王敏' }).click()
  await press(page, '确定')
  await press(page, '保存班组档案')
  await expect(shown(page).getByRole('article').first()).toContainText('灯会班组')

  await open(page, `${group}/roster/index/index`)
  await press(page, '添加排班计划')
  await shown(page).getByLabel('计划名称').fill('灯会')
  await pick(page, '开始时间')
  await pick(page, '结束时间')
  await press(page, '三次')
  // Going from three shifts back to two has to leave exactly two: 09:00 to 12:00 and 14:00 to
  // 18:00, as the end of this test shows.
  await press(page, '两次')
  await press(page, '保存计划')
  await expect(shown(page).getByRole('article').first()).toContainText('14:00~18:00')

  await open(page, `${group}/scheduling/index/index`)
  await press(page, '添加排班')
  await shown(page).getByLabel('排班名称').fill('元宵灯会')
  await pick(page, '排班计划', '灯会')
  await expect(shown(page).getByRole('group', { name: '值班班次' })).toHaveCount(2)
  await pick(page, '开始日期')
  await pick(page, '截止日期')
  await shown(page).getByRole('checkbox', { name: '沈致远' }).click()
  await press(page, '提交排班计划')
  await expect(page.getByText('未选择值班人员！')).toBeVisible()
  await pick(page, '排班班组', '灯会班组')
  // The team fills both shifts of the plan, so each of its people appears once in either.
  await expect(button(page, '移除王敏')).toHaveCount(2)
  await press(page, '提交排班计划')
  await expect(shown(page).getByRole('article').first()).toContainText('元宵灯会')

  // Takes the first entry of the approver's open tasks, so the new schedule has to be the one on
  // top there.
  const [task] = (
    await backend.ask('沈致远', 'api/app/approval/schedulingApi/myTaskList', { type: 'todo', pageNumber: '1', pageSize: '10' })
  ).content
  const { instanceId } = await backend.ask('沈致远', 'api/app/approval/schedulingApi/get', task!)
  await backend.ask('沈致远', 'api/app/approval/schedulingApi/changeApproval', {
    approver: [],
    copyUser: [],
    taskOperate: 'YES',
    comment: '',
    instanceId,
    taskId: task!.taskId
  })
  const offered = await backend.ask('王敏', 'api/app/work/clockInApi/schedulingUserList', {})
  // Sorting makes the order of the answer irrelevant. It goes by character code, which puts '中'
  // before '早'.
  expect(offered.map(({ showTitle }) => showTitle).toSorted()).toEqual(['中班 14:00 - 18:00', '早班 09:00 - 12:00'])
})

test('taps and rules show on the calendar at once, and what it shows is sent', async ({ page, signIn }) => {
  backend.behave('api/app/work/schedulingGroupApi/allGroup', { refuse: '班组服务繁忙' })
  await signIn('manager')
  await open(page, `${group}/scheduling/addScheduling/addScheduling`)
  await expect(page.getByText('班组服务繁忙')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '排班班组' })).toContainText('加载失败，点击重试')
  // The reason for the failure appears in a message, the offer to retry in the row alone.
  await expect(page.getByText('点击重试'), 'it says so once').toHaveCount(1)
  backend.behave('api/app/work/schedulingGroupApi/allGroup', {})
  await press(page, '排班班组 加载失败，点击重试')
  await shown(page).getByLabel('排班名称').fill('元宵排班')
  await pick(page, '排班班组', '北门班组')
  await pick(page, '排班计划', '早班')
  await press(page, '移除王敏')
  await pick(page, '开始日期')
  await pick(page, '截止日期')
  const day = dayOf(page)
  await expect(day).toContainText('班')
  await day.click()
  await expect(day).toContainText('休')

  // The characters from index 8 are the day of the month. On a 15th, 15 % 2 is 1, which picks rule
  // 7 for odd days; on a 16th it is rule 8. Either way the rule is one that covers today.
  const [rule, name] = Number(today.slice(8)) % 2 ? [7, '单日上班'] : [8, '双日上班']
  await press(page, name)
  // The rules begin switched on. The first press lifts this one, the second sets it again and so
  // overrules the tap on the day, and the third further down leaves it lifted.
  await press(page, name)
  await expect(day).toContainText('班')
  await press(page, name)
  await expect(day).toContainText('休')
  await shown(page)
    .getByLabel('每月上班日')
    .fill(`${Number(today.slice(8))}`)
  // The field is read when it loses the focus, and only then does the calendar change.
  await shown(page).getByLabel('每月上班日').blur()
  await expect(day).toContainText('班')
  await shown(page).getByLabel('每月上班日').fill('1, 15')
  // Clicking elsewhere takes the focus from the field, which brings up the complaint about the
  // space in '1, 15'. Submitting has to complain again and send nothing.
  await shown(page).getByRole('checkbox', { name: '高云山' }).click()
  await expect(page.getByText('输入格式不正确，请重新输入！')).toBeVisible()
  await press(page, '提交排班计划')
  await expect(page.getByText('每月上班日格式不正确，请重新输入！')).toBeVisible()
  // A full-width comma is accepted and sent as a plain one, and 40 passes although no month has
  // such a day.
  await shown(page)
    .getByLabel('每月上班日')
    .fill(`${Number(today.slice(8))}，40`)
  await press(page, '提交排班计划')
  await saved(page)
  // A single entry also proves that the refused attempt sent nothing. weekRestDay lists the rules
  // still switched on, despite its name, so only the lifted one is missing; 王敏, who was removed,
  // isn't among the userIds.
  expect(backend.sent(save)).toEqual([
    {
      name: '元宵排班',
      groupId: '1',
      planId: '2',
      startDay: today,
      endDay: today,
      days: { [today]: true },
      monthRestDay: `${Number(today.slice(8))},40`,
      weekRestDay: [0, 1, 2, 3, 4, 5, 6, 7, 8].filter((other) => other !== rule),
      selectDays: [],
      approver: idsOf('高云山'),
      plans: [
        {
          planId: '2',
          planDetailId: '2-1',
          startTime: '08:30',
          endTime: '16:30',
          userIds: idsOf('赵建国', '孙浩', '陈晓芸', '何伟')
        }
      ]
    }
  ])
})

test('a withdrawn schedule shows that, and is the beginning of another once it has loaded', async ({ page, signIn }) => {
  const days = { [today]: false }
  const plans = [{ planId: '2', planDetailId: '2-1', startTime: '08:30', endTime: '16:30', userIds: idsOf('王敏') }]
  const period = { startDay: today, endDay: today, days, monthRestDay: '', weekRestDay: [3], selectDays: [] }
  await backend.ask('李清', save, { name: '临时班', groupId: '1', planId: '2', ...period, approver: idsOf('沈致远'), plans })
  await signIn('manager')
  await open(page, `${group}/scheduling/index/index`)
  await shown(page).getByRole('article').filter({ hasText: '临时班' }).click()
  await press(page, '撤回')
  await press(page, '是')
  // Of the record, and in its chain
  await expect(shown(page).getByText('已撤回')).toHaveCount(2)

  const get = 'api/app/work/schedulingGroupPlanApi/get'
  // Set before the form opens, so that its very first load fails. There must be no way to submit a
  // form that hasn't got its record.
  backend.behave(get, { refuse: '系统繁忙' })
  await page.getByRole('dialog').getByRole('button', { name: '重新编辑' }).click()
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  await expect(button(page, '提交排班计划')).toHaveCount(0)
  backend.behave(get, {})
  await press(page, '刷新')
  await expect(shown(page).getByLabel('排班名称')).toHaveValue('临时班')
  await expect(dayOf(page)).toContainText('休')
  // The stored weekRestDay is [3], so Wednesday is pressed and Thursday isn't. Today stays a day
  // off even on a Wednesday, since days holds it as false.
  await expect(button(page, '周三上班')).toHaveAttribute('aria-pressed', 'true')
  await expect(button(page, '周四上班')).toHaveAttribute('aria-pressed', 'false')
  await press(page, '移除王敏')
  await shown(page).getByRole('checkbox', { name: '沈致远' }).click()
  await press(page, '提交排班计划')
  await saved(page)
  expect(backend.sent(save).at(-1)).toMatchObject({ name: '临时班', days, plans: [{ ...plans[0], userIds: [] }] })
  await expect(button(page, '撤回')).toHaveCount(0)
  await press(page, '返回')
  // The withdrawn schedule stays as it was, and the one made from it is listed beside it under the
  // same name.
  await expect(shown(page).getByRole('article').filter({ hasText: '临时班' })).toHaveCount(2)
})
