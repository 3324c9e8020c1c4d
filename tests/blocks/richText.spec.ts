/*
 * Opens the rich text blocks as a signed-in guard and judges the HTML by what the browser makes of
 * it: computed styles, the links that remain and measured boxes.
 */
import { expect, open, test } from '../app.ts'

test('HTML from outside is shown, but neither acts nor leaves its place', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=RichText')
  await expect(page.getByText('考勤范围', { exact: true })).toHaveCSS('color', 'rgb(255, 0, 0)')
  await expect(page.getByText('内点击打卡')).toHaveCSS('position', 'static')
  await expect(page.getByRole('link')).toHaveText(['更多帮助'])
  // The pattern fits opener as well as noopener, so rel may hold neither.
  await expect(page.getByRole('link')).not.toHaveAttribute('rel', /opener/)
  // This text is still shown but is no link, as the list above has a single entry. The title
  // afterwards tells that the click led nowhere.
  await page.getByText('坏链接').click()
  await expect(page).toHaveTitle('Halvren')
})

test('headings can be read on their ground, and a table scrolls before it breaks a phone number', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=RichText')
  const heading = (name: string) => page.getByRole('heading', { name })
  await expect(heading('值班电话')).toHaveCSS('color', 'rgb(255, 255, 255)')
  await expect(heading('值班电话')).toHaveCSS('background-color', 'rgb(11, 138, 120)')
  await expect(heading('应急电话')).not.toHaveCSS('color', 'rgb(255, 255, 255)')
  await expect(heading('应急电话')).toHaveCSS('background-image', 'none')
  const heightOf = async (name: string) => (await page.getByRole('cell', { name }).boundingBox())!.height
  expect(await heightOf('0559-556 1234')).toBe(await heightOf('早班'))
  // The content must be wider than the table's box while the box ends within the window, so the
  // table scrolls and not the page.
  const { scrolls, fits } = await page.getByRole('table').evaluate((table) => ({
    scrolls: table.scrollWidth > table.clientWidth,
    fits: table.getBoundingClientRect().right <= innerWidth
  }))
  expect([scrolls, fits]).toEqual([true, true])
})
