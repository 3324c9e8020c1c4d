/*
 * Drives the map block with a mouse and reads the outcome from the text the page prints: centre,
 * zoom and what was tapped last. The steps build on each other, as each tap changes the text that
 * the next check relies on.
 */
import { expect, open, test } from '../app.ts'

test.use({ build: 'dist-blocks' })

test('the finger moves the map, the page moves it too, and taps are told apart', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Map')
  await expect(page.getByText('30.1480 118.1700, zoom 17')).toBeVisible()

  await page.getByText('Pin', { exact: true }).click()
  await expect(page.getByText('Tapped: label 1')).toBeVisible()
  await page.getByText('12', { exact: true }).click()
  await expect(page.getByText('Tapped: marker 1')).toBeVisible()

  await page.mouse.move(200, 500)
  await page.mouse.down()
  await page.mouse.move(100, 400, { steps: 5 })
  await page.mouse.up()
  // The old centre has to go, while the last tap stays the marker: a drag counts as movement and
  // not as a tap on the map.
  await expect(page.getByText('30.1480 118.1700')).toBeHidden()
  await expect(page.getByText('Tapped: marker 1')).toBeVisible()
  await page.mouse.click(40, 500)
  await expect(page.getByText('Tapped: map')).toBeVisible()

  // The map is still zooming in when it is asked to show the whole track.
  await page.mouse.dblclick(200, 300)
  await page.getByRole('button', { name: '定位' }).click()
  await expect(page.getByText('30.1484 118.1700, zoom 15')).toBeVisible()
})
