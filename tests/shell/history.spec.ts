/*
 * Drives the running app in a browser and checks which page its address, its history and its
 * sessions lead to. Each test signs in through signIn, moves on by open, by the address or by the
 * browser's back and forward, and then looks at the page that is shown. Sessions are ended and
 * answers delayed or refused through backend, while page.route and setOffline hold back or replace
 * what the browser asks for.
 */
import { accounts, password } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = '.page.shown'

test('the address follows the pages, and back, forward and reload lead where they say', async ({ page, signIn }) => {
  await signIn('guard')
  await page.getByRole('button', { name: '工作台' }).click()
  // The note reads a&b#% once decoded: characters that would cut the address short if they were
  // written back as they are.
  await open(page, '/pages/work/todoList?note=a%26b%23%25')
  await open(page, '/pages/work/searchPage')
  await page.goBack()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/todoList')
  await page.goForward()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/searchPage')

  await page.reload()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/searchPage')
  await page.getByRole('button', { name: '取消' }).click()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/workIndex')
  expect(new URL(page.url()).hash).toBe('#/pages/work/workIndex')
})

const leave = '/pages/index/workList/leave/leave'
const visitors = '/pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse'

test('a link from outside opens figures that are shared, and nothing else', async ({ page, signIn }) => {
  await signIn('guard')
  // A dateParam alone doesn't make an address a shared one: the leave page carries one, too, and
  // still gives way to the first tab.
  for (const [address, opened] of [
    [`${visitors}?dateParam=2027-01-01`, visitors],
    [`${leave}?dateParam=&type=ANNUAL&reason=x`, '/pages/massage/messageindex'],
    ['/pages/mine/mineList/setting/detail/password/password', '/pages/massage/messageindex'],
    ['/pages/work/workIndex', '/pages/massage/messageindex']
  ] as const) {
    // From one hash to another the browser would stay in the same document. The blank page in
    // between makes each address a fresh start of the app.
    await page.goto('about:blank')
    await page.goto(`/#${address}`)
    await expect(page.locator(shown)).toHaveAttribute('data-page', opened.slice(1))
  }
})

test('while nobody is signed in, only pages open that need no account', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, leave)
  backend.endSessions()
  // The phone hears of it before it knows its pages.
  await page.route('**/assets/routes-*.js', async (route) => {
    await page.waitForTimeout(1000)
    await route.continue()
  })
  await page.reload()
  await page.getByRole('button', { name: '确认' }).click()
  for (const [address, opened] of [
    [leave, 'pages/login/login'],
    ['/pages/work/todoList', 'pages/login/login'],
    ['/pages/mine/mineList/setting/setting', 'pages/login/login'],
    ['/pages/massage/messageindex', 'pages/login/login'],
    ['/pages/login/faceLogin', 'pages/login/faceLogin']
  ] as const) {
    await page.evaluate((hash) => (location.hash = hash), address)
    // Several cases in a row end on the sign-in page, which is already shown. Without the pause
    // the check would pass before the app has reacted to the new address.
    await page.waitForTimeout(300)
    await expect(page.locator(shown)).toHaveAttribute('data-page', opened)
  }
})

test('a page that did not arrive is asked for again, and the form beneath keeps its text', async ({
  page,
  context,
  signIn
}) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/submitLeave/submitLeave')
  const reason = page.locator(shown).getByPlaceholder('请输入请假理由')
  await reason.fill('家里有事')
  await context.setOffline(true)
  await open(page, '/pages/index/workList/changeShift/recordList/recordList')
  await expect(page.locator(shown).getByText('网络不给力')).toBeVisible()
  await context.setOffline(false)
  await page.locator(shown).getByRole('button', { name: '刷新' }).click()
  await expect(page.locator(shown).getByText('调班记录')).toBeVisible()
  // One step is enough: the page that failed and its second try share one entry in the history.
  await page.goBack()
  await expect(reason).toHaveValue('家里有事')
})

