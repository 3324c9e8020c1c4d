/*
 * Drives the leave pages in a browser, from choosing a type to reading the decision. The tests
 * click through the page that is marked as shown, while `backend` stands behind it: `behave` makes
 * a path refuse, delay or lose its replies, `sent` returns what was posted there, and `ask` acts
 * as another person without a page. Most of the cases concern what survives trouble: a refused or
 * unanswered request, a decision made meanwhile, a draft left behind, a type that no longer
 * exists.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'

const save = 'api/app/work/leaveApi/save'
/**
 * The Swedish locale writes a date as 2024-03-05, and in local time, where `toISOString` would
 * give the day in UTC.
 */
const today = () => new Date().toLocaleDateString('sv')
/**
 * Lookups are narrowed to the page in front. Toasts and dialogs are looked for in the whole
 * document instead.
 */
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name }).click()

/**
 * Confirms the wheels without turning them, so the value they open with is taken.
 */
async function confirmWheels(page: Page, row: string) {
  await press(page, row)
  await page.getByRole('dialog').getByText('确定').click()
}

test('a guard asks for leave, the manager rejects it, and the guard reads why', async ({ page, context, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/leave')
  await press(page, '年假')
  await confirmWheels(page, '结束时间')
  // Start and end are both today, and both ends count, which makes 1 day.
  await expect(shown(page).getByLabel('请假时长')).toHaveValue('1')
  await shown(page).getByLabel('请假事由').fill('送孩子上学 & 体检')
  await addPhoto(page)
  await press(page, '提交请假单')
  await expect(page.getByText('请选择审批人！')).toBeVisible()
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  // The refusal must leave the form filled in, because the next press sends it again without
  // another entry.
  backend.behave(save, { refuse: '系统繁忙' })
  await press(page, '提交请假单')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // The request arrives but its reply is lost. The form still has to move on, here back to the
  // choice of a type.
  backend.behave(save, { lose: true })
  await press(page, '提交请假单')
  await expect(shown(page)).toContainText('请选择请假类型')
  // The refused attempt may be among the sent ones too, so the last is compared. A duration the
  // form has worked out goes out as a number; a typed one, as in a later test, as text.
  expect(backend.sent(save).at(-1)).toEqual({
    leaveTypeId: '1',
    startTime: today(),
    endTime: today(),
    duration: 1,
    reason: '送孩子上学 & 体检',
    image: expect.stringMatching(/\.svg$/),
    approver: [personNamed('李清').id]
  })

  // The manager gets a second page, so that the guard's stays signed in and can go on after the
  // decision.
  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, '/pages/work/todoList')
  // The label carries the count: three requests from the start and the one just sent.
  await press(manager, '请假审批 4')
  await shown(manager).getByText('王敏').first().click()
  await press(manager, '驳回')
  await manager.getByPlaceholder('请输入驳回意见').fill('当天人手不够')
  await press(manager, '确认驳回')
  await expect(manager.getByText('审批完成')).toBeVisible()

  await press(page, '查看我的记录')
  await shown(page).getByRole('article').filter({ hasText: '已驳回' }).first().click()
  await expect(shown(page)).toContainText('当天人手不够')
  // Once decided, a request can no longer be withdrawn.
  await expect(shown(page).getByRole('button', { name: '撤回' })).toHaveCount(0)
})

test('a refused request shows who may decide by now', async ({ page, signIn }) => {
  let approver = personNamed('李清')
  // The handler reads `approver` at each request, so assigning the variable later changes the next
  // reply without a new route.
  await page.route('**/leaveApi/getStartUserList?*', (route) => route.fulfill({ json: { code: 0, data: [approver] } }))
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/leave')
  await press(page, '年假')
  await confirmWheels(page, '结束时间')
  await shown(page).getByLabel('请假事由').fill('体检')
  // The sole candidate is ticked without a tap.
  await expect(shown(page).getByRole('checkbox', { name: '李清' })).toBeChecked()
  approver = personNamed('周立')
  // Being refused makes the form ask for the approvers again, and the new sole candidate is ticked
  // in place of the old one.
  backend.behave(save, { refuse: '审批人已调岗' })
  await press(page, '提交请假单')
  await expect(shown(page).getByRole('checkbox', { name: '周立' })).toBeChecked()
})

