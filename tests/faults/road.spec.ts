/*
 * Follows one fault through the browser from report to archive, with three pages of one context
 * signed in as guard, manager and technician. Every step leaves the state that the next one needs,
 * so the order can't be changed. The pages share nothing but the backend: what one role submits
 * turns up as a card in another's list, found by the text typed into the report at the start. Some
 * steps are first tried incomplete, to see the refusal.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const dialog = (page: Page) => page.getByRole('dialog')
/**
 * exact counts for strings only. Playwright ignores it for a regular expression, which matches any
 * part of the name.
 */
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name, exact: true }).click()
/**
 * Takes the last match, so with several dialogs in the document the later one is answered.
 */
const confirm = (page: Page, name = '确定') => dialog(page).getByRole('button', { name, exact: true }).last().click()
/**
 * There is no first() here: a click fails if two cards match, and a count of 0 means the card is
 * really gone.
 */
const card = (page: Page, text: string) => shown(page).getByRole('article').filter({ hasText: text })

async function choose(page: Page, row: string, option: string) {
  // The row's name also holds its present value, so matching just the label works whatever is
  // chosen.
  await press(page, new RegExp(row))
  await dialog(page).getByRole('radio', { name: option, exact: true }).click()
}

test('a fault goes from its report through dispatch, repair and audit to the archive', async ({ context, page, signIn }) => {
  const [guard, manager, technician] = [page, await context.newPage(), await context.newPage()]
  await signIn('guard', guard)
  await signIn('manager', manager)
  await signIn('technician', technician)

  await open(guard, '/pages/index/workList/polling/repairs/addRepairs/addRepairs')
  await shown(guard).getByLabel('点位信息').fill('北门岗亭空调不制冷')
  await choose(guard, '所属景区', '北门景区')
  await press(guard, '提交报修单')
  await expect(guard.getByText('提交成功')).toBeVisible()

  await open(manager, '/pages/index/workList/workOrder/receiving/recordList/recordList')
  await card(manager, '北门岗亭空调不制冷').click()
  await press(manager, '开始派单')
  // Tried without a department. The dialog stays open after the refusal, and the next step goes on
  // in it.
  await confirm(manager)
  await expect(manager.getByText('请选择部门')).toBeVisible()
  await dialog(manager).getByRole('button', { name: '部门' }).click()
  // The departments come as a page of their own. Its 确定 is therefore pressed on the page, and the
  // dialog's 确定 follows with confirm.
  await shown(manager).getByRole('checkbox', { name: '工程维保部' }).click()
  await press(manager, '确定')
  await confirm(manager)
  await expect(manager.getByText('分配成功！')).toBeVisible()
  await expect(card(manager, '北门岗亭空调不制冷')).toHaveCount(0)

  await open(technician, '/pages/index/workList/workOrder/trouble/troubleIndex')
  await card(technician, '北门岗亭空调不制冷').getByRole('button', { name: '故障评估' }).click()
  // Refused until a fault type is chosen.
  await press(technician, '提交故障评估')
  await expect(technician.getByText('请选择故障类型')).toBeVisible()
  await choose(technician, '故障类型', '硬件损坏')
  await shown(technician).getByLabel('故障描述').fill('压缩机不启动')
  await press(technician, '提交故障评估')
  await expect(technician.getByText('提交成功')).toBeVisible()

  await open(manager, '/pages/index/workList/approval/maintain/maintainIndex')
  await card(manager, '北门岗亭空调不制冷').click()
  await expect(shown(manager)).toContainText('压缩机不启动')
  await press(manager, '审核通过')
  await confirm(manager)
  await expect(manager.getByText('审核成功')).toBeVisible()

  // The technician's page was not opened again since the assessment was submitted, so the list it
  // returned to has to serve for the next step.
  await card(technician, '北门岗亭空调不制冷').click()
  await press(technician, '开始处理')
  await confirm(technician)
  // The form of the repair opens by itself.
  await shown(technician).getByText('是', { exact: true }).click()
  // With parts said to be used, a declaration without any is refused.
  await press(technician, '费用申报')
  await expect(technician.getByText('请选择物资')).toBeVisible()
  await press(technician, '选择物资')
  await shown(technician).getByRole('checkbox', { name: '监控电源' }).click()
  await press(technician, '确定')
  // Raises the amount from 1 to 2, which is the materialNum sent below.
  await press(technician, '增加')
  await shown(technician).getByLabel('使用配件成本').fill('72')
  await press(technician, '费用申报')
  await expect(technician.getByText('提交成功')).toBeVisible()
  expect(backend.sent('api/app/work/workOrderHandleNewApi/submitMaterial')).toMatchObject([
    { materialAmount: '72', details: [{ materialNum: 2 }], isSettlement: false, useMaterial: true }
  ])
  await expect(shown(technician)).toContainText('申领合计：2')
  // The repair can't be finished while the declaration waits for its audit.
  await expect(shown(technician).getByRole('button', { name: '完工交单' })).toBeDisabled()

  await open(manager, '/pages/work/workIndex')
  await open(manager, '/pages/index/workList/approval/maintain/maintainIndex')
  // The assessment was approved from its details. Here the button on the card itself is used.
  await card(manager, '北门岗亭空调不制冷').getByRole('button', { name: '审核通过' }).click()
  await confirm(manager)
  await expect(card(manager, '北门岗亭空调不制冷')).toHaveCount(0)

  await press(technician, '返回')
  // click waits until the button is enabled, so this gets through only once the approval has
  // reached the technician's list.
  await card(technician, '北门岗亭空调不制冷').getByRole('button', { name: '完工交单' }).click()
  await choose(technician, '故障类型', '硬件损坏')
  await press(technician, '完工交单')
  await expect(technician.getByText('提交成功')).toBeVisible()
  // The finishing form was not asked about parts, yet it still reports their use from the
  // declaration.
  expect(backend.sent('api/app/work/workOrderHandleNewApi/submitFinish')).toMatchObject([{ useMaterial: true }])

  await open(manager, '/pages/index/workList/workOrder/sendOrders/recordlist/recordlist')
  await card(manager, '北门岗亭空调不制冷').click()
  await press(manager, '归档')
  await confirm(manager)
  await expect(manager.getByText('操作成功')).toBeVisible()
  // An archived order stays in the list, and its button then only states the fact.
  await card(manager, '北门岗亭空调不制冷').click()
  await expect(shown(manager).getByRole('button', { name: '已归档' })).toBeDisabled()

  await open(guard, '/pages/index/workList/polling/repairs/recordList/recordList')
  await expect(card(guard, '北门岗亭空调不制冷')).toContainText('已完成')
})
