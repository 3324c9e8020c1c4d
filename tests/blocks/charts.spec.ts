/*
 * Checks that a radar chart is redrawn when its score changes, and that a chart of curves has a
 * spoken name and answers a tap with the day it met.
 */
import { expect, open, test } from '../app.ts'

test.beforeEach(async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Charts')
})

test('the radar is drawn anew at every change', async ({ page }) => {
  const radar = page.getByRole('article').filter({ hasText: 'Radar' })
  const area = radar.locator('.area')
  let drawn = await area.getAttribute('points')
  for (const score of ['9', '10']) {
    await radar.click()
    await expect(radar.locator('.value').first()).toHaveText(score)
    await expect(area).not.toHaveAttribute('points', drawn!)
    // Remembers the newest shape, so that the change to 10 is compared with that of 9 and not with
    // the first.
    drawn = await area.getAttribute('points')
  }
})

test('a curve can be read aloud, and a tap tells its day', async ({ page }) => {
  const curves = page.getByRole('article').filter({ hasText: 'Curves' }).first().getByRole('img')
  await expect(curves).toHaveAccessibleName(/^12-01：散客\d+人，团队\d+人；12-02/)
  const canvas = curves.locator('canvas')
  await expect(canvas).toBeVisible()
  const { width, height } = (await canvas.boundingBox())!
  // Six pixels from the right edge, the tap must find 12-30.
  await canvas.click({ position: { x: width - 6, y: height / 2 } })
  await expect(page.getByText('12-30', { exact: true })).toBeVisible()
})
