import { accounts, password } from '../../backend/people/people.ts'
import { becomeAndroidApp } from '../android.ts'
import { expect, test } from '../app.ts'

test('whoever is signed out gets a new version, and a link once they have signed in', async ({ page }) => {
  const phone = await becomeAndroidApp(page, { android: 14 })
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click()
  await page.goto('/')
  await press('接受')
  await expect(page.getByText('常用功能可以拖动排序')).toBeVisible()
  await press('升级')
  await expect.poll(phone.openedFiles).toEqual(['halvren.apk'])
  await press('取消')

  await phone.openLink('vexmoral://page=dailyOperationIndex')
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await press('登录')
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /dailyOperationIndex$/)
})
