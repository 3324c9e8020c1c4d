/*
 * Sends raw touch events through a devtools session, since how long the finger rests decides
 * between dragging and scrolling. The drags run on one list in turn, so the later expectations
 * build on the order that the earlier ones left.
 */
import { expect, open, test } from '../app'

test('a finger that rests on an item drags it, one that moves at once scrolls, and neither taps', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Sorting')
  const items = page.getByRole('listitem')
  await expect(items).toHaveCount(60)
  const devtools = await page.context().newCDPSession(page)
  // The end of a touch is sent without points, hence the rest parameter, which is then an empty
  // list.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints })

  async function drag(from: string, to: string, rest: number) {
    // Both places are measured before the finger goes down, as items move during a drag.
    const [start, end] = await Promise.all(
      [from, to].map(async (name) => {
        const { x, y } = (await page.getByRole('button', { name, exact: true }).boundingBox())!
        return { x: x + 30, y: y + 20 }
      })
    )
    await touch('touchStart', start!)
    await page.waitForTimeout(rest)
    for (let step = 1; step <= 5; step += 1) {
      const along = (axis: 'x' | 'y') => start![axis] + ((end![axis] - start![axis]) * step) / 5
      await touch('touchMove', { x: along('x'), y: along('y') })
      await page.waitForTimeout(50)
    }
    await touch('touchEnd')
  }

  await drag('11', '2', 500)
  await expect(items.nth(1)).toHaveText('11')
  await expect(items.nth(2)).toHaveText('2')
  await drag('5', '1', 500)
  // Without a rest the upward movement scrolls the area.
  await drag('30', '6', 0)
  await expect.poll(() => page.locator('.scroll-area').evaluate((area) => area.scrollTop)).toBeGreaterThan(100)
  await expect(items).toHaveCount(60)
  // 1 is still first, though 5 was dropped on it.
  await expect(items.first()).toHaveText('1')
  await expect(items.nth(30)).toHaveText('31')
})
