import { expect, test } from '../app.ts'

test('on Android nothing is asked of the net before the privacy policy is accepted', async ({ page }) => {
  // By this the app knows an Android phone.
  await page.addInitScript(() => Object.assign(window, { androidBridge: {} }))
  const asked: string[] = []
  page.on('request', (request) => request.resourceType() === 'fetch' && asked.push(new URL(request.url()).pathname))
  const dialog = page.getByRole('dialog')
  const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click()

  await page.goto('/')
  await press('拒绝')
  await expect(dialog).toContainText('进入应用前，你需先同意')
  await press('《隐私政策》')
  await expect(dialog).toContainText('信息的使用')
  await press('返回')
  expect(asked).toEqual([])
  await press('同意并继续')
  await expect(dialog).toHaveCount(0)
  await expect.poll(() => asked).toContain('/hvrn_app/version.json')

  await page.reload()
  await expect(page.getByPlaceholder('请输入手机号')).toBeVisible()
  await expect(dialog).toHaveCount(0)
})
