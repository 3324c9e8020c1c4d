/*
 * Drives the built app in a browser through changing a password, signing in by face and signing
 * out with a message unsent, and compares what the screen says with the requests the back end has
 * recorded. The tests sign in through the fixture, go on by `open`, and act on the page that is
 * shown at that moment. Failures are set up before the tap that meets them and lifted before the
 * retry, so the order of these lines is part of each test.
 */
import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'
import { accounts, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
/**
 * Playwright otherwise matches part of a name: 登录 would also find 退出登录.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a new password ends the session, and the old one no longer opens another', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/mine/mineList/setting/detail/detail')
  await shown(page)
    .getByRole('button', { name: /已设置/ })
    .click()
  const fill = (name: string, text: string) => shown(page).getByLabel(name, { exact: true }).fill(text)
  await press(page, '完成')
  await expect(page.getByText('请输入密码')).toBeVisible()
  await fill('旧密码', 'halvren')
  await fill('新密码', 'halvren2027')
  await fill('确认密码', 'halvren2026')
  await press(page, '完成')
  await expect(page.getByText('确认密码不一致，请重新输入')).toBeVisible()
  await fill('确认密码', 'halvren2027')

  // Wrong ones lock an account: after a refusal none is tried, and after a lost answer one.
  const signIns = () => backend.sent('api/app/user/public/login/account').length
  await fill('旧密码', 'halvern')
  for (let presses = 0; presses < 2; presses += 1) {
    // The wait starts before the tap, or a quick answer could be over before anyone listens for
    // it.
    const refusal = page.waitForResponse(/editPwd/)
    await press(page, '完成')
    await refusal
  }
  await expect(page.getByText('旧密码错误')).toBeVisible()
  // The one is the fixture's own sign-in, so two refusals have added none.
  expect(signIns()).toBe(1)
  await fill('旧密码', 'halvren')
  // Only the first request is cut off, before it reaches the back end. The old password therefore
  // still holds, and 重发 gets through.
  await page.route(/editPwd/, (route) => route.abort(), { times: 1 })
  await press(page, '完成')
  await expect(page.getByText('没有收到回复，可能已经送达')).toBeVisible()
  expect(signIns()).toBe(2)

  await press(page, '完成')
  await press(page, '重发')
  await expect(page.getByText('修改成功，请重新登录')).toBeVisible()
  await press(page, '确认')
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/login/login')
  expect(await page.evaluate(() => sessionStorage.getItem('token'))).toBeNull()

  // Keyboards that complete a number put a blank behind it.
  await page.getByPlaceholder('请输入手机号').fill(`${accounts.guard.phoneNumber} `)
  await page.getByPlaceholder('请输入密码').fill('halvren')
  await press(page, '登录')
  await expect(page.getByText('手机号或密码错误')).toBeVisible()
  await page.getByPlaceholder('请输入密码').fill('halvren2027')
  await press(page, '登录')
  await expect(page.getByRole('navigation')).toBeVisible()
  const stored = await page.evaluate(() => JSON.stringify(sessionStorage))
  expect(stored).not.toContain('******')
})

test('whose face is known signs in with it', async ({ page, context, signIn }) => {
  const login = 'api/app/user/public/login/account'
  await context.addInitScript(
    (face) => {
      const picture = Object.assign(new Image(), { src: face })
      const drawing = Object.assign(document.createElement('canvas'), { width: 640, height: 480 }).getContext('2d')!
      let isThere = false
      addEventListener('somebodyComes', () => (isThere = true))
      const getUserMedia = () => {
        // Black frames until somebody comes, then the face. Drawing anew every 100 ms keeps the
        // stream supplied with frames.
        setInterval(() => (isThere ? drawing.drawImage(picture, 0, 0, 640, 480) : drawing.fillRect(0, 0, 640, 480)), 100)
        return Promise.resolve(drawing.canvas.captureStream())
      }
      Object.defineProperty(navigator, 'mediaDevices', { value: { getUserMedia } })
    },
    `data:image/jpeg;base64,${readFileSync(`${import.meta.dirname}/face.jpg`, 'base64')}`
  )
  // Each page has its own `isThere`, so the event has to be sent to each page separately.
  const come = (before: Page) => before.evaluate(() => dispatchEvent(new Event('somebodyComes')))
  await signIn('guard')
  await open(page, '/pages/mine/mineList/faceCollect')
  await expect(page.getByText('未检测到脸')).toBeVisible()
  await come(page)
  await expect(page.getByText('面部数据采集成功')).toBeVisible()

  // A new page has a sessionStorage of its own, and so starts without the first one's token.
  const other = await context.newPage()
  await other.goto('/')
  await open(other, '/pages/login/faceLogin')
  await come(other)
  await expect(other.getByRole('navigation')).toBeVisible()
  // The last sign-in counts, as the first was made with the password. The anchored pattern wants
  // bare Base64, without a `data:` prefix.
  expect(backend.sent(login).at(-1)).toEqual({
    deviceInfo: expect.any(String),
    deviceName: expect.any(String),
    faceImage: expect.stringMatching(/^\/9j\//)
  })
})

test('whoever signs out hears what is still on its way, and can wait for it', async ({ page, signIn }) => {
  const send = 'api/app/system/message/sendMessage'
  await signIn('guard')
  const chat = JSON.stringify({ userId: personNamed('李清').id, name: '李清' })
  await open(page, `/pages/mine/mineList/info/infoList/user/user?user=${chat}`)
  backend.behave(send, { disconnect: true })
  await press(page, '打字')
  await shown(page).getByPlaceholder('请输入消息').fill('北门3号闸机卡住了')
  await press(page, '发送')
  await open(page, '/pages/mine/mineList/setting/setting')
  await press(page, '退出登录')
  await expect(page.getByRole('dialog')).toContainText('还有1条消息没有发出')
  await press(page, '发完再退出')
  await expect(page.getByRole('dialog')).toContainText('正在发送')

  // Set before sending works again, because signing out follows as soon as the message is through.
  // The 700 ms keep 正在退出 on the screen long enough to be seen.
  backend.behave('api/app/user/logout', { delay: 700 })
  backend.behave(send, {})
  await expect(page.getByText('正在退出')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/login/login')
  expect(backend.sent(send)).toHaveLength(1)
})
