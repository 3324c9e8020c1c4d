import { accounts } from '../../backend/people/people.ts'
import { securityPushes } from '../../backend/emergencies/securityAlerts.ts'
import { expect, test } from '../app.ts'

test('pending security events are shown one by one until the user has dealt with them', async ({ page, signIn }) => {
  const event = { address: '北门', securityTypeComment: '治安事件' }
  for (const title of ['有人争执', '有人受伤', '有人走失']) {
    securityPushes.push({ id: title, userId: accounts.guard.id, event: { ...event, id: `event of ${title}`, title } })
  }
  await signIn('guard')
  await page.reload()
  const alert = page.getByRole('alert')
  await expect(alert).toContainText('有人争执')
  await alert.getByRole('button', { name: '关闭' }).click()
  await expect(alert).toContainText('有人受伤')
  await alert.getByRole('button', { name: '不再提示' }).click()
  await expect(alert).toContainText('有人争执')
  await expect(page.locator('.loading-mask')).toHaveCount(0)
  await alert.getByRole('button', { name: '查看详情' }).click()
  await expect(page.locator('[data-page="pages/security/details/details"]')).toBeVisible()
  expect(new URL(page.url()).hash).toContain(`eventId=${encodeURIComponent('有人争执')}`)
  await expect(alert).toHaveCount(0)
  await page.goBack()
  await expect(alert).toContainText('有人走失')
})
