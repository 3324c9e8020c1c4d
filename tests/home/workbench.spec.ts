/*
 * Covers the workbench from opening functions to what it shows when the net fails, the day changes
 * or somebody speaks to it. Some tests steer the test back end with backend.behave, others answer
 * or abort requests in the browser with page.route, which then never reach it. The page keeps the
 * last functions for each user, so the order of signing in, blocking and reloading decides what
 * may appear.
 */
import type { Page } from '@playwright/test'
import { dayAt, inDays } from '../../backend/moments.ts'
import { dateWords } from '../../src/core/dates.ts'
import { backend, expect, open, test } from '../app.ts'

const common = 'api/app/functions/functionsApi/getWorkbenchCommonFunctions'
const cards = 'api/app/user/WorkbenchCardApi/getWorkbenchCard'
const use = 'api/app/functions/functionsApi/saveRecentUse'

const shown = (page: Page) => page.locator('.page.shown')
const openWorkbench = (page: Page) => page.getByRole('button', { name: '工作台' }).click()

test('opens a function once and at once, however quick the finger and slow the net, and remembers it', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  await openWorkbench(page)
  // The record of use takes six seconds, yet the function has to open without waiting for it.
  backend.behave(use, { delay: 6000 })
  await page.getByRole('button', { name: '拾物招领' }).evaluate((tile: HTMLElement) => {
    tile.click()
    tile.click()
  })
  await expect(shown(page)).toHaveAttribute('data-page', /service\/service\/service$/)
  expect(page.url()).toContain('typeId=1')
  // The answer is still seconds away here, so listening only now is early enough. After it the
  // count shows that two clicks made one record.
  await page.waitForResponse(`**/${use}`)
  expect(backend.sent(use)).toHaveLength(1)
  await page.goBack()
  await page.getByRole('tab', { name: '最近使用' }).click()
  // The latest function stands first.
  await expect(page.getByRole('button', { name: /拾物招领|上下班打卡/ })).toHaveText(['拾物招领', '上下班打卡'])

  backend.behave(use, { refuse: '该功能已停用' })
  await page.getByRole('button', { name: '拾物招领' }).click()
  await expect(page.getByText('该功能已停用')).toBeVisible()
})

test('shows what waits in a function; one that the app does not know opens nothing', async ({ page, signIn }) => {
  const functions = [
    { resourceId: '1', code: 'QINGJIASHENPI', name: '请假审批', messageNum: 120 },
    { resourceId: '2', code: 'constructor', name: '未来功能', messageNum: 0 }
  ]
  await page.route(`**/${common}`, (route) => route.fulfill({ json: { code: 0, data: functions } }))
  await page.route(`**/${use}`, (route) => route.fulfill({ json: { code: 0, data: null } }))
  await signIn('manager')
  await openWorkbench(page)
  // Counts above 99 are cut, so 120 appears as 99+.
  await expect(page.getByRole('button', { name: '请假审批' }).first()).toHaveText('99+请假审批')
  // Listening begins before the click, as this answer comes at once and could be missed.
  const recorded = page.waitForResponse(`**/${use}`)
  await page.getByRole('button', { name: '未来功能' }).click()
  await recorded
  await page.getByRole('tab', { name: '最近使用' }).click()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/work/workIndex')
})

test('functions and cards that could not be loaded can be asked for again', async ({ page, signIn }) => {
  backend.behave(common, { status: 500 })
  backend.behave(cards, { refuse: '系统繁忙' })
  await signIn('external')
  const again = page.getByRole('button', { name: '刷新' })
  await expect(again).toHaveCount(2)
  backend.behave(common, {})
  backend.behave(cards, {})
  // The first button belongs to the functions, the other to the cards. Each block loads again by
  // itself, and the later click needs one button left, since Playwright refuses to click when
  // several match.
  await again.first().click()
  await expect(page.getByRole('button', { name: '巡检任务' })).toBeVisible()
  await again.click()
  await expect(page.getByRole('heading', { name: '待办事项' })).toBeVisible()
})

test('tells those who keep to the workbench, too, what is new', async ({ page, signIn }) => {
  await signIn('guard')
  await openWorkbench(page)
  const counts = { code: 0, data: { userTotalNum: 31 } }
  // Set after the workbench has loaded, so that the 31 can only come from a later question, asked
  // on the way to the to-dos and back.
  await page.route('**/getWorkbenchMessageTotal', (route) => route.fulfill({ json: counts }))
  await shown(page).getByRole('button', { name: '待办', exact: true }).click()
  await page.goBack()
  await expect(page.getByRole('navigation')).toContainText('31')
})

