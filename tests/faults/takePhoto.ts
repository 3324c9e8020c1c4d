/*
 * Adds a tiny picture through the form's camera choice.
 */
import type { Page } from '@playwright/test'

/** For forms that take photos from the album, too. */
export async function takePhoto(page: Page) {
  // Waits before the taps, since a chooser that opened earlier would be missed.
  const chooser = page.waitForEvent('filechooser')
  await page.locator('.page.shown').getByRole('button', { name: '添加', exact: true }).click()
  await page.getByRole('button', { name: '拍照' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await chooser).setFiles({ name: 'one.svg', mimeType: 'image/svg+xml', buffer })
}
