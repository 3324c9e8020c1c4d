import { expect, open, test } from '../app.ts'

test('HTML from outside is shown, but neither acts nor leaves its place', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=RichText')
  await expect(page.getByText('考勤范围', { exact: true })).toHaveCSS('color', 'rgb(255, 0, 0)')
  await expect(page.getByText('内点击打卡')).toHaveCSS('position', 'static')
  await expect(page.getByRole('link')).toHaveText(['更多帮助'])
  await page.getByText('坏链接').click()
  await expect(page).toHaveTitle('Halvren')
})
