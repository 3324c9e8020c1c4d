/*
 * Follows the cards of the workbench from showing to editing and saving, and looks at what happens
 * when their data is missing or refused. The first test uses the back end as it is and reads the
 * saved question with backend.sent. The others bend the answers, by page.route or backend.behave,
 * before the page that needs them is opened.
 */
import { backend, expect, open, test } from '../app.ts'

const save = 'api/app/user/WorkbenchCardApi/saveWorkbenchCard'

test('shows the cards that the user has chosen', async ({ page, signIn }) => {
  await signIn('manager')
  await page.getByRole('button', { name: '工作台' }).click()
  await expect(page.getByRole('heading')).toHaveText(['待办事项', '会议安排', '考勤打卡'])
  await page.getByRole('button', { name: '索道年检准备会' }).click()
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /meeting\/details\/details$/)
  await page.goBack()
  await page.getByRole('heading', { name: '会议安排' }).click()
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /meeting\/index\/index$/)
  await page.goBack()

  await page.getByRole('button', { name: '编辑卡片' }).click()
  // A double tap doesn't take the card away that has moved up.
  await page.getByRole('button', { name: '移除待办' }).dblclick()
  // A press held for 400 ms no longer counts as part of a double tap, so these clicks do take
  // effect.
  const atLeisure = { delay: 400 }
  await page.getByRole('button', { name: '移除考勤打卡' }).click(atLeisure)
  await page.getByRole('button', { name: '添加待办' }).click(atLeisure)
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  // Only the to-do card went by the double tap. Attendance was then removed and the to-do card
  // added at the end, hence this order.
  expect(backend.sent(save)).toEqual([{ cardTypes: ['MEETING', 'TODO'] }])
  // The workbench keeps its own order: the to-do card stands first although it was saved last.
  await expect(page.locator('.page.shown').getByRole('heading')).toHaveText(['待办事项', '会议安排'])
})

test('a list that the back end leaves out counts as an empty one', async ({ page, signIn }) => {
  const answer = (path: string, data: unknown) =>
    page.route(new RegExp(path), (route) => route.fulfill({ json: { code: 0, data } }))
  // These four answers cover a missing object content, a missing list and a list that is null.
  // They are set before signing in, because the home page asks for them as it opens.
  await answer('getNotification', {})
  await answer('getToDoMatter', { total: 0 })
  await answer('getLatelyMeeting', { total: 0, children: null })
  await answer('todayClockInLog', { children: null })
  await signIn('guard')
  await expect(page.getByText('暂无内容')).toHaveCount(4)
  await page.getByRole('button', { name: '工作台' }).click()
  for (const text of ['暂无待办事项', '暂无日程安排', '暂无打卡记录']) await expect(page.getByText(text)).toBeVisible()
})

test('cards that could not be loaded can be neither edited nor saved', async ({ page, signIn }) => {
  await signIn('guard')
  backend.behave('api/app/user/WorkbenchCardApi/getWorkbenchCardByIsShow', { refuse: '系统繁忙' })
  await open(page, '/pages/work/editIndexCard')
  await expect(page.getByText('加载失败')).toBeVisible()
  // Saving here could replace the user's choice with a list that was never read.
  await expect(page.getByRole('button', { name: '保存' })).toBeDisabled()
})
