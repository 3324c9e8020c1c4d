/*
 * Covers the pages on which a driver takes over or checks a vehicle, and the manager's map of the
 * fleet. In the first two tests a plate typed on the page's own keys starts a lookup, whose reply
 * is delayed, refused or cut off, and the page must go by the plate that now stands there. Their
 * results are compared with what the back end answers when asked directly. The map test only
 * reads: it steps through vehicles, searches for one and opens its way.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { takePhoto } from '../photos.ts'

/**
 * Types one character per tap. The exact name matters, as a digit also occurs in the labels of
 * other buttons, such as 车牌第8位.
 */
async function press(page: Page, keys: string) {
  for (const key of keys) await page.locator('.page.shown').getByRole('button', { name: key, exact: true }).click()
}

test('a typed plate brings its own vehicle, however late an earlier answer is', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const lookup = 'api/app/vehicle/vehicleReceiveReturnApi/licensePlate'
  await signIn('driver')
  await open(page, '/pages/index/workList/lendAndReply/index')
  await shown.getByRole('button', { name: '车牌第1位' }).click()
  backend.behave(lookup, { delay: 1200 })
  await press(page, '皖J20318')
  // Seven characters already make a plate, so the lookup starts while the eighth cell still shows
  // a dash.
  await expect.poll(() => page.locator('.cell').allInnerTexts()).toEqual([...'皖J20318', '-'])
  // Ends the delay for the next lookup only. The one for seven characters is still on its way, so
  // the answer for eight overtakes it.
  backend.behave(lookup, {})
  // The eighth character can still be typed, and there is no such vehicle.
  await press(page, '8')
  await expect(shown.getByText('未找到该车辆')).toBeVisible()
  // Longer than the 1200 ms delay, so by now the late answer has come. It belongs to a plate that
  // is no longer there and must fill in nothing.
  await page.waitForTimeout(1300)
  await expect(shown.getByText('未找到该车辆')).toBeVisible()
  await expect(shown.getByPlaceholder('请输入车辆当前里程数')).toHaveValue('')
  // Without the eighth character the plate is that of a real vehicle again, and its mileage has to
  // appear after all.
  await shown.getByRole('button', { name: '删除' }).click()
  await expect(shown.getByPlaceholder('请输入车辆当前里程数')).toHaveValue(/^20/)
  await shown.getByRole('button', { name: '完成' }).click()

  await shown.getByPlaceholder('请输入车辆当前里程数').fill('0')
  await shown.getByRole('button', { name: '确认报备' }).click()
  await expect(page.getByText('请输入正确里程数！')).toBeVisible()
  await shown.getByPlaceholder('请输入车辆当前里程数').fill('21000')
  await shown.getByRole('button', { name: '添加', exact: true }).click()
  await takePhoto(page, '拍照')
  await shown.getByRole('button', { name: '确认报备' }).click()
  await expect(page.getByText('报备成功')).toBeVisible()
  // Somebody else's list shows whether the handover counts beyond this page: the vehicle is now
  // with the driver, at the mileage typed.
  const { content } = await backend.ask('康胜利', 'api/app/vehicle/vehicleManageApi/list', { pageNumber: '1', pageSize: '20' })
  expect(content.find(({ plate }) => plate === '皖J20318')).toMatchObject({ userName: '毛军', mileage: 21_000 })
  const [handover] = backend.sent('api/app/vehicle/vehicleReceiveReturnApi/save')
  expect(handover).toMatchObject({ mileageImage: expect.stringContaining('/') })
})

