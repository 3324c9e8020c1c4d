/*
 * Drives the maps in a real browser with mouse, clock and a set position. The first two tests use
 * the developer page and read the coordinates, zoom and last tap that it prints; the other two
 * open pages of the app itself, one with a crowd of 600 answered by the test, one that follows the
 * user. What the map shows is judged by visible text and by where elements stand on the screen.
 */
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
  // A drag ends with the button going up over the map, yet it must not count as a tap, so the text
  // still names the marker.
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
  // Dragging the map to the right moves its middle west: the longitude falls just below 118.17
  // while the latitude stays about 30.148.
  const chosen = page.getByText(/^118\.16[5-9]\d*,30\.14[78]/)
  await expect(chosen).toBeVisible()

  // Whoever looks elsewhere isn't taken along.
  await context.setGeolocation(readingAt(30.1481, 118.1701))
  // The user's mark moves on the map, but the chosen place must stay as it was until the button
  // below is pressed.
  await expect(page.locator('.own-position')).toBeInViewport()
  await expect(chosen).toBeVisible()
  await page.getByRole('button', { name: '定位' }).click()
  await expect(page.getByText('118.1701,30.1481')).toBeVisible()
})

test('a crowd is dots until the user comes nearer, and then everybody can be tapped', async ({ page, signIn }) => {
  // 600 people, 60 m apart.
  const users = Array.from({ length: 600 }, (_, index) => ({
    latitude: 30.148 + 0.00054 * (Math.floor(index / 24) - 12),
    longitude: 118.17 + 0.00062 * ((index % 24) - 12),
    data: [{ userId: index === 300 ? '8' : `other${index}`, userName: `员工${index}`, status: 'ONLINE' }]
  }))
  // The route has to stand before the page opens, or its first request would go past the 600
  // people.
  await page.route('**/userPositionApi/getMapData?*', (route) => route.fulfill({ json: { code: 0, data: { users } } }))
  await signIn('manager')
  await open(page, '/pages/index/workList/spotPeople/index/index')
  const people = page.locator('.page.shown').getByRole('button', { name: /^员工\d+$/ })
  // Number 300 is in row 12 and column 12 (300 = 12 × 24 + 12), where both offsets are zero, so
  // this person stands exactly at 30.148, 118.17.
  const middle = people.filter({ hasText: '员工300' })
  const map = page.locator('.page.shown .leaflet-container')
  await expect(map.locator('canvas')).toBeVisible()
  // While people are dots they are drawn on the canvas and have no buttons of their own.
  await expect(people).toHaveCount(0)

  const { x = 0, y = 0, width = 0, height = 0 } = (await map.boundingBox()) ?? {}
  await page.mouse.click(x + width / 2, y + height / 2)
  await middle.click()
  await expect(page.getByText('基础档案')).toBeVisible()
  expect(await people.count()).toBeLessThan(300)
})

test('the map goes along with the user, however short their steps', async ({ page, context, signIn }) => {
  await page.setViewportSize({ width: 375, height: 667 })
  // The clock is replaced before the app loads, so that its timers can be run forward below
  // instead of being waited for.
  await page.clock.install()
  await signIn('guard')
  await open(page, '/pages/index/workList/signIn/signIn/signIn')
  await expect(page.getByRole('radio').first()).toBeVisible()
  const map = page.locator('.page.shown .leaflet-container')
  // Distance in pixels between the middle of the map and the middle of the user's mark.
  const awayFromMiddle = async () => {
    const [ground, user] = [await map.boundingBox(), await map.locator('.own-position').boundingBox()]
    const middle = ({ x, y, width, height }: NonNullable<typeof ground>) => [x + width / 2, y + height / 2] as const
    const [one, other] = [middle(ground!), middle(user!)]
    return Math.hypot(one[0] - other[0], one[1] - other[1])
  }
  // Runs in the browser, so it can use nothing from the test but its argument. The tolerance is
  // far below one step of 0.0000237, so the reading of the step before can't pass for the new one.
  const isRead = (latitude: number) => Math.abs(JSON.parse(sessionStorage.currentLocation as string).latitude - latitude) < 1e-6
  for (let step = 1; step < 10; step += 1) {
    const latitude = 30.148 - step * 0.0000237
    await context.setGeolocation(readingAt(latitude, 118.17 + 1.3 * (30.148 - latitude)))
    // The browser breaks off its watch then, and the app begins another one later.
    await page.clock.runFor(6000)
    await page.waitForFunction(isRead, latitude)
    await page.clock.runFor(1000)
    // Checked after each step: if steps were left out for being short, the distance would add up
    // from one to the next.
    await expect.poll(awayFromMiddle).toBeLessThan(4)
  }
})
