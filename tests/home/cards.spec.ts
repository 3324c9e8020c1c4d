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
  await page.getByRole('button', { name: '移除待办' }).click()
  await page.getByRole('button', { name: '移除考勤打卡' }).click()
  await page.getByRole('button', { name: '添加待办' }).click()
  await page.getByRole('button', { name: '保存' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  expect(backend.sent(save)).toEqual([{ cardTypes: ['MEETING', 'TODO'] }])
  await expect(page.locator('.page.shown').getByRole('heading')).toHaveText(['待办事项', '会议安排'])
})

test('cards that could not be loaded can be neither edited nor saved', async ({ page, signIn }) => {
  await signIn('guard')
  backend.behave('api/app/user/WorkbenchCardApi/getWorkbenchCardByIsShow', { refuse: '系统繁忙' })
  await open(page, '/pages/work/editIndexCard')
  await expect(page.getByText('加载失败')).toBeVisible()
  await expect(page.getByRole('button', { name: '保存' })).toBeDisabled()
})
