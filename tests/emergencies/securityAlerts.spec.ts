import { backend, expect, open, test } from '../app.ts'

const report = (name: string) =>
  backend.ask(name, 'api/app/securityManagement/scenicSpotSecurityEventApi/save', {
    eventType: 'SOS',
    scenicSpotSecurityTypeId: '1'
  })

// The list is asked for every few seconds.
const patient = expect.configure({ timeout: 15_000 })

test('whoever is alerted puts it away until the app is next opened, silences it for good, or reads about it', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  const alert = page.getByRole('alert')
  await report('赵建国')
  await patient(alert).toContainText('赵建国一键呼救')
  await alert.getByRole('button', { name: '关闭' }).click()
  await expect(alert).toHaveCount(0)

  await report('孙浩')
  await patient(alert).toContainText('孙浩一键呼救')
  const silenced = page.waitForResponse(/securityEventPushApi\/close/)
  await alert.getByRole('button', { name: '不再提示' }).click()
  await expect(alert).toHaveCount(0)
  await silenced

  await page.reload()
  await patient(alert).toContainText('赵建国一键呼救')
  await alert.getByRole('button', { name: '查看详情' }).click()
  await expect(page.getByRole('button', { name: '处理中' })).toBeVisible()
  await expect(alert).toHaveCount(0)
  await page.getByRole('button', { name: '处理中' }).click()
  await expect(page.getByText('响应该事件')).toBeVisible()

  await report('龙梅')
  await patient(alert).toContainText('龙梅一键呼救')
  await alert.getByRole('button', { name: '关闭' }).click()
  await open(page, '/pages/security/recordList/recordList')
  await page.locator('.page.shown').getByText('龙梅').first().click()
  await page.getByRole('button', { name: '立即响应' }).click()
  await expect(page.locator('.page.shown').getByText('响应该事件')).toBeVisible()
})
