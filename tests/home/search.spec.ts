/*
 * Types into the search page or opens it with a search in its address, then looks at the results,
 * the history and the error state. Timing matters in the first test, where an old answer arrives
 * after a newer one. The second fills the history through real searches and then changes the user,
 * and the third lets the question for the kinds of results fail.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const top = 'api/search/searchTop'
const shown = (page: Page) => page.locator('.page.shown')
const field = (page: Page) => shown(page).getByRole('textbox')

test('finds people, functions and articles, newest question first, and leads to them', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/work/searchPage')
  backend.behave(top, { delay: 1200 })
  await field(page).fill('李')
  // Right after typing nothing has been asked. The 700 ms that follow let the question go out, and
  // its answer takes another 1,200 ms, so it is still on its way when the next text is typed.
  await expect.poll(() => backend.sent(top).length, { intervals: [50] }).toBe(0)
  await page.waitForTimeout(700)
  backend.behave(top, {})
  await field(page).fill('巡')
  await expect(shown(page).getByRole('button', { name: '安保巡检' })).toBeVisible()
  // Long enough for the late answer to the first text to arrive; it must not replace the newer
  // results.
  await page.waitForTimeout(1200)
  await expect(shown(page).getByRole('button', { name: '安保巡检' })).toBeVisible()

  await shown(page).getByRole('button', { name: '安保巡检' }).click()
  await expect(shown(page)).toHaveAttribute('data-page', /scenics\/index/)
  await page.goBack()
  await field(page).fill('周立')
  await shown(page)
    .getByRole('button', { name: /云岭风景区 -班组长/ })
    .click()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/addressList/userInfo/userInfo')
  await page.goBack()

  await shown(page).getByRole('tab', { name: '联系人' }).click()
  await field(page).fill('安保员')
  const people = shown(page)
    .getByRole('tabpanel', { name: '联系人' })
    .getByRole('button', { name: /安保员/ })
  await expect(people).toHaveCount(12)
})

test('keeps what each user has searched for, eight at most', async ({ page, signIn }) => {
  await signIn('guard')
  for (const text of ['一', '二', '三', '四', '五', '六', '七', '八', '九', '二']) {
    await open(page, `/pages/work/searchPage?search=${text}`)
    await expect.poll(() => backend.sent(top).at(-1)).toEqual({ search: text })
    // The search should be finished before the page is left, or the next round would begin in the
    // middle of it.
    await expect(shown(page).locator('[aria-busy=true]')).toHaveCount(0)
    await page.goBack()
  }
  const history = async () => {
    await open(page, '/pages/work/searchPage')
    await expect(shown(page).getByRole('button', { name: '联系人' })).toBeVisible()
    // Reading the texts doesn't wait for anything, so the line before makes sure that the page is
    // drawn.
    return shown(page).locator('.chips').last().getByRole('button').allTextContents()
  }
  // '九' is the ninth text and pushes out '一'. Repeating '二' adds no second entry and pushes out
  // nothing.
  expect(await history()).toEqual(['二', '三', '四', '五', '六', '七', '八', '九'])
  await open(page, '/pages/mine/mineList/setting/setting')
  await shown(page).getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByPlaceholder('请输入密码')).toBeVisible()
  await signIn('manager')
  await open(page, '/pages/work/searchPage')
  // Shows that the page is ready; otherwise a history that is merely late would pass as hidden.
  await expect(shown(page).getByRole('button', { name: '联系人' })).toBeVisible()
  await expect(shown(page).getByText('搜索历史')).toBeHidden()
})

test('says that nothing was found only when it knows', async ({ page, signIn }) => {
  const kinds = 'api/search/searchType'
  await signIn('guard')
  backend.behave(kinds, { refuse: '系统繁忙' })
  await open(page, '/pages/work/searchPage?search=周立')
  // A refused question must appear as a failure, not as an empty result.
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  backend.behave(kinds, {})
  await shown(page).getByRole('button', { name: '刷新' }).click()
  await expect(shown(page).getByRole('button', { name: /云岭风景区 -班组长/ })).toBeVisible()
})
