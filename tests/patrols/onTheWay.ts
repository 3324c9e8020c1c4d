import type { Page } from '@playwright/test'
import { readingAt } from '../place.ts'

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
