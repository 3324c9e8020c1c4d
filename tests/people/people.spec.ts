/*
 * Tests how people and departments are picked, searched and handed on to the form, chat or report
 * that needs them. The small helpers look only at the page in front, because pages further down
 * the stack stay in the document. Slow and refused answers are arranged with backend.behave, which
 * holds for an endpoint until it is set again, so the tests reset it before they go on. Results
 * are read from the page, from its address or from what the backend received.
 */
import type { Page } from '@playwright/test'
import { accounts, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const shown = (page: Page) => page.locator('.page.shown')
const confirm = (page: Page) => shown(page).getByRole('button', { name: '确定' }).click()
/**
 * The space after the name is part of the pattern: the label goes on after it, and a longer name
 * that merely begins the same way doesn't match.
 */
const person = (page: Page, name: string) => shown(page).getByRole('checkbox', { name: new RegExp(`${name} `) })
/**
 * Page and parameters are in the hash, percent-encoded, so it is decoded before it is compared
 * with Chinese text or JSON.
 */
const opened = (page: Page) => page.evaluate(() => decodeURIComponent(location.hash))

test('a choice survives searches and other units, and reaches the page that asked for it', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, '/pages/developer/blocks?family=FormPeople')
  // The form starts with people already chosen. 李清 is never picked below and yet expected at the
  // end, so the picker must take over the earlier choice.
  await page.getByRole('button', { name: '移除周立' }).click()
  await page.getByRole('button', { name: '添加', exact: true }).click()
  await person(page, '王敏').click()

  await shown(page).getByRole('button', { name: '请输入关键字' }).click()
  await shown(page).getByPlaceholder('搜索').fill('蒋')
  await person(page, '蒋丽娟').click()
  // This confirms the search and leads back to the picker, where 李清, 王敏 and 蒋丽娟 make 3.
  await confirm(page)
  await expect(shown(page).getByText('共3人')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '票务部', expanded: true })).toBeVisible()

  await shown(page).getByRole('button', { name: '云岭风景区 55' }).click()
  await shown(page).getByRole('button', { name: '安和物业' }).click()
  await shown(page).getByRole('checkbox', { name: '外包保洁组' }).click()
  // The group adds its four members to the 3 from the other unit, which makes 7.
  await expect(shown(page).getByText('共7人')).toBeVisible()

  await shown(page).getByRole('button', { name: '查看已选人员' }).click()
  await person(page, '赖红梅').click()
  // The first confirmation closes the list of those chosen, the second one the picker itself.
  await confirm(page)
  // Without 赖红梅 the group is no longer complete and loses its tick, while its other three members
  // stay chosen.
  await expect(shown(page).getByRole('checkbox', { name: '外包保洁组' })).not.toBeChecked()
  await confirm(page)
  for (const name of ['李清', '王敏', '蒋丽娟', '黎明辉', '贺春花', '龚爱琴']) {
    await expect(page.getByRole('button', { name: `移除${name}` })).toBeVisible()
  }
  await expect(page.getByRole('button', { name: '移除赖红梅' })).toHaveCount(0)
})

test('the list waits for the own department only so long, and doesn’t move when it is known later', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  await open(page, '/pages/pageCommon/addUser/addUser')
  await expect(shown(page).getByRole('button', { name: '安保部', expanded: true })).toBeVisible()
  await page.goBack()

  // The answer now takes 2 seconds, longer than the list is willing to wait, so the department is
  // shown folded.
  backend.behave('api/app/user/get', { delay: 2000 })
  // The wait is set up before the page opens, or the answer could slip by unnoticed.
  const known = page.waitForResponse(/user\/get/)
  await open(page, '/pages/pageCommon/addUser/addUser')
  await expect(shown(page).getByRole('button', { name: '安保部', expanded: false })).toBeVisible()
  await known
  // A count of 0 is true at once, so a late unfolding needs this moment to show itself.
  await page.waitForTimeout(100)
  await expect(shown(page).getByRole('button', { expanded: true })).toHaveCount(0)
})