test('without a connection shows what its user saw last, and nothing that was taken away', async ({ page, signIn }) => {
  const functions = '**/api/app/functions/**'
  // A locator searches anew at each use, so these still work after reloads and a change of user.
  const tile = shown(page).getByRole('button', { name: '拾物招领' })
  const stale = shown(page).getByRole('button', { name: '内容未能更新，点击重试' })
  await signIn('guard')
  await openWorkbench(page)
  await expect(tile).toBeVisible()
  // Only the back end is cut off; the app itself can still be loaded, and shows what it has kept.
  await page.route('**/api/**', (route) => route.abort())
  await page.reload()
  await expect(stale).toBeVisible()
  await expect(shown(page).getByRole('heading', { name: '会议安排' })).toBeVisible()
  await tile.click()
  await expect(shown(page)).toHaveAttribute('data-page', /service\/service\/service$/)
  await page.goBack()

  await page.unroute('**/api/**')
  // From here only the functions fail, and the rest is answered again.
  await page.route(functions, (route) => route.abort())
  await page.evaluate(() => (location.hash = '/pages/mine/mineList/setting/setting'))
  await shown(page).getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
  await signIn('external')
  // The new user has nothing stored yet, so the page reports a failure instead of showing the tile
  // of the user before.
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  await expect(tile).toBeHidden()

  await page.unroute(functions)
  await page.reload()
  const own = shown(page).getByRole('button', { name: '巡检任务' })
  await expect(own).toBeVisible()
  // A refusal leaves the stored functions in place, marked as not up to date.
  backend.behave(common, { refuse: '系统繁忙' })
  await page.reload()
  await expect(stale).toBeVisible()
  await expect(own).toBeVisible()
  // An empty list is a valid answer, unlike a refusal, and replaces what was stored.
  await page.route(functions, (route) => route.fulfill({ json: { data: [] } }))
  await page.reload()
  await expect(own).toBeHidden()
})

test('what is left open over midnight speaks of the new day, also without a connection', async ({ page, signIn }) => {
  // The clock runs on from here, so everything up to the jump has to be done within the 30 seconds
  // before midnight.
  await page.clock.install({ time: dayAt(0, '23:59:30') })
  await signIn('manager')
  await openWorkbench(page)
  const meeting = shown(page).getByRole('button', { name: '元宵灯会安保协调会' })
  await expect(meeting).toContainText('明天')
  await open(page, '/pages/index/workList/vehicleCheck/index')
  await expect(shown(page)).toContainText(inDays(0))

  // With the back end cut off, the new day can only come from the app's own clock.
  await page.route('**/api/**', (route) => route.abort())
  // 31 seconds forward, past midnight to the first moments of the next day.
  await page.clock.fastForward('00:31')
  await expect(shown(page)).toContainText(inDays(1))
  await page.goBack()
  await expect(shown(page)).toContainText(dateWords(inDays(1)))
  await expect(meeting).toContainText('今天')
})

test('searches for what was said, and says so where nobody can listen', async ({ page, signIn }) => {
  // Runs before the scripts of the page and removes both names under which a browser may offer
  // speech recognition.
  await page.addInitScript(() => Object.assign(window, { SpeechRecognition: undefined, webkitSpeechRecognition: undefined }))
  await signIn('guard')
  const listen = shown(page).getByRole('button', { name: '语音搜索' })
  await listen.click()
  await expect(page.getByText('暂时无法语音搜索，请输入文字')).toBeVisible()

  await page.evaluate(() => {
    class Recognition {
      onresult?: (event: object) => void
      start() {
        // Answers at once with a single result. The & in it would end the search text in the
        // address if it were not encoded.
        this.onresult?.({ results: [[{ transcript: '对讲机 & 充电' }]] })
      }
    }
    // Put in place while the page is open, so the app has to look for it at each click and not
    // once at the start.
    Object.assign(window, { SpeechRecognition: Recognition })
  })
  await listen.click()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/work/searchPage')
  expect(decodeURIComponent(page.url())).toContain('search=对讲机 & 充电')
})
