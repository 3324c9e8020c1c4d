/*
 * Plays a manager who decides on applications, from the list through the details to the confirming
 * dialog, and compares the decisions the back end received with what was chosen on the screen.
 * `backend.behave` makes an address fail, wait or lose its answer until `{}` puts it right, and
 * `backend.ask` lets a colleague act behind the open page. The records are reset before each test,
 * so ids such as leave-1 and the counts on the buttons can be relied on. Several tests depend on
 * something changing between opening a dialog and confirming it, so those steps can't be
 * reordered.
 */
import { personNamed } from '../../backend/people/people.ts'
import type { ApprovalDecision } from '../../src/areas/approvals/deciding/api'
import { backend, expect, open, putAside, test } from '../app.ts'

const leaveList = '/pages/index/workList/approval/leave/index'
const decision = 'api/app/approval/leaveApi/leaveApproval'

test('the manager approves, goes on to the next with the same copies, and rejects that', async ({ page, signIn }) => {
  // A locator is looked up anew at each use, so this one follows the app from page to page.
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, '/pages/work/todoList')
  await shown.getByRole('button', { name: '请假审批 3' }).click()
  await shown.getByRole('article').filter({ hasText: '陈晓芸' }).click()

  // This first choice is of those who get a copy, the checkbox after 确定 that of the next approver.
  // They end up in `copyUser` and `approver`.
  await shown.getByRole('button', { name: '添加' }).click()
  await shown.getByRole('checkbox', { name: '周立' }).click()
  await shown.getByRole('button', { name: '确定' }).click()
  await shown.getByRole('checkbox', { name: '高云山' }).click()
  const reason = page.getByPlaceholder('请输入驳回意见')
  await shown.getByRole('button', { name: '驳回' }).click()
  // The reason is a draft: it outlasts closing the dialog, yet must not slip into the approval,
  // whose comment is checked at the end.
  await reason.fill('当天人手不够')
  await page.getByRole('button', { name: '再考虑下' }).click()
  await shown.getByRole('button', { name: '驳回' }).click()
  await expect(reason).toHaveValue('当天人手不够')
  await page.getByRole('button', { name: '再考虑下' }).click()
  await shown.getByRole('button', { name: '同意' }).click()
  await page.getByPlaceholder('情况属实，同意').fill('祝新婚快乐')
  // After a refusal the dialog stays open, and the same button tries again with what was entered.
  backend.behave(decision, { refuse: '系统繁忙' })
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(decision, {})
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByText('审批完成')).toBeVisible()
  // Coming back to the app must neither offer the copies of a decided application again nor take
  // away the way to the next one.
  await putAside(page)
  await putAside(page, false)
  await expect(shown.getByText('抄送人')).toBeHidden()
  await page.getByRole('button', { name: '进入下一条' }).click()

  await expect(shown.getByRole('heading', { name: '王敏' }).first()).toBeVisible()
  await shown.getByRole('button', { name: '驳回' }).click()
  // The empty reason is refused, which also shows that the draft written for the first application
  // hasn't come along to this one.
  await page.getByRole('button', { name: '确认驳回' }).click()
  await expect(page.getByText('驳回意见不能为空！')).toBeVisible()
  await page.getByPlaceholder('请输入驳回意见').fill('请改期')
  await page.getByRole('button', { name: '确认驳回' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '返回' }).click()
  await expect(shown).toHaveAttribute('data-page', 'pages/work/workIndex')

  const copyUser = [personNamed('周立').id]
  const approver = [personNamed('高云山').id]
  // Two decisions, though three were confirmed with everything filled in or refused: the one
  // answered with 系统繁忙 isn't counted. The copies chosen once go with both, while the rejection
  // names no next approver.
  expect(backend.sent(decision)).toEqual([
    { approver, copyUser, taskOperate: 'YES', comment: '祝新婚快乐', taskId: 'leave-3-2', instanceId: 'leave-3' },
    { approver: [], copyUser, taskOperate: 'NO', comment: '请改期', taskId: 'leave-1-2', instanceId: 'leave-1' }
  ])
})