test('a search that was refused is tried again', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/pageCommon/search/search')
  await shown(page).getByPlaceholder('搜索').fill('王')
  await expect(shown(page).getByText('王敏')).toBeVisible()
  backend.behave('api/app/user/contactsApi/contactsByLetter', { refuse: '系统繁忙' })
  await shown(page).getByPlaceholder('搜索').fill('李')
  await expect(shown(page).getByText('系统繁忙')).toBeVisible()
  // Results for 王 must not stay under a search for 李 that failed.
  await expect(shown(page).getByText('王敏')).toHaveCount(0)
  backend.behave('api/app/user/contactsApi/contactsByLetter', {})
  await shown(page).getByRole('button', { name: '刷新' }).click()
  await expect(shown(page).getByText('李清')).toBeVisible()
})

test('an answer to an earlier search never replaces a later one', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/pageCommon/search/search')
  backend.behave('api/app/user/contactsApi/contactsByLetter', { delay: 500 })
  const field = shown(page).getByPlaceholder('搜索')
  const asked = page.waitForRequest(/contactsByLetter/)
  await field.fill('李')
  // The slow request has to be on its way before the next text is typed, otherwise there would be
  // only one search and nothing to overtake.
  await asked
  // Gives the backend time to take up the first request with its delay, before the delay is lifted
  // for the second.
  await page.waitForTimeout(50)
  backend.behave('api/app/user/contactsApi/contactsByLetter', {})
  await field.fill('王')
  await expect(shown(page).getByText('王敏')).toBeVisible()
  // Longer than the 500 ms delay, so the answer for 李 has arrived by the time its absence is
  // checked.
  await page.waitForTimeout(600)
  await expect(shown(page).getByText('李清')).toBeHidden()
  await field.fill('没有这个人')
  await expect(shown(page).getByText('无搜索结果')).toBeVisible()
})

test('a chat is started with others only', async ({ page, signIn }) => {
  await signIn('manager')
  const { id, name } = accounts.manager
  // The user is handed over as already chosen. Confirming that alone must ask for people, since
  // nobody else is in the choice.
  const self = encodeURIComponent(JSON.stringify([{ id, name, avatar: '', postName: '' }]))
  await open(page, `/pages/pageCommon/addUser/addUser?typeId=addGroup&userList=${self}`)
  await confirm(page)
  await expect(page.getByText('请选择要添加的人员')).toBeVisible()

  await person(page, '王敏').click()
  await confirm(page)
  const guard = accounts.guard.id
  // One other person leads to a plain chat. The text stops after the id, as only the beginning of
  // the JSON is compared.
  await expect.poll(() => opened(page)).toContain(`/user/user?user={"userId":"${guard}"`)

  await page.goBack()
  await person(page, '赵建国').click()
  await confirm(page)
  await expect.poll(() => opened(page)).toContain('groupChat?id=')
  // 王敏 is still picked after going back, so one more makes two and a group is saved. The user's
  // own id is not in the list.
  const userIds = [guard, personNamed('赵建国').id]
  expect(backend.sent('api/app/work/workGroupApi/save')).toMatchObject([{ userIds }])
})

test('starred people are saved, and stay picked when that fails', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/pageCommon/addUser/addUser?typeId=biaoxing')
  await person(page, '李清').click()
  await person(page, '赵建国').click()
  backend.behave('api/app/user/contactsApi/saveStarUser', { refuse: '系统繁忙' })
  await confirm(page)
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave('api/app/user/contactsApi/saveStarUser', {})
  await confirm(page)
  await expect(page.getByText('添加成功')).toBeVisible()
  // Both ids go out as one string joined by a comma. Two confirmations leave one entry here, so
  // the refused one is not recorded.
  expect(backend.sent('api/app/user/contactsApi/saveStarUser')).toEqual([`${accounts.manager.id},${personNamed('赵建国').id}`])
  await expect(page.locator('.page.shown.tab')).toBeVisible()
})

