/*
 * Picks days in a month calendar, turns it by a swipe and by its button, and checks that picks
 * outlast the turning. A second calendar on the same page shows the limits of a range.
 */
import { expect, open, test } from '../app.ts'
import { swipeLeft } from '../swipe.ts'

test('a month shows its days, and what is picked stays while it is turned', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Calendar')
  const calendar = page.locator('.month-calendar').first()
  const day = (date: string) => calendar.getByRole('button', { name: date })
  // Names of days begin with a year, which leaves out buttons such as 上个月.
  const days = calendar.getByRole('button', { name: /^\d{4}-/ })

  await expect(calendar).toContainText('2028年2月')
  // 2028 is a leap year, so February has 29 days.
  await expect(days).toHaveCount(29)
  await expect(day('2028-02-01')).toContainText('班')
  await day('2028-02-29').click()
  const sunday = await day('2028-02-06').boundingBox()
  // 6 February 2028 is a Sunday, so it must stand right below the heading 日.
  expect(await calendar.getByText('日', { exact: true }).boundingBox()).toMatchObject({ x: sunday?.x })

  const { y } = (await day('2028-02-29').boundingBox())!
  await swipeLeft(page, y)
  await expect(calendar).toContainText('2028年3月')
  await day('2028-03-31').click()
  await expect(page.getByText('2028-02-29 2028-03-31')).toBeVisible()
  await calendar.getByRole('button', { name: '上个月' }).click()
  // March 31 is still picked but belongs to another month, so only the 29th is marked here.
  await expect(days.and(page.locator('[aria-pressed=true]'))).toHaveText(['29'])
  // A second click on a picked day takes it back.
  await day('2028-02-29').click()
  await expect(page.getByText('2028-02-29 2028-03-31')).toBeHidden()
})

test('days out of range cannot be picked', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Calendar')
  // Counts from 0 and without a filter by name, so any button ahead of the days shifts these
  // indexes. The pairs 3, 4 and 19, 20 lie on either side of the two limits.
  const days = page.locator('.month-calendar').nth(1).getByRole('button')
  await expect(days.nth(3)).toBeDisabled()
  await expect(days.nth(4)).toBeEnabled()
  await expect(days.nth(19)).toBeEnabled()
  await expect(days.nth(20)).toBeDisabled()
})
