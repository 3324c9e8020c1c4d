/*
 * Clicks the radar chart and compares the outline of its area before and after. The score text has
 * to change first, and each new outline becomes the one that the next round must differ from.
 */
import { expect, open, test } from '../app'

test.beforeEach(async ({ page }) => {
  await page.goto('/')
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
    drawn = await area.getAttribute('points')
  }
})
