/*
 * Follows visitor counts from the page of a gate to the backend's statistics, through a browser.
 * One test walks through the pages, saves a count and corrects it; the other breaks the connection
 * in the middle of saving. Both read the day's total first and compare with it afterwards, so they
 * depend on the difference and not on what the backend already holds.
 */
import type { Page } from '@playwright/test'
import { inDays } from '../../backend/moments.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

/** How many the figures count today at the gate. */
async function counted() {
  const [startTime, endTime] = [inDays(0), inDays(0)]
  const question = { startTime, endTime, gateIds: '11', scenicSpotId: '' }
  return (await backend.ask('李清', 'api/app/statistics/onDutyLogApi/freeTypeStatistics', question)).totalNumber
}

test('what a guard counts at a gate adds up, also after a correction', async ({ page, signIn }) => {
  const before = await counted()
  await signIn('guard')
  await open(page, '/pages/index/workList/log/index/index')
  await press(page, '北门景区')
  await press(page, '北门景区一号门')
  await press(page, '保存')
  // Saving with nothing counted is answered with a notice and sends no entry: the only save found
  // below is the one with the three children.
  await expect(page.getByText('当前无增加人数！')).toBeVisible()
  const children = shown(page).getByRole('group', { name: '儿童' })
  for (let tap = 0; tap < 3; tap++) await children.getByRole('button', { name: '增加' }).click()
  await press(page, '保存')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(children.getByRole('textbox')).toHaveValue('0')
  // A save carries a number for each of five groups, zeros included; the children come first.
  expect(backend.sent('api/app/handover/onDutyLogApi/save')[0]?.map(({ number }) => number)).toEqual([3, 0, 0, 0, 0])
  expect(await counted()).toBe(before + 3)

  await expect(page.getByText('提交成功')).toBeHidden()
  await press(page, '历史记录')
  await expect(shown(page)).toContainText('北门景区一号门')
  await shown(page).getByRole('button', { name: '修改' }).first().click()
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByRole('textbox')).toHaveValue('3')
  await dialog.getByRole('textbox').fill('0')
  await dialog.getByRole('button', { name: '确定' }).click()
  // A correction must be at least 1, so a count can't be taken back to nothing here. The dialog
  // stays open for another try.
  await expect(page.getByText('修改人数：请输入不小于1的整数')).toBeVisible()
  await dialog.getByRole('textbox').fill('5')
  await dialog.getByRole('button', { name: '确定' }).click()
  await expect(shown(page).getByText('+5人').first()).toBeVisible()
  // The correction replaces the 3 and is not added to it: the total is 5 above the start, not 8.
  expect(await counted()).toBe(before + 5)
})

test('what was counted is kept until it is saved, and saved once on a net that loses answers', async ({ page, signIn }) => {
  const before = await counted()
  await signIn('guard')
  // The details page takes its gate from the address, as encoded JSON, so the test can skip the
  // way through the lists.
  const item = encodeURIComponent(JSON.stringify({ entranceAndExitId: '11', entranceAndExitName: '北门景区一号门' }))
  await open(page, `/pages/index/workList/log/details/details?item=${item}`)
  const children = shown(page).getByRole('group', { name: '儿童' })
  await children.getByRole('textbox').fill('12')
  await page.reload()
  await expect(children.getByRole('textbox')).toHaveValue('12')

  const [save, list] = ['api/app/handover/onDutyLogApi/save', 'api/app/handover/onDutyLogApi/list'] as const
  backend.behave(save, { lose: true })
  await children.getByRole('textbox').click()
  // The list has to be asked for once before it is cut off below. What fails then is the look for
  // the lost save, and the page can't tell whether it arrived.
  await expect.poll(() => backend.sent(list)).toHaveLength(1)
  backend.behave(list, { disconnect: true })
  await press(page, '保存')
  await expect(page.getByText('没有收到回复，可能已经送达')).toBeVisible()
  // The phone closes the app, which is opened again in another second.
  await page.waitForTimeout(1000)
  await page.reload()
  backend.behave(list, {})
  // Three more have come since. What has arrived is taken off, also where the rest is refused.
  await children.getByRole('textbox').fill('15')
  backend.behave(save, { refuse: '系统繁忙' })
  await press(page, '保存')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  // The 12 of the lost save did arrive. Of the 15 in the field 3 are left, even though the new
  // save itself is refused.
  await expect(children.getByRole('textbox')).toHaveValue('3')
  backend.behave(save, {})
  await press(page, '保存')
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(children.getByRole('textbox')).toHaveValue('0')
  // 12 from the lost save and 3 from the last one make 15. Sending the whole field again would
  // have made 27.
  expect(await counted()).toBe(before + 15)

  // An empty field is none, not what it held before.
  await expect(page.getByText('提交成功')).toBeHidden()
  await children.getByRole('textbox').fill('7')
  await children.getByRole('textbox').fill('')
  await press(page, '保存')
  await expect(page.getByText('当前无增加人数！')).toBeVisible()
})
