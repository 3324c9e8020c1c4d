/*
 * Presses buttons and cards on the pages of building blocks and reads from the group 'Pressed'
 * which of them were carried out, and in what order. Two more tests look at a row that sticks
 * while its page scrolls, and at the day headings of a list that loads in pages.
 */
import { expect, open, test } from '../app.ts'

test('a page deals with one of its actions at a time', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Buttons')
  const pressed = page.getByRole('group', { name: 'Pressed' })
  const bar = page.locator('.action-bar')
  // The second click of the pair and the one on the other button both come while the first action
  // is running, so neither may leave a trace.
  await bar.getByRole('button', { name: '完工交单' }).dblclick()
  await bar.getByRole('button', { name: '审核驳回' }).click()
  await expect(pressed).toHaveText('Pressed完工交单')
  // When no button is busy any longer, the other action is accepted.
  await expect(bar.locator('[aria-busy=true]')).toHaveCount(0)
  await bar.getByRole('button', { name: '审核驳回' }).click()
  await expect(pressed).toHaveText('Pressed完工交单、审核驳回')
})

test('a button on a card is pressed alone', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Buttons')
  const card = page.getByRole('article')
  // The shade of a pressed card is its ::after, with opacity 0 at rest and 1 while pressed.
  const shade = () => card.evaluate((element) => getComputedStyle(element, '::after').opacity)
  await card.getByRole('button', { name: '申报配件' }).hover()
  // The button is held down while the shade is read, as the pressed state ends with the release.
  await page.mouse.down()
  expect(await shade()).toBe('0')
  await page.mouse.up()
  await card.getByRole('heading').hover()
  await page.mouse.down()
  expect(await shade()).toBe('1')
  await page.mouse.up()
  // Both presses became clicks. Had the first one also reached the card, 'Card' would stand here
  // twice.
  await expect(page.getByRole('group', { name: 'Pressed' })).toHaveText('Pressed申报配件、Card')
})

test('a card opens by the keyboard, too', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Buttons')
  await page.getByRole('button', { name: '北门3号闸机读卡失灵' }).press('Enter')
  await expect(page.getByRole('group', { name: 'Pressed' })).toHaveText('PressedCard')
})

test('what is to stay in sight sticks to the top of a page', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Choices')
  await page.getByText('DotRow 24').scrollIntoViewIfNeeded()
  const top = await page.locator('.scroll-area').evaluate((area) => area.getBoundingClientRect().top)
  // Row 24 has been scrolled to, yet the sticky part must stand exactly where the scroll area
  // begins.
  await expect.poll(async () => (await page.locator('.sticky-top').boundingBox())?.y).toBe(top)
})

test('a day that goes on on the next page of a list stays one', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Days')
  await expect(page.getByText('Record 20')).toBeVisible()
  // A day that is split between two pages must not repeat its heading, so each date is expected
  // once.
  await expect(page.getByRole('heading', { level: 2 })).toHaveText(['2027-01-30', '2027-01-29', '2027-01-28'])
})
