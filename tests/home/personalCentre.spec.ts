/*
 * Visits the pages behind the personal centre: its rows for outside staff, the step counter, the
 * update page and feedback. The tests set up the phone's side first, such as position, stored
 * steps or a failing request, then open the page and compare what it shows with what backend.sent
 * has received.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { readingAt } from '../place.ts'

const trail = 'api/app/work/clockInApi/saveClockInTrailLog'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

test('staff of other companies see only what is meant for them, also without counters', async ({ page, signIn }) => {
  // Without its counters the page still has to list the rows, so the failure is set before signing
  // in.
  backend.behave('api/app/functions/functionsApi/getWorkbenchMessageTotal', { status: 500 })
  await signIn('external')
  await press(page, '个人中心')
  const rows = shown(page).locator('.rows').getByRole('button')
  await expect(rows).toHaveText(['每日步数', '问题反馈', '设置', '系统版本'])
  await expect(shown(page).getByText('收藏')).toBeHidden()
})

test('today’s steps follow the phone, and only while they are looked at', async ({ page, context, signIn }) => {
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation(readingAt(30.148, 118.17))
  await signIn('guard')
  await page.evaluate(() => sessionStorage.setItem('steps', '2320'))
  await open(page, '/pages/mine/mineList/step/step')
  // The page doesn't show the phone's count as it is: 2,320 become 2,000. At 0.75 metres a step
  // that makes 1.50 kilometres, while the trail log gets the full 2,320.
  await expect(shown(page).getByText('2,000', { exact: true })).toBeVisible()
  await expect(shown(page).getByText('今日步行里程约等于1.50公里')).toBeVisible()
  expect(backend.sent(trail)[0]).toMatchObject({ workSteps: 2320, latitude: 30.148 })
  await page.goBack()
  // A report already under way may still arrive in this half second. The longer wait after it has
  // to outlast the interval between reports, or the test would prove nothing.
  await page.waitForTimeout(500)
  const sent = backend.sent(trail).length
  await page.waitForTimeout(3500)
  expect(backend.sent(trail)).toHaveLength(sent)
})

test('a newer version is offered, but no package from elsewhere', async ({ page, signIn }) => {
  await signIn('guard')
  // Only the first request fails, so the retry gets the real file. The route is set after signing
  // in, so that nothing earlier uses up the failure.
  await page.route('**/version.json', (route) => route.abort(), { times: 1 })
  await open(page, '/pages/mine/mineList/systemVersion/systemVersion')
  await shown(page).getByRole('button', { name: '加载失败，点击重试' }).click()
  await shown(page)
    .getByRole('button', { name: /点击更新/ })
    .click()
  await expect(shown(page).getByText('常用功能可以拖动排序')).toBeVisible()
  await press(page, '升级')
  await expect(page.getByText('升级失败，请稍后再试')).toBeVisible()
})

test('feedback takes as much as it promises, and stays when it can’t be sent', async ({ page, signIn }) => {
  const save = 'api/app/user/myCenterApi/save'
  await signIn('guard')
  await open(page, '/pages/mine/mineList/feedback/feedback')
  await press(page, '新增反馈')
  // Exactly 50 and 1,000 characters, the most that the hints allow, must be accepted whole.
  await shown(page).getByPlaceholder('请输入标题，不可超过50字').fill('字'.repeat(50))
  await shown(page).getByPlaceholder('请输入内容，不可超过1000字').fill('句'.repeat(1000))
  backend.behave(save, { disconnect: true })
  await press(page, '提交')
  await expect(page.getByText('网络不给力')).toBeVisible()
  await page.goBack()
  // Leaving asks what to do with the text. Once kept, it is there again on the next visit, so it
  // is submitted below without being typed anew.
  await press(page, '保留')
  backend.behave(save, {})
  await press(page, '新增反馈')
  await press(page, '提交')
  await expect(page.getByText('提交成功')).toBeVisible()
  // One entry: the attempt without a connection isn't among the questions received.
  expect(backend.sent(save)).toEqual([{ typeId: '1', title: '字'.repeat(50), content: '句'.repeat(1000), image: '' }])
  await expect(shown(page).getByRole('article')).toHaveCount(2)
  await shown(page).getByRole('button', { name: '删除' }).first().click()
  await press(page, '确认')
  await expect(shown(page).getByRole('article')).toHaveCount(1)
})
