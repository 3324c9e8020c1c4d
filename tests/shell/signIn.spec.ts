import { accounts } from '../../backend/people.ts'
import { backend, expect, open, test } from '../app.ts'

test('signs in, refuses what is wrong, and leaves nothing behind when the session ends', async ({ page, signIn }) => {
  await page.goto('/')
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('用户名不能为空')).toBeVisible()

  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill('wrong')
  await page.getByRole('button', { name: '登录' }).click()
  await expect(page.getByText('用户名或密码错误')).toBeVisible()

  await signIn('guard')
  await expect(page.locator('[data-page="pages/massage/messageindex"]')).toBeVisible()
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('password')

  backend.endSessions()
  await page.getByRole('button', { name: '工作台' }).click()
  await open(page, '/pages/work/todoList')
})
