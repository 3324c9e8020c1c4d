import { expect, open, test } from '../app.ts'
import { readingAt } from '../place.ts'

test('the finger moves the map, the page moves it too, and taps are told apart', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Map')
  await expect(page.getByText('118.17,30.148, zoom 17')).toBeVisible()

  await page.getByText('Pin', { exact: true }).click()
  await expect(page.getByText('Tapped: label 1')).toBeVisible()
  await page.getByText('12', { exact: true }).click()
  await expect(page.getByText('Tapped: marker 1')).toBeVisible()

  await page.mouse.move(200, 500)
  await page.mouse.down()
  await page.mouse.move(100, 400, { steps: 5 })
  await page.mouse.up()
  await expect(page.getByText('118.17,30.148')).toBeHidden()
  await expect(page.getByText('Tapped: marker 1')).toBeVisible()
  await page.mouse.click(40, 500)
  await expect(page.getByText('Tapped: map')).toBeVisible()

  // The map is still zooming in when it is asked to show the whole track.
  await page.mouse.dblclick(200, 300)
  await page.getByRole('button', { name: 'Whole track' }).click()
  await expect(page.getByText('m, zoom 15')).toBeVisible()
})

test('a place is chosen with the pin, from where the user is', async ({ page, context, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=BottomSheet')
  await expect(page.getByText('118.17,30.148')).toBeVisible()

  await page.mouse.move(100, 300)
  await page.mouse.down()
  await page.mouse.move(200, 300, { steps: 5 })
  await page.mouse.up()
  const chosen = page.getByText(/^118\.16[5-9]\d*,30\.14[78]/)
  await expect(chosen).toBeVisible()

  // Whoever looks elsewhere isn't taken along.
  await context.setGeolocation(readingAt(30.1481, 118.1701))
  await expect(page.locator('.own-position')).toBeInViewport()
  await expect(chosen).toBeVisible()
  await page.getByRole('button', { name: '定位' }).click()
  await expect(page.getByText('118.1701,30.1481')).toBeVisible()
})
