/*
 * Follows a work report from its author to its reader. The guard meets the checks of the form one
 * after the other, then a refusal and a lost answer, before the report is in. The manager then
 * finds it in a second page, among the reports received.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name }).click()

test('a report reaches those it was written for, with its author', async ({ page, context, signIn }) => {
  const save = 'api/app/work/workReportApi/save'
  await signIn('guard')
  await open(page, '/pages/index/workList/report/index')
  await press(page, '提交')
  await expect(page.getByText('请输入工作内容！')).toBeVisible()
  await shown(page).getByLabel('工作内容').fill('北门秩序正常')
  await press(page, '提交')
  await expect(page.getByText('请选择汇报人！')).toBeVisible()
  await press(page, '选择')
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await press(page, '确定')
  // After a refusal the form keeps what was entered, so the next press sends the same report
  // again.
  backend.behave(save, { refuse: '系统繁忙' })
  await press(page, '提交')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(save, { lose: true })
  await press(page, '提交')
  await expect(page.getByText('提交成功')).toBeVisible()
  // Two presses with a complete form leave one report: the refused one is not among those
  // recorded.
  expect(backend.sent(save)).toEqual([{ content: '北门秩序正常', image: '', userIds: [personNamed('李清').id] }])

  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, '/pages/index/workList/report/record')
  await shown(manager).getByRole('tab', { name: '我收到的' }).click()
  await shown(manager).getByRole('article').filter({ hasText: '北门秩序正常' }).click()
  await expect(shown(manager).getByRole('heading', { name: '王敏' })).toBeVisible()
  await expect(shown(manager)).toContainText('暂无附件')
})
