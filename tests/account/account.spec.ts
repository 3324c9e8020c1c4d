import type { Page } from '@playwright/test'
import { accounts } from '../../backend/people/people.ts'
import { expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

test('a new password ends the session, and the old one no longer opens another', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/mine/mineList/setting/detail/detail')
  await shown(page).getByRole('button', { name: /已设置/ }).click()
  const fill = (name: string, text: string) => shown(page).getByLabel(name, { exact: true }).fill(text)
  await press(page, '完成')
  await expect(page.getByText('请输入密码')).toBeVisible()
  await fill('旧密码', 'halvren')
  await fill('新密码', 'halvren2027')
  await fill('确认密码', 'halvren2026')
  await press(page, '完成')
  await expect(page.getByText('确认密码不一致，请重新输入')).toBeVisible()
  await fill('确认密码', 'halvren2027')
  await press(page, '完成')
  await expect(page.getByText('修改成功，请重新登录')).toBeVisible()
  await press(page, '确认')
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/login/login')
  expect(await page.evaluate(() => sessionStorage.getItem('token'))).toBeNull()

  // Keyboards that complete a number put a blank behind it.
  await page.getByPlaceholder('请输入手机号').fill(`${accounts.guard.phoneNumber} `)
  await page.getByPlaceholder('请输入密码').fill('halvren')
  await press(page, '登录')
  await expect(page.getByText('用户名或密码错误')).toBeVisible()
  await page.getByPlaceholder('请输入密码').fill('halvren2027')
  await press(page, '登录')
  await expect(page.getByRole('navigation')).toBeVisible()
  const stored = await page.evaluate(() => JSON.stringify(sessionStorage))
  expect(stored).not.toContain('******')
})

test('no face is taken for one where the phone can’t tell', async ({ page, signIn }) => {
  await page.addInitScript(() => Object.assign(window, { FaceDetector: undefined }))
  await signIn('guard')
  await open(page, '/pages/mine/mineList/faceCollect')
  await expect(shown(page).getByRole('alert')).toHaveText('当前手机不支持人脸识别')
})
