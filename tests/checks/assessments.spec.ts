/*
 * Takes a monthly assessment from the employee's own scores, sent straight to the backend, to the
 * leader's scores, given in the browser, and on to the record that holds both. The second test
 * sends raw touches to make sure that scrolling over a slider doesn't move it.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const home = '/pages/mine/mineList/personalAbility/personalAbility'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name }).click()

test('staff score themselves, then their leader does, and both can be read afterwards', async ({ page, signIn }) => {
  await signIn('manager')
  const scores = Array.from({ length: 6 }, (_, index) => ({ itemId: String(index + 1), score: 8 }))
  await backend.ask('周立', 'api/app/assessment/workAssessmentLogApi/saveMyself', { userLogItemList: scores })

  await open(page, home)
  await press(page, /员工考核/)
  await press(page, '确定')
  await expect(page.getByText('请选择考核的用户')).toBeVisible()
  await press(page, /当前考核员工/)
  await shown(page).getByRole('checkbox', { name: /周立/ }).click()
  await press(page, '确定')
  for (const slider of await shown(page).getByRole('slider').all()) await slider.fill('10')
  // Leaves with the scores kept and comes back. The form can then be confirmed without choosing
  // the person or moving a slider again.
  await press(page, '返回')
  await press(page, /^保留/)
  await press(page, /员工考核/)
  // The answer to the save gets lost, and the user must still be told of success.
  backend.behave('api/app/assessment/workAssessmentLogApi/saveStaff', { lose: true })
  await press(page, '确定')
  await press(page, '确认')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-page', home.slice(1))
  await expect(shown(page).getByText('员工考核')).toBeHidden()

  await press(page, '考核记录')
  await shown(page).getByRole('tab', { name: '员工考核' }).click()
  const latest = shown(page).getByRole('tabpanel', { name: '员工考核' }).getByRole('article').first()
  // Scores of 8 throughout make 80 points, and of 10 make 100. The total of 94 fits a weight of 70
  // to 30: 100 × 0.7 + 80 × 0.3.
  await expect(latest).toContainText(/周立.*94分.*考核评分：100分.*自我评估：80分/)
  await latest.click()
  // The item is listed twice, once for each of the two scorings.
  await expect(shown(page).getByText('1.工作态度')).toHaveCount(2)

  const again = backend.ask('周立', 'api/app/assessment/workAssessmentLogApi/saveMyself', { userLogItemList: scores })
  await expect(again).rejects.toThrow('本月已经评估过')
})

test('a swipe that begins on a slider scrolls the page, and changes no score', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 360, height: 640 })
  await signIn('guard')
  await open(page, '/pages/mine/mineList/personalAbility/edit?type=MINE')
  const slider = shown(page).getByRole('slider').nth(3)
  const { x, y, width, height } = (await slider.boundingBox())!
  const session = await page.context().newCDPSession(page)
  const finger = (type: 'touchStart' | 'touchMove', up: number) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: [{ x: x + width * 0.8, y: y + height / 2 - up }] })
  await finger('touchStart', 0)
  for (let up = 10; up <= 150; up += 10) await finger('touchMove', up)
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
  // The slider moves up with the page, which shows that the touch did scroll. Only then does its
  // unchanged value mean anything.
  await expect.poll(async () => (await slider.boundingBox())!.y).toBeLessThan(y - 20)
  await expect(slider).toHaveValue('1')
})
