/*
 * Tests the map of posts and staff: its filters, its search, and the card that opens from a
 * marker. The first test runs against the test backend and follows one colleague from the search
 * to the call and the day's track. The second replaces the map's answer with posts and staff at
 * one and the same place, to step through them in turn.
 */
import { backend, expect, open, test } from '../app.ts'

const mapData = 'api/app/work/userPositionApi/getMapData'

test('the staff map shows the first department at once, finds a colleague, and leads to their day', async ({
  page,
  signIn
}) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, '/pages/index/workList/spotPeople/index/index')
  await expect(shown.locator('.marker').first()).toBeVisible()
  expect(backend.sent(mapData)).toEqual([{ deptId: '102', scenicSpotId: '' }])
  // Each pair names the label that the button shows now and the choice to make next, so the second
  // pair undoes the first.
  for (const [chosen, next] of [
    ['全部', '云岭景区'],
    ['云岭景区', '全部']
  ] as const) {
    await shown.getByRole('button', { name: chosen }).click()
    await page.getByRole('radio', { name: next }).click()
  }
  // One request from the opening and one for each change: going back to the first choice asks
  // again.
  await expect.poll(() => backend.sent(mapData).map(({ scenicSpotId }) => scenicSpotId)).toEqual(['', '3', ''])
  await shown.getByRole('button', { name: '人员', exact: true }).click()
  await shown.getByRole('button', { name: '岗位', exact: true }).click()
  // With neither staff nor posts switched on, no marker may remain.
  await expect(shown.locator('.marker')).toHaveCount(0)

  const search = shown.getByPlaceholder('请输入关键字搜索')
  await search.fill('没有这个人')
  await expect(page.getByText('未找到相关信息')).toBeVisible()
  await search.fill('毛军')
  await shown.locator('.marker .face').click()
  await shown.getByRole('button', { name: '语音通话' }).click()
  await expect(page.getByText('是否拨打电话：13800000045')).toBeVisible()
  await shown.getByRole('button', { name: '取消' }).click()
  await shown.getByRole('button', { name: '轨迹查看' }).click()
  await expect(shown.getByRole('heading', { name: '毛军轨迹查看' })).toBeVisible()
  await shown.getByRole('button', { name: '返回' }).click()
  await expect(shown.getByText('基础档案')).toHaveCount(0)
})

test('where posts and staff share a place, one leads to the next, and only staff are counted', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const place = { latitude: 30.148, longitude: 118.17 }
  const data = ['8', '45'].map((userId) => ({ userId, userName: userId, status: 'ONLINE' }))
  const answer = {
    posts: [
      { id: '1', ...place },
      { id: '2', ...place }
    ],
    users: [{ ...place, count: 2, data }]
  }
  // Answers in place of the test backend; the star at the end lets the query vary.
  await page.route(`**/${mapData}*`, (route) => route.fulfill({ json: { code: 0, data: answer } }))
  await signIn('manager')
  await open(page, '/pages/index/workList/spotPeople/index/index')
  // Markers at one place cover each other, and a real click would fail on the covered one. The
  // event is sent straight to it.
  await shown.locator('.marker').first().dispatchEvent('click')
  const next = shown.getByRole('button', { name: '下一个' })
  await expect(shown.getByRole('heading', { name: '岗位信息' })).toBeVisible()
  // The order is post 1, post 2, first and second of the staff. The counter says 2, not 4, because
  // posts are left out.
  await next.click()
  await expect(shown.getByText('位员工')).toHaveCount(0)
  await next.click()
  await expect(shown.getByText('共选择2位员工，当前第1位')).toBeVisible()
  await next.click()
  await expect(next).toBeDisabled()
})
