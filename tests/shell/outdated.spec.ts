/*
 * Opens the app in a browser without one newer array method and checks that a heading calls the
 * web view too old.
 */
import { expect, test } from '../app.ts'

test('a phone whose web view is too old says so', async ({ page }) => {
  await page.addInitScript(() => Reflect.deleteProperty(Array.prototype, 'toSorted'))
  await page.goto('/')
  await expect(page.getByRole('heading', { name: '手机的网页组件版本过低' })).toBeVisible()
})
