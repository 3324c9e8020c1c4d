/*
 * Drives the login page in a browser, and what becomes of open pages, drafts and hanging requests
 * when a session ends. `backend` ends sessions and tells what has reached it. The `signIn` fixture
 * starts most tests; `signInAgain` then ends the session under the running app and signs somebody
 * in through the form, so that whatever the app still holds in memory is put to the test.
 */
import type { Page } from '@playwright/test'
import { accounts, password } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

test('refuses what is missing or wrong and keeps what was typed', async ({ page }) => {
  await page.goto('/')
  // With both fields empty the name is asked for first, and the password only once a name is
  // there.
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('用户名不能为空')).toBeVisible()
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('密码不能为空')).toBeVisible()

  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await page.getByRole('button', { name: '显示密码' }).click()
  await expect(page.getByPlaceholder('请输入密码')).toHaveValue('wrong')
})

test('says when there is no connection', async ({ page, context }) => {
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill('halvren')
  // Only now, as the page itself has to load first.
  await context.setOffline(true)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('网络不给力，请检测网络设置！')).toBeVisible()
})

test('a browser that refuses to keep anything is told of, in place of a white page', async ({ page }) => {
  // Runs before the page's own scripts, so that their first access already fails. Merely reading
  // `window.localStorage` throws, as the getter itself refuses.
  await page.addInitScript(() => {
    const refuse = () => {
      throw new DOMException('The operation is insecure.', 'SecurityError')
    }
    for (const name of ['localStorage', 'sessionStorage']) Object.defineProperty(window, name, { get: refuse })
  })
  await page.goto('/')
  await expect(page.getByRole('heading', { name: '浏览器不允许保存数据' })).toBeVisible()
})

test('a member of an external unit starts at the workbench', async ({ page, signIn }) => {
  await signIn('external')
  await expect(page.locator('[data-page="pages/work/workIndex"]')).toBeVisible()
})

test('when the session ends, one dialog says so and nothing of the last user can be reached', async ({ page, signIn }) => {
  await signIn('guard')
  expect(await page.evaluate(() => JSON.stringify(sessionStorage))).not.toContain('password')
  await open(page, '/pages/work/todoList')

  backend.endSessions()
  // A new hash doesn't load the document anew, so the app keeps its state and meets the ended
  // session while it runs.
  await page.evaluate(() => (location.hash = '/pages/index/workList/leave/records/records'))
  await expect(page.getByRole('dialog').getByText('登录过期，请重新登录')).toHaveCount(1)
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByPlaceholder('请输入手机号')).toBeVisible()
  // Only the login page is left; a page of the last user still in the stack would count here as
  // well.
  await expect(page.locator('.page')).toHaveCount(1)
})

/** The session ends, and somebody signs in on the same phone. */
async function signInAgain(page: Page, role: keyof typeof accounts) {
  backend.endSessions()
  await page.evaluate(() => (location.hash = '/pages/index/workList/patrolRoad/listDetails?id=15'))
  await page.getByRole('button', { name: '确认' }).click()
  await page.getByPlaceholder('请输入手机号').fill(accounts[role].phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByRole('navigation')).toBeVisible()
}

test('what was being written when the session ended is there for the same person, and for nobody else', async ({
  page,
  signIn
}) => {
  // A locator is looked up anew at each use, so this one may be set up before the page exists and
  // still holds after the next sign-in.
  const reason = page.locator('.page.shown').getByLabel('请假事由')
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/leave')
  await page.getByRole('button', { name: '年假' }).click()
  await reason.fill('回家看望父母')
  await signInAgain(page, 'guard')
  // Going on leads to the page that was asked for when the session ended, and one step back from
  // there is the form with its text.
  await page.getByRole('button', { name: '继续' }).click()
  await expect(page.getByText('巡查用时')).toBeVisible()
  await page.goBack()
  await expect(reason).toHaveValue('回家看望父母')

  await signInAgain(page, 'manager')
  await expect(page.getByRole('dialog')).toHaveCount(0)
  await expect(page.locator('.page')).toHaveCount(1)
})

test('what still hung when the session ended isn’t done in the name of whoever signs in next', async ({ page, signIn }) => {
  const answer = 'api/app/exam/examRecordApi/examAnswer'
  await page.addInitScript(() => {
    // Without a camera the code can be typed in by hand.
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new Error())
    const place = { coords: { latitude: 30.1504, longitude: 118.1647, accuracy: 10 }, timestamp: Date.now() }
    // The position is held back until the test fires `located`, so the sign-in for the meeting
    // hangs at finding the place.
    navigator.geolocation.getCurrentPosition = (tell) =>
      addEventListener('located', () => tell(place as unknown as GeolocationPosition))
  })
  await signIn('guard')
  await open(page, '/pages/index/workList/trainLab/trainLabIndex')
  await page.locator('.page.shown').getByRole('article').filter({ hasText: '应急救护' }).click()
  await page.getByRole('button', { name: '下一题', exact: true }).click()
  await page.getByRole('button', { name: '下一题', exact: true }).click()
  await page.getByRole('checkbox', { name: '解开衣领' }).click()
  // A handler that neither answers nor passes on the request leaves it hanging. It has to be in
  // place before the answer is confirmed.
  await page.route(`**/${answer}`, () => {})
  await page.getByRole('button', { name: '确认答案' }).click()
  await open(page, '/pages/index/workList/meeting/index/index')
  await page.getByRole('button', { name: '扫码签到' }).click()
  await page.getByPlaceholder('请输入编码').fill('halvren:1')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('正在定位')).toBeVisible()

  await signInAgain(page, 'manager')
  // From here on the back end would receive a repeated answer, and the position arrives too, both
  // with the manager signed in. Without these two steps nothing could show up below, even if the
  // app did send it.
  await page.unroute(`**/${answer}`)
  await page.evaluate(() => dispatchEvent(new Event('located')))
  // An answer that hangs is given anew after 10 s.
  await page.waitForTimeout(11_000)
  expect(backend.sent(answer)).toEqual([])
  expect(backend.sent('api/app/meeting/meetingApi/meetingSignIn')).toEqual([])
})

test('two people are signed in side by side in two windows', async ({ page, context, signIn }) => {
  await signIn('guard')
  const other = await context.newPage()
  await signIn('manager', other)
  await page.reload()
  // Each window has its own `sessionStorage`, even within one browser context, and it outlasts the
  // reload. The names are stored as JSON, hence the quotes within the strings.
  const names = [page, other].map((window) => window.evaluate(() => sessionStorage.getItem('userName')))
  expect(await Promise.all(names)).toEqual(['"王敏"', '"李清"'])
})

test('the agreement is asked for once', async ({ page }) => {
  // The user agent has to be that of a phone before the app starts and reads it.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'userAgent', { value: 'Mozilla/5.0 (Linux; Android 14; Pixel 8)' })
  )
  await page.goto('/')
  await page.getByPlaceholder('请输入手机号').fill('xa')
  await page.getByPlaceholder('请输入密码').fill('secret')
  const button = page.getByRole('button', { name: '登录' })
  await button.click()
  await expect(page.getByText('用户服务协议及隐私保护政策', { exact: true })).toBeVisible()
  await page.getByRole('button', { name: '同意', exact: true }).click()
  // The refusal comes only after the agreement, so nothing was checked before it. The second press
  // brings no agreement, although the sign-in has failed.
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await button.click()
  await expect(page.getByText('用户服务协议及隐私保护政策', { exact: true })).toBeHidden()
})