test('a window that was open during a deployment starts anew, by itself where nothing is lost', async ({ page, signIn }) => {
  await signIn('guard')
  // Only the app's own fetch of the start page gets the newer one, which names a script this
  // window doesn't know. A real load goes through to the server, so the restart finds a working
  // app.
  await page.route('/', async (route) => {
    if (route.request().resourceType() !== 'fetch') return route.continue()
    await route.fulfill({ body: '<title>Halvren</title><script type="module" src="/assets/newer.js"></script>' })
  })
  // It is asked for ahead, too.
  const lose = (name: string) => page.route(`**/assets/${name}*.js`, (route) => route.fulfill({ status: 404 }), { times: 2 })
  await lose('SwapRecordsPage')
  // Waiting begins before the address changes, as the load could otherwise be over before anybody
  // listens.
  const started = page.waitForEvent('load')
  await page.evaluate(() => (location.hash = '/pages/index/workList/changeShift/recordList/recordList'))
  await started
  await expect(page.locator(shown).getByText('调班记录')).toBeVisible()

  await open(page, leave)
  // With a kind of leave chosen there is something to lose. The same missing file now leads to a
  // button, and the app starts anew only when it is pressed.
  await page.getByRole('button', { name: '年假' }).click()
  await expect(page.locator(shown).getByLabel('请假事由')).toBeVisible()
  await lose('FeedbackListPage')
  await open(page, '/pages/mine/mineList/feedback/feedback')
  await page.getByRole('button', { name: '重新启动' }).click()
  await expect(page.locator(shown).getByText('反馈时间')).toBeVisible()
})

test('nobody reaches what somebody else had open before them', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/work/todoList')
  await open(page, '/pages/index/workList/leave/submitLeave/submitLeave')
  backend.endSessions()
  await page.reload()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/login/login')
  await signIn('manager')
  // Whether the step forward succeeds or is rejected doesn't matter here, only which page is shown
  // afterwards.
  await page.goForward().catch(() => {})
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/massage/messageindex')
})

test('what somebody was writing is nobody else’s, also where the browser loads their page anew', async ({ page, signIn }) => {
  const earlier = { id: '1', leaveTypeId: '1', leaveTypeName: '年假', leaveUnit: 'DAY', reason: '去医院复查' }
  await signIn('guard')
  await page.evaluate(
    ([path, info]) => (location.hash = `${path}?info=${info}`),
    ['/pages/index/workList/leave/submitLeave/submitLeave', encodeURIComponent(JSON.stringify(earlier))]
  )
  await expect(page.locator(shown).getByLabel('请假事由')).toHaveValue(earlier.reason)
  await page.reload()
  await expect(page.locator(shown).getByLabel('请假事由')).toHaveValue(earlier.reason)
  // Empties what the tab has stored, but not its history: the guard's entries, with the text in
  // their address, still lie behind about:blank.
  await page.evaluate(() => sessionStorage.clear())
  await page.goto('about:blank')
  await signIn('manager')
  await page.goBack()
  await page.goBack()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/massage/messageindex')
  // The page being out of sight isn't enough. The text must not linger in the state of the history
  // entry either.
  expect(await page.evaluate(() => JSON.stringify(history.state))).not.toContain(earlier.reason)
})

test('a shared link outlives an earlier session, and whoever signs in goes back from there to the first tab', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  backend.endSessions()
  await page.goto('about:blank')
  await page.goto(`/#${visitors}?dateParam=2027-01-01`)
  await page.getByRole('button', { name: '确认' }).click()
  // Phones load a tab anew that was out of sight, as while a password is looked up.
  await page.reload()
  // Signs in by hand on the page as it stands. Nothing names the link again, so the app must have
  // kept it through the dialog and the reload.
  await page.getByPlaceholder('请输入手机号').fill(accounts.manager.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.locator(shown)).toHaveAttribute('data-page', visitors.slice(1))
  // The browser itself has about:blank before the link, so the first tab must have been put
  // beneath it by the app.
  await page.goBack()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/massage/messageindex')
})

test('several pages back at once don’t leave a page that is being saved', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/work/todoList')
  await open(page, '/pages/work/editIndexCard')
  await expect(page.getByText('会议安排')).toBeVisible()
  // The delay keeps the request under way while history.go(-2) arrives, and the refusal gives the
  // page a reason to stay.
  backend.behave('api/app/user/WorkbenchCardApi/saveWorkbenchCard', { delay: 700, refuse: '系统繁忙' })
  await page.getByRole('button', { name: '保存' }).click()
  await page.evaluate(() => history.go(-2))
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/editIndexCard')
  // A single step leads to the list, which shows that the two steps refused before have left the
  // position in the history where it was.
  await page.goBack()
  await expect(page.locator(shown)).toHaveAttribute('data-page', 'pages/work/todoList')
})
