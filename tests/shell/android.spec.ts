/*
 * Tests what the web app does inside its Android shell, which becomeAndroidApp imitates in the
 * browser. The phone object it returns lets a test press back, open a link or grant storage, and
 * tells what was opened and how the system bars are styled. Most tests start from becomeKnownApp,
 * so that neither the privacy question nor an update gets in their way; the first one goes through
 * both. Polling is needed because the shell is told of changes some time after the page has
 * changed.
 */
import type { Page } from '@playwright/test'
import { accounts, password } from '../../backend/people/people.ts'
import { becomeAndroidApp } from '../android.ts'
import { expect, open, test } from '../app.ts'
import { packageHost } from '../build.ts'

/** The user has accepted the privacy policy, and there is no newer version. */
async function becomeKnownApp(page: Page, android?: 9) {
  const phone = await becomeAndroidApp(page, android)
  // Runs before the page's own scripts. The value is JSON, hence the quotes within the string.
  await page.addInitScript(() => localStorage.setItem('acceptedPrivacy', '"1.0.17"'))
  // Without an answer about versions, no offer to upgrade covers the page.
  await page.route('**/hvrn_app/version.json', (route) => route.abort())
  return phone
}

test('whoever is signed out gets a new version, and a link once they have signed in', async ({ page }) => {
  const phone = await becomeAndroidApp(page)
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  const url = `https://${packageHost}/halvren.apk`
  await page.route('**/hvrn_app/version.json', (route) =>
    route.fulfill({ json: { versionName: '9.0.0', url, description: '地图更快' } })
  )
  // The page reads the package from another origin, which the browser allows only with this
  // header.
  const headers = { 'Access-Control-Allow-Origin': '*' }
  await page.route(url, (route) => route.fulfill({ headers, body: 'package' }))
  await page.goto('/')
  await press('接受')
  await expect(page.getByText('地图更快')).toBeVisible()
  await press('升级')
  await expect.poll(phone.opened).toEqual(['halvren.apk'])
  await press('取消')

  // The link arrives while nobody is signed in, so it has to be kept until the sign-in is done.
  await phone.openLink('vexmoral://page=dailyOperationIndex')
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await press('登录')
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /dailyOperationIndex$/)
})

test('an id that answers a POST keeps all its digits', async ({ page, signIn }) => {
  await becomeKnownApp(page)
  await page.route('**/login/account', async (route) => {
    const response = await route.fetch()
    // A bare number of 19 digits is beyond what a JavaScript number holds exactly: near 1.79e18
    // neighbours are 256 apart, so plain JSON.parse would change the last digits. Only the first
    // id in the body is replaced.
    const body = (await response.text()).replace(/"id":"[^"]*"/, '"id":1790123456789012345')
    await route.fulfill({ response, body })
  })
  await signIn('guard')
  expect(await page.evaluate(() => localStorage.getItem('userId'))).toBe('"1790123456789012345"')
})

test('the back key leads from a video in full screen to its page, and then further back', async ({ page, signIn }) => {
  const { pressBack } = await becomeKnownApp(page)
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=RichText')
  const shown = page.locator('.page.shown')
  await shown.locator('video').evaluate((video) => video.requestFullscreen())
  // The first press may only end the full screen; the page below must still be there for the
  // second.
  await pressBack()
  await expect.poll(() => page.evaluate(() => document.fullscreenElement)).toBeNull()
  await expect(shown).toHaveAttribute('data-page', /blocks$/)
  await pressBack()
  await expect(shown).not.toHaveAttribute('data-page', /blocks$/)
})

test('up to Android 10 a photo waits until the user lets the app use the phone’s storage', async ({ page, signIn }) => {
  const phone = await becomeKnownApp(page, 9)
  await signIn('guard')
  await open(page, '/pages/mine/mineList/feedback/addFeedback/addFeedback')
  const photo = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '添加' }).click()
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  // Set up before the file is chosen, this takes the first answer to an upload. As it has to be
  // 200, the attempt without permission must not have got an answer of its own.
  const uploaded = page.waitForResponse(/common\/upload$/)
  await (await photo).setFiles({ name: '微信图片 1.png', mimeType: 'image/png', buffer: Buffer.from('photo') })
  const retry = page.getByRole('button', { name: '重试' })
  await expect(retry).toBeVisible()
  await phone.allowStorage()
  await retry.click()
  expect((await uploaded).status()).toBe(200)
  await expect(retry).toBeHidden()
})

test('whoever has refused the camera is led to the settings, and not by going back from the album', async ({
  page,
  signIn
}) => {
  const phone = await becomeKnownApp(page)
  await signIn('guard')
  await open(page, '/pages/mine/mineList/feedback/addFeedback/addFeedback')
  const add = page.getByRole('button', { name: '添加' })
  // Nobody chooses a file in either.
  await add.click()
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  // Nothing was chosen in the album. If that were taken for a refusal, a dialog would already be
  // in the way of this step.
  await add.click()
  await page.getByRole('button', { name: '拍照' }).click()
  await expect(page.getByRole('dialog')).toContainText('请允许使用相机')
  await page.getByRole('button', { name: '去设置' }).click()
  // A single entry: the settings were opened once, by the button and not by the album.
  await expect.poll(phone.opened).toEqual(['app'])
})

test('time and battery can be read over whatever lies uppermost, and over the strip of an older web view', async ({
  page,
  signIn
}) => {
  const phone = await becomeKnownApp(page)
  const screen = await page.context().newCDPSession(page)
  // Sets the height that the page has to keep free at the top; 0 stands for a web view that
  // doesn't reach behind the status bar.
  const reachBehindBars = (top: number) => screen.send('Emulation.setSafeAreaInsetsOverride', { insets: { top } })
  const black = { StatusBar: 'LIGHT', NavigationBar: 'LIGHT' }
  await reachBehindBars(24)
  await signIn('guard')
  await expect.poll(phone.bars).toEqual(black)

  await page.getByRole('button', { name: '工作台' }).click()
  // Only the status bar changes here, since the page has its dark part at the top.
  await expect.poll(phone.bars).toEqual({ ...black, StatusBar: 'DARK' })
  await reachBehindBars(0)
  // The same page is still open, but now the strip above it decides, so the style goes back.
  await expect.poll(phone.bars).toEqual(black)
  await reachBehindBars(24)

  await open(page, '/pages/developer/blocks?family=RichText')
  await expect.poll(phone.bars).toEqual(black)
  await page.locator('.page.shown img').first().click()
  // The opened picture fills the whole screen, so both bars change, and closing it must restore
  // both.
  await expect.poll(phone.bars).toEqual({ StatusBar: 'DARK', NavigationBar: 'DARK' })
  await page.getByRole('button', { name: '关闭' }).click()
  await expect.poll(phone.bars).toEqual(black)
})
