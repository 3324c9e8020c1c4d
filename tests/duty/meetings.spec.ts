/*
 * Plays meetings in the browser: signing in by code, signing in without a position or an answer,
 * and changing a meeting before it begins. In the first test host and guard have a page each, and
 * the host's open dialog must notice the guard's arrival by asking the backend again and again.
 * The requests that the backend has recorded show what was sent and how often.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const meetings = '/pages/index/workList/meeting/index/index'
const get = 'api/app/meeting/meetingApi/get'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

test('guards sign in by the code that the host shows, typed where there is no camera', async ({ page, context, signIn }) => {
  await signIn('manager')
  await open(page, meetings)
  await shown(page).getByRole('tab', { name: '我主持的会议' }).click()
  await press(page, '签到二维码')
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByAltText('签到二维码')).toBeVisible()
  await expect(dialog).toContainText('2人已到')

  const guard = await context.newPage()
  await signIn('guard', guard)
  await open(guard, meetings)
  await press(guard, '扫码签到')
  await guard.getByPlaceholder('请输入编码').fill('MEETING-3')
  await guard.getByRole('button', { name: '确认' }).click()
  await expect(guard.getByText('签到成功')).toBeVisible()
  expect(backend.sent('api/app/meeting/meetingApi/meetingSignIn')).toMatchObject([
    { meetingId: '3', latitude: 30.148, address: '云岭风景区北门游客中心' }
  ])
  await page.bringToFront()
  // Nobody touches the host's page in between: the dialog itself fetches the new number, from 2 to
  // 3.
  await expect(dialog).toContainText('3人已到')

  backend.behave(get, { delay: 2500 })
  await page.waitForTimeout(1500)
  const asked = backend.sent(get).length
  await page.waitForTimeout(2000)
  // Each answer now takes 2.5 seconds. Fewer than two new requests within 2 seconds shows that
  // they don't pile up behind a slow one.
  expect(backend.sent(get).length - asked).toBeLessThan(2)
  backend.behave(get, {})
  await dialog.getByRole('button', { name: '关闭' }).click()
  await expect(shown(page).getByRole('article')).toContainText('3人已到')
  // Gives a request that was under way at closing the time to be recorded. After that the number
  // must stand still, or the closed dialog would go on asking.
  await page.waitForTimeout(1500)
  const last = backend.sent(get).length
  await page.waitForTimeout(1500)
  expect(backend.sent(get)).toHaveLength(last)
  await press(page, '下一周')
  await expect(shown(page).getByText('无会议记录')).toBeVisible()
})

test('whoever has no position signs in, too, and a lost answer is no second try', async ({ page, context, signIn }) => {
  const signInToMeeting = 'api/app/meeting/meetingApi/meetingSignIn'
  await context.clearPermissions()
  await signIn('guard')
  await open(page, meetings)
  backend.behave(signInToMeeting, { lose: true })
  await press(page, '扫码签到')
  await page.getByPlaceholder('请输入编码').fill('MEETING-3')
  await page.getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('签到成功')).toBeVisible()
  // Without permission the position is left out altogether, and the single entry shows that the
  // lost answer led to no second sign-in.
  expect(backend.sent(signInToMeeting)).toEqual([{ meetingId: '3' }])
})

test('a meeting can be changed by its host until it begins', async ({ page, signIn }) => {
  const save = 'api/app/meeting/meetingApi/saveCommonMeeting'
  await signIn('manager')
  await open(page, '/pages/index/workList/meeting/details/details?id=3')
  // Waiting for the state first matters: a button count of zero would also be true of a page that
  // is still empty.
  await expect(shown(page)).toContainText('进行中')
  await expect(shown(page).getByRole('button', { name: '修改会议' })).toHaveCount(0)
  await shown(page).getByRole('button', { name: '临时' }).click()
  await expect(shown(page)).toContainText('崔敏')

  await open(page, '/pages/index/workList/meeting/details/details?id=1')
  await press(page, '修改会议')
  const length = shown(page).getByLabel('计划用时')
  await length.fill('1.5')
  await press(page, '保存会议')
  // A fraction stays in the field as typed and is refused on saving, while a zero is turned into 1
  // at once.
  await expect(page.getByText('计划用时必须是整数！')).toBeVisible()
  await length.fill('0')
  await expect(length).toHaveValue('1')
  await length.fill('120')
  await press(page, '保存会议')
  await expect(shown(page)).toContainText('计划用时：120分钟')
  // Others may be invited as well, so only this one guard is looked for.
  const usersIds: unknown = expect.arrayContaining([personNamed('王敏').id])
  expect(backend.sent(save)).toMatchObject([{ id: '1', useTime: '120', comperesIds: [personNamed('李清').id], usersIds }])
})
