/*
 * Plays a handover from both sides: a guard writes it and chooses a successor, who then takes it
 * over in a second page of the same browser context. The answer to the save is lost from the
 * start, so the test also shows that the handover is stored once all the same. The backend's count
 * of waiting handovers is read after each side has acted.
 */
import type { Page } from '@playwright/test'
import { personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'
import { addPhoto } from '../photos.ts'

const handover = '/pages/index/workList/handover'
const save = 'api/app/handover/handoverApi/save'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * The name matches in part here, so a button whose name merely contains the text is found as well.
 */
const press = (page: Page, name: string) => shown(page).getByRole('button', { name }).click()
const waiting = async () =>
  (await backend.ask('李清', 'api/app/functions/functionsApi/getWorkbenchMessageTotal', {})).handoverToUserNum

test('a guard hands over, and the successor alone takes over', async ({ page, context, signIn }) => {
  backend.behave(save, { lose: true })
  await signIn('guard')
  await open(page, `${handover}/addHandover`)
  await press(page, '确定交班')
  await expect(page.getByText('请选择接班人！')).toBeVisible()
  await press(page, '接班人')
  await shown(page).getByRole('checkbox', { name: '李清' }).click()
  await press(page, '确定')
  await shown(page).getByLabel('交班内容').fill('钥匙在抽屉里')
  await addPhoto(page)
  await press(page, '确定交班')
  await expect(page.getByRole('dialog')).toContainText('您已选择【李清】为接班人，是否确认交班')
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(page.getByText('交班成功')).toBeVisible()
  const image: unknown = expect.stringMatching(/\.svg$/)
  // Exactly one entry, although its answer never reached the page.
  expect(backend.sent(save)).toEqual([{ content: '钥匙在抽屉里', image, toUserId: personNamed('李清').id }])
  expect(await waiting()).toBe(2)

  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, `${handover}/handover`)
  await shown(manager).getByRole('article').filter({ hasText: '王敏' }).click()
  await expect(shown(manager)).toContainText('钥匙在抽屉里')
  // The id is fetched from the successor's own list, to try the same handover as somebody else.
  const { id } = (
    await backend.ask('李清', 'api/app/handover/handoverApi/list', { type: 'TO', pageNumber: '1', pageSize: '1' })
  ).content[0]!
  // This asks the backend directly, past the page, so it is the backend that must refuse a
  // stranger.
  await expect(backend.ask('周立', save, { id })).rejects.toThrow('您不是接班人')
  // Without the exact match, "已接班" would fit this name, too.
  await shown(manager).getByRole('button', { name: '接班', exact: true }).click()
  await manager.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  await expect(shown(manager).getByRole('button', { name: '已接班' })).toBeDisabled()
  // Taking over lowers the count from 2 to 1; the other one was waiting before this test.
  expect(await waiting()).toBe(1)
  await press(manager, '返回')
  await expect(shown(manager).getByRole('article').filter({ hasText: '王敏' })).toContainText('接班时间')

  await open(page, `${handover}/handover?type=FROM`)
  await expect(shown(page).getByRole('article').first()).toContainText('已接班')
})