test('a next application that does not load can only be asked for again', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  // The last step has nobody to choose, yet a single candidate is sent.
  const { id, name } = personNamed('沈致远')
  await page.route('**/findNextUsers?*', (route) => route.fulfill({ json: { code: 0, data: [{ id, name, avatar: '' }] } }))
  await signIn('manager')
  await open(page, leaveList)
  await shown.getByRole('article').filter({ hasText: '王敏' }).click()
  await expect(shown.getByText('抄送人')).toBeVisible()
  // With a single candidate there is no choice to show, but the decision must still carry that
  // person's id, as the last check on `approver` proves.
  await expect(shown.getByText('选择下一审批人')).toBeHidden()
  await shown.getByRole('button', { name: '同意' }).click()
  await page.getByRole('button', { name: '确认同意' }).click()
  // Set only after the first decision, so that it hits the loading of the next application and not
  // of this one.
  backend.behave('api/app/approval/leaveApi/get', { status: 500 })
  await page.getByRole('button', { name: '进入下一条' }).click()
  await expect(shown.getByText('加载失败')).toBeVisible()
  // Neither the button nor the former applicant may remain, or a tap could decide on an
  // application other than the one the user has in mind.
  await expect(shown.getByRole('button', { name: '同意' })).toHaveCount(0)
  await expect(shown.getByText('王敏')).toHaveCount(0)
  backend.behave('api/app/approval/leaveApi/get', {})
  await shown.getByRole('button', { name: '刷新' }).click()
  await expect(shown.getByRole('heading', { name: '赵建国' }).first()).toBeVisible()
  // `toMatchObject` also compares the length of the list, so this means exactly one decision.
  expect(backend.sent(decision)).toMatchObject([{ approver: [id], instanceId: 'leave-1' }])

  await shown.getByRole('button', { name: '返回' }).click()
  await expect(shown.getByRole('article').filter({ hasText: '王敏' })).toHaveCount(0)
})

test('nothing is decided before it is known who comes next', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const nextUsers = 'api/app/approval/leaveApi/findNextUsers'
  await signIn('manager')
  // The delay leaves time to tap 同意 while the candidates are still loading. The tap waits for the
  // request under way, and the count of one shows that it starts no second.
  backend.behave(nextUsers, { delay: 1500 })
  await open(page, '/pages/index/workList/approval/leave/details?id=3&taskId=leave-3-2')
  await shown.getByRole('button', { name: '同意' }).click()
  await expect(page.getByText('加载中').last()).toBeVisible()
  await expect(page.locator('.toast')).toHaveText('请选择审批人！')
  expect(backend.sent(nextUsers)).toHaveLength(1)
  await expect(shown.getByRole('checkbox', { name: '高云山' })).toBeVisible()

  backend.behave(nextUsers, { disconnect: true })
  await page.reload()
  await shown.getByRole('button', { name: '同意' }).click()
  await expect(page.locator('.toast')).toHaveText('审批人没有加载出来，提交时会重试')
  // The next tap fetches the candidates again, without a reload of the page.
  backend.behave(nextUsers, {})
  await shown.getByRole('button', { name: '同意' }).click()
  await shown.getByRole('checkbox', { name: '高云山' }).click()
  // Nobody is chosen after this reload, and yet the decision names the approver: the choice has to
  // survive it.
  await page.reload()
  await shown.getByRole('button', { name: '同意' }).click()
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByText('审批完成')).toBeVisible()
  expect(backend.sent(decision)).toMatchObject([{ approver: [personNamed('高云山').id] }])
})

test('materials for a time share the pages of the others, and keep to themselves', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, '/pages/work/todoList')
  await shown.getByRole('button', { name: '临时领用审批 1' }).click()
  await shown.getByRole('article').filter({ hasText: '孔祥（领用人）' }).click()
  await expect(shown).toContainText('申领数量：4')
  await shown.getByRole('button', { name: '同意' }).click()
  await page.getByRole('button', { name: '确认同意' }).click()
  // It was the only one of its kind, so the app goes back to the overview by itself instead of
  // offering a next one.
  await expect(shown).toHaveAttribute('data-page', 'pages/work/workIndex')
  expect(backend.sent('api/app/approval/materialTemporaryApplyApi/materialApplyApproval')).toHaveLength(1)
})

test('a decision that was made counts, though its answer got lost', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, '/pages/index/workList/approval/leave/details?id=1&taskId=leave-1-2')
  // The back end carries out the decision but its answer never arrives. The app has to find out
  // that it is done, and a second request would break the count below.
  backend.behave(decision, { lose: true })
  await page.getByRole('button', { name: '同意' }).click()
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByText('审批完成')).toBeVisible()
  expect(backend.sent(decision)).toHaveLength(1)
})

test('what the applicant has withdrawn in the meantime is shown so and can no longer be decided', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, leaveList)
  await shown.getByRole('article').filter({ hasText: '王敏' }).click()
  await shown.getByRole('button', { name: '同意' }).click()
  // Withdrawn only once the dialog is open, so the page still holds the state from before.
  await backend.ask('王敏', 'api/app/approval/commonApi/withdraw', { instanceId: 'leave-1' })
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByText('申请人已撤回')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
  await expect(shown).toContainText('已撤回')
  await expect(shown.getByRole('button', { name: '同意' })).toHaveCount(0)
  await shown.getByRole('button', { name: '返回' }).click()
  // The list began with three and has to be without the withdrawn one on return.
  await expect(shown.getByRole('article')).toHaveCount(2)
})

