/*
 * Filters a list of records through the panels of its filter bar and checks the cards that remain
 * and the labels the bar takes on. A choice of several values waits for 确定, while a single one
 * works at once. The helpers press a button by its exact name, gather the different tags on the
 * cards, and pick a day in a sheet that opens above the panel.
 */
import type { Page } from '@playwright/test'
import { expect, open, test } from '../app'

test.beforeEach(async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=FilteredList')
  // The first ten cards must be there before a test starts, or it would read the tags of an empty
  // list.
  await expect(page.getByRole('article')).toHaveCount(10)
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const tags = async (page: Page) => new Set(await page.locator('article .tag').allTextContents())

async function pickDay(page: Page, field: string, day: string) {
  await press(page, field)
  // The panel is a dialog itself, so the sheet with the days is the last one. When it has closed,
  // exactly one is left.
  const sheet = page.getByRole('dialog').last()
  await sheet.getByText(day, { exact: true }).click()
  await sheet.getByRole('button', { name: '确定' }).click()
  await expect(page.getByRole('dialog')).toHaveCount(1)
}

test('several values are confirmed together, a single one at once', async ({ page }) => {
  await press(page, '类型')
  await press(page, '年假')
  await press(page, '病假')
  // Two values are ticked but not confirmed, so the cards are still unfiltered.
  expect(await tags(page)).toEqual(new Set(['年假', '事假', '病假']))
  await press(page, '确定')
  await expect(page.getByRole('button', { name: '年假、病假' })).toBeVisible()
  // Polled, because the filtered rows take a moment to arrive.
  await expect.poll(() => tags(page)).toEqual(new Set(['年假', '病假']))

  await press(page, '状态')
  await press(page, '进行中')
  await expect(page.getByRole('button', { name: '确定' })).toBeHidden()
  await expect(page.getByRole('article').first()).toContainText('王敏')
  await press(page, '进行中')
  // With the panel open two buttons bear this name, the label in the bar and the value. The last
  // is the value; pressed again it is given up, and the label goes back to 状态.
  await page.getByRole('button', { name: '进行中' }).last().click()
  await expect(page.getByRole('button', { name: '状态' })).toBeVisible()
})

test('a quick finger that chooses a value doesn’t open the record beneath', async ({ page }) => {
  await press(page, '状态')
  const { x, y } = (await page.getByRole('button', { name: '已完成' }).boundingBox())!
  // Closes the panel that was opened to measure the button, so that the cards can be prepared
  // before the real try.
  await press(page, '状态')
  await page.evaluate(() => {
    // A click that gets through to a card leaves its mark in the title.
    const opened = () => (document.title = 'opened')
    document.querySelectorAll('article').forEach((card) => card.addEventListener('click', opened))
  })
  await press(page, '状态')
  await page.touchscreen.tap(x + 20, y + 200)
  // The same point again, where a card may lie once the first tap has closed the panel.
  await page.touchscreen.tap(x + 20, y + 200)
  await expect(page.getByRole('dialog')).toHaveCount(0)
  expect(await page.title()).not.toBe('opened')
})

test('what is chosen begins with its first row, however far down the user was', async ({ page }) => {
  await page.getByRole('article').last().scrollIntoViewIfNeeded()
  // Reaching the last card loads ten more, which puts the user well down the list.
  await expect(page.getByRole('article')).toHaveCount(20)
  await press(page, '状态')
  await press(page, '已完成')
  await press(page, '确定')
  const first = page.getByRole('article').first()
  await expect(first).toContainText('赵建国')
  // The whole card must be in view, so the list has to go back to its top and not only change its
  // rows.
  await expect(first).toBeInViewport({ ratio: 1 })
})

test('finer values appear under the one they belong to', async ({ page }) => {
  await press(page, '状态')
  await press(page, '已完成')
  // This value is not offered until 已完成 is chosen. The label then names both.
  await press(page, '仅事假')
  await press(page, '确定')
  await expect.poll(() => tags(page)).toEqual(new Set(['事假']))
  await expect(page.getByRole('button', { name: '已完成、仅事假' })).toBeVisible()
})

test('a period of one’s own needs both its days, the last after the first', async ({ page }) => {
  // The wheels stand at today, from where the days to pick are in sight.
  await page.clock.setFixedTime(new Date('2027-01-04T09:00:00+08:00'))
  await press(page, '时间周期')
  await pickDay(page, '开始时间', '03日')
  await press(page, '确定')
  await expect(page.getByText('请选择结束时间')).toBeVisible()
  // From the 3rd to the 2nd runs backwards, so the next 确定 is refused and the panel stays open.
  await pickDay(page, '结束时间', '02日')
  await press(page, '确定')
  await expect(page.getByText('开始时间不得大于结束时间！')).toBeVisible()
  // pickDay finds a field by its label, so both must be empty before they can be picked again.
  await press(page, '重置')
  await expect(page.getByRole('button', { name: '结束时间' })).toBeVisible()
  await pickDay(page, '开始时间', '02日')
  await pickDay(page, '结束时间', '03日')
  await press(page, '确定')
  await expect(page.getByRole('button', { name: '2027/01/02-2027/01/03' })).toBeVisible()
})
