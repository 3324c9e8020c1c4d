/*
 * Records a line as the manager by walking it, saves it after a restart and a lost answer, and
 * then disables it. After saving and after disabling, the back end is asked for the guards' list,
 * so the manager's screen isn't the only witness.
 */
import { backend, expect, open, test } from '../app.ts'
import { walk } from './onTheWay.ts'

const manage = '/pages/index/workList/pollingManage/recordList/recordList'

test('a line recorded by walking it appears in the guards’ list, and goes when it is disabled', async ({ page, signIn }) => {
  await page.clock.install()
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  // Asks as a guard without signing one in, and looks at the first 50 lines only.
  const guardsLines = async () => {
    const query = { pageNumber: '1', pageSize: '50' } as const
    const { content } = await backend.ask('王敏', 'api/app/work/inspectionLogApi/inspectionLineList', query)
    return content.map(({ name }) => name)
  }
  await signIn('manager')
  await open(page, manage)
  await button('添加巡检线路').click()
  await button('开始记录').click()
  await walk(page, [0, 1, 2, 3])
  await button('完成记录，进入下一步').click()
  await button('确认').click()
  // Four readings make three moves of 44 m, which is 132 m.
  await expect(shown.getByText('0.13')).toBeVisible()

  // The phone dies before the line is saved.
  await shown.getByPlaceholder('请输入线路名称').fill('游客中心南线')
  await page.evaluate(() => (location.hash = ''))
  await page.reload()
  await open(page, manage)
  await button('继续').click()
  // The name isn't typed again: only the number of guards is missed, so the draft has outlived the
  // restart.
  await button('保存线路').click()
  await expect(page.getByText('巡检人数不能为空')).toBeVisible()
  await shown.getByPlaceholder('请输入巡检人数').fill('2')
  // The back end has it, and its answer gets lost.
  backend.behave('api/app/work/inspectionLineApi/save', { lose: true })
  await button('保存线路').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  const [saved] = backend.sent('api/app/work/inspectionLineApi/save')
  expect(saved).toMatchObject({ name: '游客中心南线', lineLength: '0.13', userNum: '2' })
  // Longitude comes first in each pair, and the latitude falls by 0.0004 with each reading.
  expect(saved!.points).toBe('118.17,30.148,118.17,30.1476,118.17,30.1472,118.17,30.1468')

  await page.clock.runFor(3000)
  expect(await guardsLines()).toContain('游客中心南线')
  const line = shown.locator('.card').filter({ hasText: '游客中心南线' })
  backend.behave('api/app/work/inspectionLineApi/setStatus', { lose: true })
  await line.getByRole('button', { name: '停用' }).click()
  // The change has been made though its answer was lost, so the card must offer the opposite
  // action.
  await expect(line.getByRole('button', { name: '启用' })).toBeVisible()
  expect(await guardsLines()).not.toContain('游客中心南线')
})