test('what a colleague who was faster has handed on to the manager is decided there and then', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const [first, manager] = [personNamed('周立').id, personNamed('李清').id]
  const day = { startTime: '2031-03-03', endTime: '2031-03-03', duration: 1 }
  // Both are approvers of the first step, so the application lies with the manager and the
  // colleague at the same time.
  const leave = { leaveTypeId: '1', ...day, reason: '看牙', image: '', approver: [first, manager] }
  await backend.ask('王敏', 'api/app/work/leaveApi/save', leave)
  const todo = { type: 'todo', pageNumber: '1', pageSize: '10' } as const
  const { content } = await backend.ask('周立', 'api/app/approval/leaveApi/myTaskList', todo)
  // The back end gives out the ids, so the new application is found by its reason, which must stay
  // unique among the colleague's first ten tasks.
  const { taskId, instanceId } = content.find(({ reason }) => reason === '看牙') as unknown as ApprovalDecision

  await signIn('manager')
  await open(page, leaveList)
  await shown.getByRole('article').filter({ hasText: '2031-03-03' }).click()
  await shown.getByRole('button', { name: '驳回' }).click()
  await page.getByPlaceholder('请输入驳回意见').fill('当天人手不够')
  const handOn = { approver: [manager], copyUser: [], taskOperate: 'YES', comment: '', taskId, instanceId } as const
  // Must come after the manager's page has loaded: its task is then outdated, while the
  // application has come back to the manager as a new one.
  await backend.ask('周立', decision, handOn)
  await page.getByRole('button', { name: '确认驳回' }).click()
  await expect(page.getByText('已有同事审批')).toBeVisible()
  // The first try was refused, but the page now holds the new task, and the reason needn't be
  // typed again.
  await shown.getByRole('button', { name: '驳回' }).click()
  await expect(page.getByPlaceholder('请输入驳回意见')).toHaveValue('当天人手不够')
  await page.getByRole('button', { name: '确认驳回' }).click()
  await expect(page.getByText('审批完成')).toBeVisible()
})

test('a session that ends while the next application is offered leads to the sign-in page', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, leaveList)
  await shown.getByRole('article').filter({ hasText: '王敏' }).click()
  await shown.getByRole('button', { name: '同意' }).click()
  await page.getByRole('button', { name: '确认同意' }).click()
  await expect(page.getByRole('button', { name: '进入下一条' })).toBeVisible()
  backend.endSessions()
  // `open` would wait for the list of tasks to be shown, which never happens here, as the sign-in
  // page comes instead.
  await page.evaluate(() => (location.hash = '/pages/work/todoList'))
  await expect(shown.getByText('登录过期，请重新登录')).toBeVisible()
  await expect(shown).toHaveAttribute('data-page', 'pages/login/login')
})

test('what was copied to the manager is read, not decided', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, '/pages/work/todoList')
  await shown.getByRole('tab', { name: '抄送我的' }).click()
  await shown.getByRole('button', { name: '调班审批 1' }).click()
  await expect(shown.getByRole('tab', { name: '抄送我' })).toHaveAttribute('aria-selected', 'true')
  await shown.getByRole('article').filter({ hasText: '余娜' }).click()
  // Waits until the details are there. Before that, the two checks for absence would pass on an
  // empty page.
  await expect(shown.getByText('还班日期')).toBeVisible()
  await expect(shown.getByText('抄送人')).toHaveCount(0)
  await expect(shown.getByRole('button', { name: '同意' })).toHaveCount(0)

  await page.goBack()
  await page.goBack()
  await shown.getByRole('tab', { name: '我发起的' }).click()
  // Looked for within its panel, since the tab of open tasks has a button for leave as well.
  await shown.getByRole('tabpanel', { name: '我发起的' }).getByRole('button', { name: '请假审批 2' }).click()
  await expect(shown).toHaveAttribute('data-page', 'pages/index/workList/leave/records/records')
})

test('lists what was copied to the user also where it has no task', async ({ page, signIn }) => {
  // Neither entry has a `taskId`. There are two, because a list that told its entries apart by
  // that alone would take them for one.
  const content = ['周立', '赵建国'].map((leaveUserName, index) => ({ id: `${index}`, leaveUserName }))
  await page.route('**/leaveApi/myTaskList?*', (route) => route.fulfill({ json: { code: 0, data: { content } } }))
  await signIn('manager')
  await open(page, `${leaveList}?cur=2`)
  await expect(page.locator('.page.shown').getByRole('article')).toHaveCount(2)
})
