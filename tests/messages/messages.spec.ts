/*
 * Checks the list of channels and chats: its previews and counts, where each row leads, how often
 * it asks the back end, and what is left of it when answers fail. The answer for the list is set
 * up before signing in wherever a test needs a special one, because the list is fetched right
 * after that. Later steps leave the list and go back to it, which makes it ask again.
 */
import { backend, expect, test } from '../app.ts'

const index = 'api/app/system/message/getMessageIndexByType'

test('shows what is new in each channel and chat, and opens them', async ({ page, signIn }) => {
  await signIn('manager')
  const shown = page.locator('.page.shown')
  await expect(shown.getByRole('button', { name: '工作通知' })).toContainText('王敏提交了请假申请，等待您审批5')
  // The 5 at the end is the number of unread notices, which follows the preview without a space in
  // the row's text.
  await expect(shown.getByRole('button', { name: '北门班组' })).toContainText('赵建国：交接班本我放岗亭了4')
  await expect(page.getByRole('navigation')).toContainText('12')

  await shown.getByRole('button', { name: '整改通知书' }).click()
  await expect(shown).toHaveAttribute('data-page', /info\/infoList\/abarbeitung\/abarbeitung$/)
  await page.goBack()
  await shown.getByRole('button', { name: '北门班组' }).click()
  await expect(shown).toHaveAttribute('data-page', 'pages/addressList/groupChat')
})

test('shows large numbers short and opens a chat with any name', async ({ page, signIn }) => {
  const person = { messageType: 'USER', messageTypeComment: '', friendlyDisplay: '昨天', content: '好的' }
  // The counts lie on both sides of the limit: 99 is still written out, while 120 becomes 99+.
  const userMessage = [
    { ...person, id: '1', targetUserId: '7', targetUserName: '阿&#% "一"', newMessageNum: 120 },
    { ...person, id: '2', targetUserId: '8', targetUserName: '老周', newMessageNum: 99 }
  ]
  await page.route(`**/${index}`, (route) => route.fulfill({ json: { code: 0, data: { workMessage: {}, userMessage } } }))
  await signIn('guard')
  await expect(page.getByRole('button', { name: '老周' })).toContainText(/好的99$/)
  await page.getByRole('button', { name: '阿&#%' }).filter({ hasText: '99+' }).click()
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /infoList\/user\/user$/)
  // The app keeps its own address behind the #, so that part is parsed as an address of its own;
  // the host only serves to make it complete. A name with &, # and % would be cut short here if it
  // weren't encoded.
  const { searchParams } = new URL(new URL(page.url()).hash.slice(1), 'http://app')
  expect(JSON.parse(searchParams.get('user') ?? '')).toEqual({ userId: '7', name: '阿&#% "一"' })
})

test('asks once for everything each time it is shown', async ({ page, signIn }) => {
  const asked: string[] = []
  // Others look for emergencies now and then.
  const wanted = /\/(?:message|functionsApi)\/(\w+)/
  // Keeps just the last part of the path, such as readMessage, and adds nothing for requests that
  // don't match.
  page.on('request', (request) => asked.push(...(wanted.exec(request.url())?.slice(1) ?? [])))
  await signIn('guard')
  await expect.poll(() => asked.filter((name) => name === 'getMessageIndexByType')).toHaveLength(1)
  const read = page.waitForResponse(/readMessage/)
  await page.getByRole('button', { name: '系统消息' }).click()
  // The list of requests may be emptied only once this one is through, or it would be counted
  // among those of the return.
  await read
  asked.length = 0
  await page.goBack()
  const notices = Array<string>(4).fill('getNotification')
  // Requests may leave in any order, so they are sorted before comparing. The comparison covers
  // the whole list, so one too many fails as well.
  await expect.poll(() => asked.toSorted()).toEqual(['getMessageIndexByType', ...notices, 'getWorkbenchMessageTotal'])
})

test('without an answer it says so, and what was known stays', async ({ page, signIn }) => {
  backend.behave(index, { refuse: '系统繁忙' })
  await signIn('guard')
  await expect(page.getByText('加载失败')).toBeVisible()
  backend.behave(index, {})
  // The failure has been lifted by now, but the list comes back only on request.
  await page.getByRole('button', { name: '刷新' }).click()
  await expect(page.getByRole('button', { name: '北门班组' })).toBeVisible()

  await page.getByRole('button', { name: '系统消息' }).click()
  backend.behave(index, { status: 500 })
  await page.goBack()
  await expect(page.getByRole('button', { name: '内容未能更新，点击重试' })).toBeVisible()
  // After the reload nothing is left in memory and no request gets through, so the rows below can
  // only come from what the app has stored on the device.
  await page.route('**/api/**', (route) => route.abort())
  await page.reload()
  await expect(page.getByRole('button', { name: '内容未能更新，点击重试' })).toBeVisible()
  await expect(page.getByRole('button', { name: '北门班组' })).toBeVisible()
  // The row must hold more than its bare name, that is, the remembered preview too.
  await expect(page.getByRole('button', { name: '工作通知' })).not.toHaveText('工作通知')
})
