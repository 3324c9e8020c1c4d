/*
 * Opens two windows in one browser context and checks what they have in common and what only one
 * of them may do. The hook before each test puts localStorage in place of sessionStorage, so
 * whatever one window stores there the other can read. The first two tests change who is signed in
 * through one window and look at the other, once while it hears of the change and once while it
 * can't. The last two slow down a request and count how often it reached the back end.
 */
import type { Page } from '@playwright/test'
import { accounts, password, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const reason = (page: Page) => page.locator('.page.shown').getByLabel('请假事由')

async function askForLeave(page: Page) {
  await open(page, '/pages/index/workList/leave/leave')
  await page.getByRole('button', { name: '年假' }).click()
}

// Built for trials, each window is a phone of its own.
test.beforeEach(({ context }) =>
  context.addInitScript(() => Object.defineProperty(window, 'sessionStorage', { value: localStorage }))
)

test('the windows of a browser agree on who is signed in and what they have begun', async ({ page, context, signIn }) => {
  await signIn('guard')
  await askForLeave(page)
  await reason(page).fill('回家看望父母')

  const other = await context.newPage()
  await other.goto('/')
  await askForLeave(other)
  await expect(reason(other)).toHaveValue('回家看望父母')

  // Going back from a begun request raises a question, and 保留 keeps the draft. The draft therefore
  // still exists when the guard signs out, which gives the empty field at the end its meaning.
  await page.goBack()
  await page.getByRole('button', { name: '保留', exact: true }).click()
  await open(page, '/pages/mine/mineList/setting/setting')
  await page.getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(other.getByPlaceholder('请输入手机号')).toBeVisible()

  await page.getByPlaceholder('请输入手机号').fill(accounts.manager.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(other.getByRole('navigation')).toBeVisible()
  // The manager signs in through the first window only. The second has to follow without a dialog
  // left open from the guard's time.
  await expect(other.getByRole('dialog')).toHaveCount(0)
  await askForLeave(other)
  // The guard's draft was kept, but it belongs to the guard, so the manager begins with an empty
  // field.
  await expect(reason(other)).toHaveValue('')
})

test('a window that slept shows nothing of whoever was signed in before', async ({ page, context, signIn }) => {
  await signIn('guard')
  await askForLeave(page)
  await reason(page).fill('回家看望父母')
  const other = await context.newPage()
  // Asleep, it hears of nothing.
  await page.evaluate(() => addEventListener('storage', (event) => event.stopImmediatePropagation(), { capture: true }))
  // A browser sends storage events only to the other windows, and the listener above stops those
  // that come from the second one. So this window still shows the guard's form after the manager
  // has signed in.
  await page.evaluate(() => localStorage.removeItem('token'))
  await signIn('manager', other)
  // Browsers fire pageshow with persisted set when a page returns from the back/forward cache. It
  // is the first sign this window gets that time has passed, and it must leave the form for the
  // start page.
  await page.evaluate(() => dispatchEvent(new PageTransitionEvent('pageshow', { persisted: true })))
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', 'pages/massage/messageindex')
})

test('a message that waits leaves from one of the windows', async ({ page, context, signIn }) => {
  const send = 'api/app/system/message/sendMessage'
  const chat = `/pages/mine/mineList/info/infoList/user/user?user=${JSON.stringify({ userId: personNamed('李清').id })}`
  await signIn('guard')
  const other = await context.newPage()
  await other.goto('/')
  for (const window of [page, other]) await open(window, chat)
  // Set only after both windows have the chat open, so the half second falls on the message
  // itself. During it both show the message as 未读, and either could try to send it.
  backend.behave(send, { delay: 500 })
  await page.getByRole('button', { name: '打字' }).click()
  await page.getByPlaceholder('请输入消息').fill('北门3号闸机卡住了')
  await page.getByRole('button', { name: '发送', exact: true }).click()
  for (const window of [page, other]) await expect(window.getByText('未读')).toBeVisible()
  // Three times the delay, which leaves the second window time to send the message again if it
  // were going to. Without the wait the count could be 1 merely because it was taken too early.
  await page.waitForTimeout(1500)
  expect(backend.sent(send)).toHaveLength(1)
})

test('what was found on a patrol is reported by one of the windows', async ({ page, context, signIn }) => {
  const savePoint = 'api/app/work/inspectionLogApi/saveInspectionLogPoint'
  await signIn('guard')
  const other = await context.newPage()
  await other.goto('/')
  for (const window of [other, page]) await open(window, '/pages/index/workList/patrolRoad/indexRoad?pageType=ROAD')
  await page.getByRole('button', { name: '开始巡查' }).click()
  backend.behave(savePoint, { delay: 500 })
  await page.getByRole('button', { name: '上报异常' }).click()
  await page.getByRole('button', { name: '保存并继续' }).click()
  await expect(page.locator('.page.shown .picture')).toHaveCount(1)
  // The entry on the page appears before the slow reply, so the count has to wait here as well,
  // until a second report would have arrived.
  await page.waitForTimeout(1500)
  expect(backend.sent(savePoint)).toHaveLength(1)
})
