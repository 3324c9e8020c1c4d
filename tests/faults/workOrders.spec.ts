/*
 * Drives work orders through the browser while the same mock back end is asked directly in the
 * name of other people. The first test takes one order from its start through a hand-in with
 * missing fields to a rejection, so each step needs the state that the one before left. The second
 * fills the list with numbered orders, changes it while one of them is open and compares the
 * position of that card on the way back. The helpers look only inside the page that is shown, as
 * pages further down the history may stay in the document.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'
import { loadRows } from '../scrolling.ts'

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

  // The form is handed in four times. Three times it names the first thing still missing, in the
  // order reason, photo, approver, and only the fourth attempt reaches the back end. That is why
  // exactly one finish request is expected below.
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
  // With the list four seconds late, the card stays as it was long enough for its disabled button
  // to be seen before the new state arrives.
  backend.behave('api/app/work/workOrderHandleApi/list', { delay: 4000 })
  await press(page, '完成工单')
  // What could be done with it before can't be done twice.
  await expect(card(page, '更换门锁').getByRole('button', { name: '完工交单' })).toBeDisabled()
  await expect(card(page, '更换门锁')).toContainText('待审批')
  expect(backend.sent('api/app/work/workOrderHandleApi/finish')).toMatchObject([{ workOrderId: '7', handleReason: '自然损耗' }])

  const page1 = { type: 'todo', pageNumber: '1', pageSize: '10' } as const
  // The approver ticked in the form finds the task in their own list. The instance id comes from
  // the details and the task id from the list, and the decision needs both.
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

test('orders that come and go further up move nothing under the thumb, on iPhones either', async ({ page, signIn }) => {
  const save = (title: string) =>
    backend.ask('李清', 'api/app/work/workOrderApi/save', {
      title,
      description: '',
      phone: '',
      image: '',
      facilitiesId: '1',
      workOrderLevel: 'NORMAL',
      deptId: null
    })
  for (let number = 1; number <= 40; number += 1) await save(`装灯${number}`)
  await signIn('technician')
  // They don't hold a place by themselves.
  await page.addStyleTag({ content: '* { overflow-anchor: none !important }' })
  await open(page, `${dispose}/index/index`)
  const order = card(page, '装灯25')
  await loadRows(shown(page).locator('.scroll-area'), '装灯25')
  await order.scrollIntoViewIfNeeded()
  // The height is noted before the order is opened, since the list is compared with it after
  // coming back.
  const place = (await order.boundingBox())!.y

  await order.click()
  await expect(shown(page)).toContainText('装灯25')
  for (let number = 41; number <= 52; number += 1) await save(`装灯${number}`)
  const { content } = await backend.ask('孔祥', 'api/app/work/workOrderHandleApi/list', { pageNumber: '1', pageSize: '50' })
  await backend.ask('孔祥', 'api/app/work/workOrderHandleApi/processing', { id: content[14]!.id })
  // The wait is set up before going back, because the answer could otherwise arrive before anyone
  // listens for it.
  const answered = page.waitForResponse(/workOrderHandleApi\/list/)
  await page.goBack()
  await answered
  // Less than two pixels of difference leaves room for rounding. Polling allows the list to settle
  // after its answer.
  await expect.poll(async () => Math.abs((await order.boundingBox())!.y - place)).toBeLessThan(2)
})