test('a guard urges, withdraws and asks anew', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/records/records')
  await expect(shown(page).getByRole('article')).toHaveCount(4)
  await shown(page).getByRole('article').filter({ hasText: '审批中' }).click()
  await press(page, '催办')
  await expect(page.getByText('催办成功')).toBeVisible()
  await expect(page.getByText('催办成功')).toBeHidden()
  // The withdrawal takes effect though its reply is lost, and the dialog must offer editing all
  // the same.
  backend.behave('api/app/approval/commonApi/withdraw', { lose: true })
  await press(page, '撤回')
  await press(page, '是')
  await page.getByRole('dialog').getByRole('button', { name: '重新编辑' }).click()

  await expect(shown(page).getByRole('button', { name: '请假类型' })).toContainText('年假')
  await expect(shown(page).getByLabel('请假事由')).toHaveValue('回老家陪父母，班已和赵建国调好，北门早班有人接。')
  // `info` is the query parameter that can carry a record into the form; it must not remain in the
  // address.
  expect(page.url()).not.toContain('info')
  // The tick is not carried over. Were it still set, this click would remove it and the approver
  // expected at the end would be missing.
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await shown(page).getByLabel('请假时长').fill('1.5')
  await press(page, '提交请假单')
  // Sending leads back to the request that was withdrawn, which stays as a record of its own. The
  // list therefore grows from four to five.
  await expect(shown(page)).toContainText('已撤回')
  await expect(shown(page).getByRole('button', { name: '撤回' })).toHaveCount(0)
  await press(page, '返回')
  await expect(shown(page).getByRole('article')).toHaveCount(5)
  expect(backend.sent(save)).toMatchObject([{ duration: '1.5', approver: [personNamed('李清').id] }])
})

test('whoever urges a manager who has just decided sees the decision', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/details/details?id=1')
  // The page has to be loaded before the decision is made, or it would show the decision at once
  // and there would be nothing left to urge.
  await expect(shown(page).getByRole('button', { name: '催办' })).toBeVisible()
  const task = { taskId: 'leave-1-2', instanceId: 'leave-1', approver: [], copyUser: [] }
  await backend.ask('李清', 'api/app/approval/leaveApi/leaveApproval', { ...task, taskOperate: 'NO', comment: '人手不够' })
  // Urging comes too late here, and the page answers by showing the decision and dropping the
  // button.
  await press(page, '催办')
  await expect(shown(page)).toContainText('人手不够')
  await expect(shown(page).getByRole('button', { name: '催办' })).toHaveCount(0)
})

test('what was changed after withdrawing is found again, also after a restart', async ({ page, signIn }) => {
  await backend.ask('王敏', 'api/app/approval/commonApi/withdraw', { instanceId: 'leave-1' })
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/details/details?id=1')
  await press(page, '重新编辑')
  // A locator is looked up anew at each use, so this one also serves after going back and
  // reloading.
  const reason = shown(page).getByLabel('请假事由')
  await reason.fill('改为周末回去')
  await press(page, '返回')
  // Without `exact`, the name would match the button 不保留 too.
  await page.getByRole('button', { name: '保留', exact: true }).click()
  await press(page, '重新编辑')
  await expect(reason).toHaveValue('改为周末回去')
  await page.reload()
  await expect(reason).toHaveValue('改为周末回去')
  await press(page, '返回')
  // Giving the draft up brings back the text of the withdrawn request, and a reload must not
  // revive the draft.
  await page.getByRole('button', { name: '不保留' }).click()
  await open(page, '/pages/index/workList/leave/details/details?id=1')
  await press(page, '重新编辑')
  await page.reload()
  await expect(reason).toHaveValue('回老家陪父母，班已和赵建国调好，北门早班有人接。')
})

