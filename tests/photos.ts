import type { Page } from '@playwright/test'

/** A photo as the phone's camera hands it over */
export async function takePhoto(page: Page, button: string) {
  const camera = page.waitForEvent('filechooser')
  await page.locator('.page.shown').getByRole('button', { name: button, exact: true }).click()
  const picture = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await camera).setFiles([{ name: 'gate.svg', mimeType: 'image/svg+xml', buffer: picture }])
  // Nobody closes the app before the phone has written it.
  await page.waitForTimeout(300)
}

/** For forms that take photos from the album, too. */
export async function addPhoto(page: Page) {
  const chooser = page.waitForEvent('filechooser')
  await page.locator('.page.shown').getByRole('button', { name: '添加', exact: true }).click()
  await page.getByRole('button', { name: '拍照' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await chooser).setFiles({ name: 'one.svg', mimeType: 'image/svg+xml', buffer })
}
