/*
 * Collects the paths of all fetch requests of the page and checks that none is sent until the
 * privacy policy is accepted, first for a newcomer, then for somebody signed in.
 */
import { becomeAndroidApp } from '../android.ts'
import { expect, test } from '../app.ts'

test('on Android nothing is asked of the net before the privacy policy is accepted', async ({ page, signIn }) => {
  const phone = await becomeAndroidApp(page)
  const asked: string[] = []
  page.on('request', (request) => request.resourceType() === 'fetch' && asked.push(new URL(request.url()).pathname))
  const dialog = page.getByRole('dialog')
  const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click()

  await page.goto('/')
  await press('拒绝')
  await expect(dialog).toContainText('进入应用前，你需先同意')
  await press('《隐私政策》')
  await expect(dialog).toContainText('信息的使用')
  // The first back press only leaves the text of the policy for the question before it; the second
  // one ends the app.
  await phone.pressBack()
  await expect(dialog).toContainText('进入应用前，你需先同意')
  expect(await phone.hasEnded()).toBe(false)
  await phone.pressBack()
  await expect.poll(phone.hasEnded).toBe(true)
  expect(asked).toEqual([])
  await press('同意并继续')
  await expect(dialog).toHaveCount(0)
  await expect.poll(() => asked).toContain('/hvrn_app/version.json')

  // A new policy finds people signed in.
  await page.route('**/hvrn_app/version.json', (route) => route.abort())
  await signIn('guard')
  // The value is stored as JSON, hence the quotes inside the quotes.
  await page.evaluate(() => localStorage.setItem('acceptedPrivacy', '"1.0.16"'))
  await page.waitForTimeout(500)
  // Forgets what was asked while signing in, so that only requests after the reload count.
  asked.length = 0
  await page.reload()
  await expect(dialog).toContainText('隐私政策')
  // That nothing is sent can't be polled for, so half a second has to pass first.
  await page.waitForTimeout(500)
  expect(asked).toEqual([])
  await press('接受')
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', 'pages/massage/messageindex')
  await expect.poll(() => asked).not.toEqual([])
})