test('a driver corrects the plate and the mileage of the vehicle that is checked', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const lookUp = 'api/app/vehicle/vehicleDriveCheckLogApi/licensePlate'
  const reading = (digits: string) => shown.getByRole('img', { name: `${digits}KM` })
  await signIn('driver')
  await open(page, '/pages/index/workList/checkCar/index')
  await shown.getByRole('button', { name: '车牌第1位' }).click()
  // A refusal shows the back end's own words, a broken connection a general hint. A tap on either
  // asks again, so the driver needn't retype the plate.
  backend.behave(lookUp, { refuse: '该车辆已报废，禁止使用' })
  await press(page, '皖J20318')
  await expect(shown.getByText('该车辆已报废，禁止使用')).toBeVisible()
  backend.behave(lookUp, { disconnect: true })
  await shown.getByText('该车辆已报废，禁止使用').click()
  await expect(shown.getByText('查询失败，点击重试')).toBeVisible()
  backend.behave(lookUp, {})
  await shown.getByText('查询失败，点击重试').click()
  await expect(shown.getByText('电瓶观光车')).toBeVisible()

  // The last reading is the beginning, the first digit replaces it, and what was typed counts without another tap.
  const { driveMileage } = await backend.ask('毛军', lookUp, { plate: '皖J20318' })
  await reading(`${driveMileage}`).click()
  // Confirming without typing must leave the last reading as it was, neither emptied nor set to
  // zero.
  await shown.getByRole('button', { name: '确认', exact: true }).click()
  await expect(reading(`${driveMileage}`)).toBeVisible()
  await reading(`${driveMileage}`).click()
  await press(page, '20999')
  await shown.getByRole('button', { name: '确认', exact: true }).click()
  // To correct the plate is no reason to drop it, nor is a camera for which the phone closes the app.
  await shown.getByRole('button', { name: '车牌第8位' }).click()
  await press(page, '8')
  await expect(shown.getByText('未找到该车辆')).toBeVisible()
  await shown.getByRole('button', { name: '删除' }).click()
  await expect(shown.getByText('电瓶观光车')).toBeVisible()
  // Stands for the app being closed and started again. The typed mileage has to survive it,
  // together with the plate.
  await page.reload()
  await expect(reading('20999')).toBeVisible()
  await shown.getByRole('button', { name: '确认车辆' }).click()
  await expect(shown.getByRole('heading', { name: '出车检查' }).first()).toBeVisible()
  await expect(shown.getByText('20,999KM')).toBeVisible()

  // Reopens the plate after it was confirmed. As long as the plate stays the same, the typed 20999
  // stays too.
  await shown.getByRole('button', { name: '车牌第3位2' }).click()
  await expect(reading('20999')).toBeVisible()
  await shown.getByRole('button', { name: '车牌第3位2' }).click()
  // Typing goes on from the third character, so five keys turn 皖J20318 into 皖J21764. The reading
  // must change to that of the new vehicle, because 20999 was meant for the other one.
  await press(page, '21764')
  const other = await backend.ask('毛军', lookUp, { plate: '皖J21764' })
  await expect(reading(`${other.driveMileage}`)).toBeVisible()
})

test('the fleet on the map: vehicles that stand together one after the other, and the way of each', async ({
  page,
  signIn
}) => {
  const shown = page.locator('.page.shown')
  await page.setViewportSize({ width: 360, height: 640 })
  await signIn('manager')
  await open(page, '/pages/index/workList/vehicleMap/index')
  // Vehicles at one place share what can be tapped, so a tap opens the first of several and the
  // rest are reached with 下一辆.
  await shown.locator('.marker .picture').first().click()
  await expect(shown.getByText(/第1辆，共\d辆/)).toBeVisible()
  await expect(shown.getByRole('button', { name: '上一辆' })).toBeDisabled()
  await shown.getByRole('button', { name: '下一辆' }).click()
  await expect(shown.getByText(/第2辆，共\d辆/)).toBeVisible()
  await shown.getByRole('button', { name: '关闭' }).click()
  // Its marker hides those of others at the car park, which follow.
  await shown.getByRole('button', { name: '皖J20318' }).click()
  await expect(shown.getByText(/第1辆，共\d辆/)).toBeVisible()
  await shown.getByRole('button', { name: '关闭' }).click()
  // Part of a plate in small letters is enough to find 皖JD20486, and the other markers go.
  await shown.getByPlaceholder('请输入车号快速查找').fill('d20486')
  await expect(shown.locator('.marker')).toHaveCount(1)
  await shown.locator('.marker .face').click()
  await shown.getByRole('button', { name: /KM$/ }).click()
  await expect(shown.getByRole('heading', { name: '皖JD20486车辆轨迹' })).toBeVisible()
  await expect(shown.getByRole('button', { name: 'X16', pressed: true })).toBeVisible()
  await expect(shown.getByText('起', { exact: true })).toBeVisible()
})