test('a request goes off only with a period, a duration and a reason', async ({ page, signIn }) => {
  await signIn('external')
  await open(page, '/pages/index/workList/leave/leave')
  await press(page, '事假')
  // Compares the whole text of the toast, so each refusal has to replace the one before.
  const refusal = (text: string) => expect(page.locator('.toast')).toHaveText(text)
  const submit = () => press(page, '提交请假单')
  await expect(shown(page).getByRole('button', { name: '结束时间' })).toContainText('请选择结束时间')

  // This type is counted in hours. The untouched wheels give no full hour between start and end,
  // so the choice is refused and the end stays unset, as the next submit shows.
  await confirmWheels(page, '结束时间')
  await refusal('请假时长不得小于一小时！')
  await submit()
  await refusal('请选择结束时间')

  await press(page, '请假类型')
  await page.getByRole('dialog').getByText('病假').click()
  // Sick leave is counted in days, so the same kind of untouched choice now makes 1.
  await confirmWheels(page, '结束时间')
  const duration = shown(page).getByLabel('请假时长')
  await expect(duration).toHaveValue('1')
  await duration.fill('')
  await expect(duration).toHaveAttribute('placeholder', '系统计算为1天')
  // The same date again is counted again.
  await confirmWheels(page, '结束时间')
  await expect(duration).toHaveValue('1')
  await duration.fill('')
  await submit()
  // The computed value in the placeholder is a hint and does not stand in for an entry.
  await refusal('请输入请假时长')
  await duration.fill('-1')
  await submit()
  await refusal('请假时长不能小于0')
  await duration.fill('2')
  // Blanks alone are no reason.
  await shown(page).getByLabel('请假事由').fill('  ')
  await submit()
  await refusal('请输入请假理由！')
  // None of the refused attempts may have reached the back end.
  expect(backend.sent(save)).toEqual([])

  // The only one who may approve needs no tap, however soon the form is sent. Nobody goes back from it until then.
  backend.behave('api/app/work/leaveApi/getStartUserList', { delay: 500 })
  await shown(page).getByLabel('请假事由').fill('发烧')
  await submit()
  // Going back while the form waits for its approvers must not break off the sending.
  await page.goBack()
  await expect(page.getByText('提交成功')).toBeVisible()
  // Exactly one request arrives, with the sole approver filled in and the duration as the text
  // that was typed.
  expect(backend.sent(save)).toMatchObject([{ leaveTypeId: '3', duration: '2', approver: [personNamed('黎明辉').id] }])
})

test('what was begun is kept for the type that was chosen last', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/leave')
  await press(page, '年假')
  await press(page, '请假类型')
  await page.getByRole('dialog').getByText('病假').click()
  const reason = shown(page).getByLabel('请假事由')
  await confirmWheels(page, '结束时间')
  await reason.fill('发烧')
  await press(page, '返回')
  await page.getByRole('button', { name: '保留', exact: true }).click()
  // The draft belongs to sick leave. Entering by annual leave gives an empty reason, and the kept
  // text returns once the type is switched.
  await press(page, '年假')
  await expect(shown(page).getByRole('button', { name: '请假类型' })).toContainText('年假')
  await expect(reason).toHaveValue('')
  await press(page, '请假类型')
  await page.getByRole('dialog').getByText('病假').click()
  await expect(reason).toHaveValue('发烧')
  await expect(shown(page).getByRole('checkbox', { name: '李清' })).toBeVisible()
})

test('what is asked for anew finds its type by name where the id is gone, or has none', async ({ page, signIn }) => {
  await signIn('guard')
  // Eleven hours is what the period amounts to: one whole day counts 8, and 09:00 to 12:00 adds 3.
  const period = { startTime: '2027-03-05 09:00', endTime: '2027-03-06 12:00', duration: 11, leaveUnit: 'HOUR' }
  const form = async (leaveTypeName: string) => {
    // No type has the id `gone`, so the name is all the form can go by.
    const record = { ...period, leaveTypeId: 'gone', leaveTypeName, reason: '搬家', image: '' }
    const info = encodeURIComponent(JSON.stringify(record))
    await open(page, `/pages/index/workList/leave/submitLeave/submitLeave?edit=true&info=${info}`)
  }
  await form('事假')
  await expect(shown(page).getByRole('button', { name: '请假类型' })).toContainText('事假')
  await expect(shown(page).getByRole('button', { name: '结束时间' })).toContainText('2027-03-06 12:00')
  await press(page, '返回')
  // Neither id nor name matches here. The type stays open, and sending is refused until one is
  // chosen.
  await form('探亲假')
  await expect(shown(page).getByRole('button', { name: '请假类型' })).toContainText('请选择')
  await press(page, '提交请假单')
  await expect(page.locator('.toast')).toHaveText('请选择请假类型')
})
