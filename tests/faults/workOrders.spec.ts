import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const card = (page: Page, text: string) => shown(page).getByRole('article').filter({ hasText: text })
const dispose = '/pages/index/workList/workOrder/dispose'

test('a technician carries out an order, and works on it again when it is turned down', async ({ page, signIn }) => {
  await signIn('technician')
  await open(page, `${dispose}/index/index`)
  await card(page, '更换门锁').getByRole('button', { name: '开始处理' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await card(page, '更换门锁').getByRole('button', { name: '完工交单' }).click()

  await press(page, '完成工单')
  await expect(page.getByText('请选择问题原因！')).toBeVisible()
  await press(page, '问题原因* 请选择')
  await page.getByRole('dialog').getByText('自然损耗').click()
  await press(page, '完成工单')
  await expect(page.getByText('请上传图片！')).toBeVisible()
  await addPhoto(page)
  await press(page, '完成工单')
  await expect(page.getByText('请选择审批人！')).toBeVisible()
  await shown(page).getByRole('checkbox', { name: '程建军' }).click()
  backend.behave('api/app/work/workOrderHandleApi/list', { delay: 4000 })
  await press(page, '完成工单')
  // What could be done with it before can't be done twice.
  await expect(card(page, '更换门锁').getByRole('button', { name: '完工交单' })).toBeDisabled()
  await expect(card(page, '更换门锁')).toContainText('待审批')
  expect(backend.sent('api/app/work/workOrderHandleApi/finish')).toMatchObject([{ workOrderId: '7', handleReason: '自然损耗' }])

  const page1 = { type: 'todo', pageNumber: '1', pageSize: '10' } as const
  const [task] = (await backend.ask('程建军', 'api/app/approval/workOrderApi/myTaskList', page1)).content
  const { instanceId } = await backend.ask('程建军', 'api/app/approval/workOrderApi/get', task!)
  const decision = {
    approver: [],
    copyUser: [],
    taskOperate: 'NO',
    comment: '锁芯仍然卡',
    instanceId,
    taskId: task!.taskId
  } as const
  await backend.ask('程建军', 'api/app/approval/workOrderApi/workOrderApproval', decision)

  await press(page, '处理记录')
  await card(page, '更换门锁').click()
  await expect(shown(page)).toContainText('已驳回')
  await press(page, '返回')
  await page.goBack()
  // It is to be done again.
  await expect(card(page, '更换门锁').getByRole('button', { name: '完工交单' })).toBeVisible()
})
