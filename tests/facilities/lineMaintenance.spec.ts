/*
 * Follows one inspection along a line from its start to the submitted report, with a refused start
 * and a reload on the way. The report's figures are then compared with the walk and the one
 * facility checked during it.
 */
import { facilityNamed } from '../../backend/facilities/facilities.ts'
import { backend, expect, open, test } from '../app.ts'
import { walk } from '../patrols/onTheWay.ts'

const saveLine = 'api/app/maintenance/maintenanceLogApi/saveLine'

test('facilities are checked along a line, and its report says what was found', async ({ page, signIn }) => {
  // Installed before any page loads, so the app's timers can be run forward by hand later on.
  await page.clock.install()
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  const line = '/pages/index/workList/maintenance/addLine/addLine?typeMaintenance=INFRASTRUCTURE'
  await signIn('technician')
  await open(page, line)
  backend.behave(saveLine, { refuse: '系统繁忙' })
  await button('开始巡检').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(saveLine, {})
  await button('开始巡检').click()
  await walk(page, [0, 1])

  // The test's browser has no camera: the code is typed.
  await button('扫码巡检').click()
  await page.getByPlaceholder('请输入编码').fill(facilityNamed('北门步道').identificationCode)
  await page.getByRole('dialog').getByRole('button', { name: '确认' }).click()
  for (const item of ['结构无开裂', '表面清洁', '周边排水通畅']) {
    await shown.getByRole('group', { name: item }).getByText('异常').click()
  }
  await button('完成').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  await page.clock.runFor(3000)
  await button('返回').click()

  await page.reload()
  await button('完成巡检并生成巡检报告').click()
  await button('确认').click()
  // Three items are marked 异常, but all belong to one facility, so one place is counted.
  await expect(shown.getByText('1处')).toBeVisible()
  await button('提交巡检报告').click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // Starting the line uses the same call, hence the last one. From 30.148 to 30.1476 is 0.0004
  // degrees of latitude, about 44 metres, which gives 0.04 kilometres; longitude comes first in
  // each pair.
  expect(backend.sent(saveLine).at(-1)).toMatchObject({
    status: 'FINISH',
    facilitiesType: 'INFRASTRUCTURE',
    abnormalTimes: 1,
    steps: 60,
    lineLength: '0.04',
    points: '118.17,30.148,118.17,30.1476',
    userIds: ['39']
  })
})