test('departments are chosen by unit and by search', async ({ page, signIn }) => {
  await signIn('guard')
  // Department 103 comes in as chosen, so its box must be ticked before anything is touched.
  const chosen = encodeURIComponent(JSON.stringify({ deptList: [{ id: '103', deptName: '票务部' }] }))
  await open(page, `/pages/pageCommon/selectDept/selectDept?params=${chosen}`)
  const box = (name: string) => shown(page).getByRole('checkbox', { name })
  await shown(page).getByPlaceholder('搜索').fill('票务')
  await expect(shown(page).getByRole('button', { name: '全选' })).toBeHidden()
  // The number behind the unit follows the search: 1 while 票务 is sought, 7 once the field is
  // cleared.
  await shown(page).getByRole('button', { name: '云岭风景区 1' }).click()
  await expect(box('票务部')).toBeChecked()
  await box('票务部').click()
  await shown(page).getByRole('button', { name: '清空' }).click()
  await shown(page).getByRole('button', { name: '云岭风景区 7' }).click()
  // The tick was taken away within the search and must stay away in the full list.
  await expect(box('票务部')).not.toBeChecked()
  await shown(page).getByRole('button', { name: '全选' }).click()
  await expect(box('安和物业')).toBeChecked()
  await expect(shown(page).getByRole('button', { name: '全不选' })).toBeVisible()
})

test('what was abnormal in a check goes into the repair report', async ({ page, signIn }) => {
  await signIn('guard')
  const item = { itemName: '栏杆', result: 'ABNORMAL', resultComment: '异常' }
  // 灯 has a content of its own, which goes before the comment 异常 copied from the first item. 栏杆
  // has none and falls back to that comment, and 门 is normal and is left out, which gives
  // 栏杆(异常),灯(不亮).
  const logItemList = [item, { ...item, itemName: '灯', content: '不亮' }, { ...item, itemName: '门', result: 'NORMAL' }]
  const data = encodeURIComponent(JSON.stringify({ id: '7', logItemList }))
  await open(page, `/pages/pageCommon/addSuccess/addSuccess?id=7&result=ABNORMAL&data=${data}`)
  await shown(page).getByRole('button', { name: '生成报修单' }).click()
  await expect.poll(() => opened(page)).toContain('"description":"栏杆(异常),灯(不亮)"')
})

test('contact rows are ticked and swiped away', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=People')
  const ticks = shown(page).locator('.rows').nth(1).getByRole('checkbox')
  // The third row is ticked before the first, but the names come out in the order of the list.
  await ticks.nth(2).click()
  await ticks.first().click()
  await expect(page.getByText('ticked 赵1,陈3')).toBeVisible()

  // Playwright's touchscreen can only tap, so the swipe is sent through the browser's debugging
  // protocol.
  const session = await page.context().newCDPSession(page)
  const { x, y } = (await page.getByText('马2').nth(1).boundingBox())!
  // Positions count leftwards from 200 px right of the name: 0, 20, 60 and 90 become x + 200, 180,
  // 140 and 110. The end of a touch has no points, hence no position is passed.
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...at: number[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints: at.map((moved) => ({ x: x + 200 - moved, y: y + 5 })) })
  const swipe = async () => {
    await touch('touchStart', 0)
    for (const moved of [20, 60, 90]) await touch('touchMove', moved)
    await touch('touchEnd')
    // Until it has come to rest.
    await page.waitForTimeout(600)
  }
  await swipe()
  // A tap on the row only brings it back, also one of a quick finger.
  await page.touchscreen.tap(x, y)
  await page.touchscreen.tap(x, y)
  await page.waitForTimeout(400)
  await expect(page.getByText('ticked 赵1,陈3')).toBeVisible()

  await swipe()
  await page.touchscreen.tap(360, y)
  // The first tap removes 马2 and the next row moves up under the finger; the second tap must not
  // tick it.
  await page.touchscreen.tap(360, y)
  await expect(page.getByText('马2')).toHaveCount(0)
  await expect(page.getByText('ticked 赵1,陈3')).toBeVisible()
  await expect(ticks).toHaveCount(2)
})

test('of 2,000 people only those near the part in sight are drawn', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=People')
  for (const group of [3, 2, 1, 0]) await page.getByRole('button', { name: `Group ${group}` }).click()
  // Ticks the whole group, including people whose rows have not been drawn yet; 孙1999 proves it
  // after the scroll.
  await page.getByRole('checkbox', { name: 'Group 3' }).click()
  const rows = page.locator('.tick-row')
  // This count doesn't wait, so it relies on the clicks before it having drawn the rows.
  expect(await rows.count()).toBeLessThan(100)
  await page.locator('.page.shown .scroll-area').evaluate((area) => area.scrollTo(0, area.scrollHeight))
  await expect(page.getByRole('checkbox', { name: '孙1999' })).toBeChecked()
  expect(await rows.count()).toBeLessThan(100)
})
