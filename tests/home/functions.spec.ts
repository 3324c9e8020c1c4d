/*
 * Changes the user's common functions in two ways and checks the order that results. On the
 * editing page the changes are gathered and saved together, while in the menu each one is sent by
 * itself. Both tests use drag, which leaves the mouse button down, so that the order can be
 * checked in mid-air; the caller has to release it.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

async function drag(page: Page, from: number, to: number) {
  const items = shown(page).getByRole('listitem')
  const middle = async (index: number) => {
    const { x, y, width, height } = (await items.nth(index).boundingBox())!
    return [x + width / 3, y + height / 2] as const
  }
  // Both points are measured before the press, because the items move as soon as dragging begins.
  const [start, end] = [await middle(from), await middle(to)]
  await page.mouse.move(...start)
  await page.mouse.down()
  // Dragging starts after a long press; without the pause the movement would not lift the item.
  await page.waitForTimeout(400)
  await page.mouse.move(...end, { steps: 4 })
}

test('common functions are chosen and put in order, and stand so on the workbench', async ({ page, signIn }) => {
  const save = 'api/app/functions/functionsApi/saveCommonMenu'
  await signIn('guard')
  await page.getByRole('button', { name: '工作台' }).click()
  await press(page, '更多')
  await expect(shown(page).getByRole('button', { name: '免票登记' })).toBeVisible()
  // On another phone of the same user.
  await backend.ask('王敏', 'api/app/functions/functionsApi/saveCommonFunctions', { resourceId: 'DANGBANRIZHI' })
  await press(page, '编辑')
  const common = shown(page).getByRole('listitem')
  const names = ['上下班打卡', '到离岗签到', '请假', '安保巡检', '交班', '接班', '拾物招领', '免票登记']
  // The function added on the other phone is the eighth name, so editing starts from a fresh list
  // and not from the one loaded earlier.
  await expect(common).toHaveText(names)
  await press(page, '请假')
  await expect(common).toHaveCount(7)
  await press(page, '培训库')
  await expect(common.last()).toHaveText('培训库')
  // With one function removed and one added at the end, index 5 is '拾物招领'.
  await drag(page, 5, 0)
  await expect(common.first()).toHaveText('拾物招领')
  await page.mouse.up()
  // Letting go must not count as a press, which would take the function out of the list.
  await expect(common).toHaveCount(8)

  // After the refusal the page stays open with its changes, so that a second press can save them.
  backend.behave(save, { refuse: '系统繁忙' })
  await press(page, '保存')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(save, {})
  await press(page, '保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/work/workIndex')
  const tiles = shown(page).locator('.tiles .name')
  await expect(tiles).toHaveText([
    '拾物招领',
    '上下班打卡',
    '到离岗签到',
    '安保巡检',
    '交班',
    '接班',
    '免票登记',
    '培训库',
    '更多'
  ])
})

test('shortcuts are found, added and moved one by one', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/menuChoose/menuChoose')
  const common = shown(page).getByRole('listitem')
  await expect(common).toHaveCount(7)
  await shown(page).getByPlaceholder('快速查找').fill('培训')
  await expect(shown(page).getByRole('button', { name: '设为常用' })).toHaveCount(1)
  const save = 'api/app/functions/functionsApi/saveCommonFunctions'
  // The request arrives but its answer is lost behind a 502. That '移除常用' can be pressed next shows
  // that the page counts the function as added.
  backend.behave(save, { lose: true, status: 502 })
  await press(page, '设为常用')
  await press(page, '移除常用')
  backend.behave(save, {})
  await press(page, '设为常用')
  await expect(page.getByText('已设为常用')).toBeVisible()
  // Leaving the search brings the common functions back, now eight, with the new one at index 7.
  await press(page, '清空')
  await expect(common.last()).toContainText('培训库')
  await drag(page, 7, 2)
  await expect(common.nth(2)).toContainText('培训库')
  await page.mouse.up()
  // Only the moved function and the one whose place it takes are sent. '请假' stood at index 2 and
  // slips to 3.
  await expect
    .poll(() => backend.sent('api/app/functions/functionsApi/dragCommonFunctions'))
    .toEqual([{ sourceId: 'PEIXUNKU', targetId: 'QINGJIA' }])
  await expect(common.nth(3)).toContainText('请假')
})
