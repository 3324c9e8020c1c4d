/*
 * Follows one manager from the totals of published articles through sorting and searching the list
 * to the users who have and haven't read one article. Both the screen and the queries that reach
 * the back end are checked, and each step goes on from where the last one left the page.
 */
import { backend, expect, open, test } from '../app.ts'
import { swipeLeft } from '../swipe.ts'

const pubList = 'api/app/statistics/chapterApi/pubList'

test('an editor goes from the totals to those who have not read an article', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, '/pages/index/workList/stats/news/index/index')
  const shown = page.locator('.page.shown')
  await shown.getByRole('button', { name: /发布文章/ }).click()
  await expect(shown.getByRole('tab')).toHaveText(['图文 16', '公告 6', '视频 3'])
  await shown.getByRole('tab', { name: '公告' }).click()
  await expect(shown.getByRole('tabpanel', { name: '公告' }).getByRole('button').first()).toContainText('春节期间')
  await shown.getByRole('button', { name: '次数倒序' }).click()
  // The click only sets the request going, so the last query is polled until it carries the new
  // order.
  await expect
    .poll(() => backend.sent(pubList).at(-1))
    .toMatchObject({ chapterPubType: 'notice', sortName: 'viewNumber', sortDirection: 'DESC' })
  // The order chosen under one tab holds for the next: 图文 asks by viewNumber without another
  // click.
  await shown.getByRole('tab', { name: '图文' }).click()
  await expect.poll(() => backend.sent(pubList).at(-1)).toMatchObject({ chapterPubType: 'text', sortName: 'viewNumber' })

  await shown.getByRole('tab', { name: '视频' }).click()
  await shown.getByPlaceholder('搜索').fill('防滑巡查')
  await expect(shown.getByRole('tab')).toHaveCount(1)
  const departments = 'api/app/common/commonApi/userDeptList'
  // Set before the article is opened, as this failure is what brings up 刷新.
  backend.behave(departments, { status: 500 })
  await shown.getByRole('tabpanel', { name: '图文' }).getByRole('button').filter({ hasText: '防滑巡查要点' }).click()
  await expect(shown.getByRole('button', { name: '刷新' })).toBeVisible()
  backend.behave(departments, {})
  await shown.getByRole('button', { name: '刷新' }).click()
  await expect(shown).toContainText('累计查看')
  await swipeLeft(page, 500)
  await expect(shown.getByText('部门经理')).toBeVisible()
  const asked = backend.sent('api/app/statistics/chapterApi/viewUserList').map(({ type }) => type)
  // Each list is asked for once: swiping adds UNREAD and doesn't fetch READ again.
  expect(asked).toEqual(['READ', 'UNREAD'])
})
