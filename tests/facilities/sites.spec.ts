/*
 * Adds, changes, finds and deletes places such as posts, infrastructure and survey points through
 * the browser. Their position is the common thread: a record that is changed keeps its stored
 * coordinates wherever the phone is, and a new one isn't saved while no position is known. The
 * requests recorded by the backend are compared with what was stored or sent before.
 */
import type { Page } from '@playwright/test'
import { zones } from '../../backend/facilities/zones.ts'
import { backend, expect, open, test } from '../app.ts'
import { readingAt } from '../place.ts'

const folder = '/pages/index/workList'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const field = (page: Page, name: string) => shown(page).getByPlaceholder(name, { exact: true })
const card = (page: Page, text: string) => shown(page).getByRole('article').filter({ hasText: text })

test('a post keeps a zone that is no longer offered, and its place', async ({ page, signIn }) => {
  await signIn('manager')
  const stored = await backend.ask('李清', 'api/app/work/scenicPostApi/get', { id: '1' })
  // splice cuts the zone out of the imported array itself, so whatever reads that array no longer
  // finds it. The post is read beforehand to have its original values for comparison.
  const before = zones.splice(0, 1)
  await open(page, `${folder}/manage/manageList/manageList?typeId=1`)
  await card(page, '游客中心安检岗').click()
  await press(page, '编辑')
  // An empty number has to be refused before sending: the list of saves further down may hold one
  // entry only, the one with 9.
  await field(page, '请输入岗位人数').fill('')
  await press(page, '修改点位')
  await expect(page.getByText('请输入岗位人数')).toBeVisible()
  await field(page, '请输入岗位人数').fill('9')
  await press(page, '修改点位')
  await expect(page.getByText('提交成功')).toBeVisible()
  const { regionId, managerId, latitude, longitude, scenicSpotId } = stored
  // Checks the setup: if another zone than the post's own had been removed, the test would prove
  // nothing.
  expect(before[0]!.id).toBe(regionId)
  expect(backend.sent('api/app/work/scenicPostApi/save')).toMatchObject([
    { id: '1', postUserNum: '9', regionId, managerId, latitude, longitude, scenicSpotId }
  ])
  await expect(shown(page)).toContainText('9人')
})

test.describe('without a position', () => {
  // An empty list withdraws the permission to read the position for this group alone.
  test.use({ permissions: [] })

  test('a point is not saved before the map was moved to it', async ({ page, signIn }) => {
    await signIn('manager')
    await open(page, `${folder}/manage/addPoint/addPoint?typeId=3`)
    await page.getByRole('dialog').filter({ hasText: '获取定位权限失败' }).getByRole('button', { name: '取消' }).click()
    await field(page, '请输入设施名称').fill('西侧步道')
    await press(page, '保存点位')
    await expect(page.getByText('请移动地图选择位置')).toBeVisible()
    // Checked after the message is visible, because an empty list right after the click would
    // prove little.
    expect(backend.sent('api/app/facilities/infrastructureApi/save')).toEqual([])
  })
})

test('what is added among the infrastructure is such a site, and the search stays', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${folder}/infrastructure/index/index`)
  // The new name 云湖栈桥 contains this word, so the search that finds nothing now has to find exactly
  // one article at the end.
  await field(page, '请输入搜索内容').fill('栈桥')
  await expect(shown(page)).toContainText('暂无数据')
  await press(page, '添加')
  await field(page, '请输入设施名称').fill('云湖栈桥')
  await press(page, '保存点位')
  await expect(page.getByText('提交成功')).toBeVisible()
  await card(page, '云湖栈桥').click()
  await expect(shown(page)).toContainText('设施类型')
  // Opening the card may load its details once, not twice.
  expect(backend.sent('api/app/facilities/infrastructureApi/get')).toHaveLength(1)
  await press(page, '返回')
  await expect(field(page, '请输入搜索内容')).toHaveValue('栈桥')
  await expect(shown(page).getByRole('article')).toHaveCount(1)
})

test('a survey point is deleted from its list', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${folder}/footprinting/index/index`)
  // Each card may have its own 删除, so the button is looked for inside the one with this text.
  await card(page, '南门停车场导览牌').getByRole('button', { name: '删除' }).click()
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('删除成功')).toBeVisible()
  await expect(card(page, '南门停车场导览牌')).toHaveCount(0)
})

test('whoever walks on while they change only the name of a point leaves it where it is', async ({ page, signIn }) => {
  const save = 'api/app/facilities/infrastructureApi/save'
  await signIn('manager')
  await open(page, `${folder}/manage/manageList/manageList?typeId=3`)
  await press(page, '添加维保点位')
  await field(page, '请输入设施名称').fill('云湖栈桥')
  await press(page, '保存点位')
  await card(page, '云湖栈桥').click()
  await press(page, '编辑')
  await field(page, '请输入设施名称').fill('云湖木栈桥')
  await page.context().setGeolocation(readingAt(30.147, 118.17))
  // The app notes the position in the session storage. Without waiting for 30.147 to arrive there,
  // the save could come before the move and the test would pass without having tested it.
  await page.waitForFunction(() => sessionStorage.currentLocation.includes('30.147'))
  await press(page, '修改点位')
  await expect(shown(page)).toContainText('云湖木栈桥')
  // The first save is the one that added the point, so its coordinates are what the change of name
  // has to repeat.
  const [first, second] = backend.sent(save)
  expect(second).toMatchObject({ name: '云湖木栈桥', latitude: first!.latitude, longitude: first!.longitude })
})
