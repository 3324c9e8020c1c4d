import type { Page } from '@playwright/test'
import { readingAt } from '../place.ts'

/** A photo as the phone's camera hands it over */
export async function takePhoto(page: Page, button: string) {
  const camera = page.waitForEvent('filechooser')
  await page.locator('.page.shown').getByRole('button', { name: button, exact: true }).click()
  const picture = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await camera).setFiles([{ name: 'gate.svg', mimeType: 'image/svg+xml', buffer: picture }])
  // Nobody closes the app before the phone has written it.
  await page.waitForTimeout(300)
}

/** Walks south from the visitor centre, from one reading of the phone to the next: 44 m and 60 steps each time. */
export async function walk(page: Page, readings: readonly number[]) {
  for (const reading of readings) {
    const latitude = (301_480 - 4 * reading) / 10_000
    await page.context().setGeolocation(readingAt(latitude, 118.17))
    // A browser says for a second where it was last, whatever the page's clock shows.
    await page.waitForTimeout(1100)
    const steps = 5000 + 60 * reading
    await page.evaluate((steps) => (sessionStorage.steps = `${steps}`), steps)
    await page.clock.runFor(5000)
    // On a busy machine the walk takes its time to note them, and nobody is elsewhere before that.
    const isNoted = (steps: number) => Object.values(sessionStorage).some((text) => `${text}`.includes(`"counted":${steps}`))
    await page.waitForFunction(isNoted, steps)
  }
}
