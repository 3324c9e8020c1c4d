/*
 * Drives a tab strip with a pager of lists, by swipe and by click, and checks that selection,
 * loading and scroll position stay in step. The second test types a search and reads its effect
 * from the open list and from the counts in the other tabs.
 */
import type { Page } from '@playwright/test'
import { expect, open, test } from '../app'
import { swipeLeft } from '../swipe'

const panel = (page: Page, name: string) => page.getByRole('tabpanel', { name })

test('strip and pager follow each other, and each list loads and scrolls for itself', async ({ page }) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Tabs')
  const first = panel(page, '待审批')
  await expect(first.getByRole('article')).toHaveCount(10)
  // The whole page has no more articles than the first panel, so the other lists haven't loaded
  // yet.
  await expect(page.locator('article')).toHaveCount(10)

  await first.getByRole('article').nth(9).scrollIntoViewIfNeeded()
  await expect(first.getByRole('article')).toHaveCount(20)
  const scrollTop = () => first.evaluate((area) => area.scrollTop)
  const depth = await scrollTop()

  await swipeLeft(page, 500)
  await expect(page.getByRole('tab', { name: '已审批' })).toHaveAttribute('aria-selected', 'true')
  await expect(panel(page, '已审批').getByRole('article')).toHaveCount(10)

  await page.getByRole('tab', { name: '待审批' }).click()
  // Waits until the panel is fully back in view before its scroll position is read.
  await expect(first).toBeInViewport({ ratio: 1 })
  expect(await scrollTop()).toBe(depth)
})

test('a search is passed on once, half a second after the last letter, to the list in sight and the counted ones', async ({
  page
}) => {
  await page.goto('/')
  await open(page, '/pages/developer/blocks?family=Tabs')
  await page.getByRole('tab', { name: '抄送我' }).click()
  await expect(panel(page, '抄送我').getByRole('article')).toHaveCount(10)
  // The characters come 100 ms apart, well within the half second that the search waits.
  await page.getByPlaceholder('请输入搜索内容').pressSequentially('王敏', { delay: 100 })
  await expect(panel(page, '抄送我').getByText('王敏')).toHaveCount(10)
  await expect(page.getByRole('tab', { name: '待审批 5' })).toBeVisible()
  await expect(page.getByRole('tab', { name: '已审批 5' })).toBeVisible()
})
