/*
 * Follows one driver through a working day in the browser: check, departure, driving, arrival and
 * mileage report, with failures put in at nearly every step. The page's clock is in the test's
 * hands, so polling and retries pass without real waiting. Positions come from walk, and the
 * page's distance shows that they were taken in. At the end the back end's records are compared
 * with the points that reached it.
 */
import type { Page } from '@playwright/test'
import { inDays } from '../../backend/moments.ts'
import { backend, expect, open, test } from '../app.ts'
import { walk } from '../patrols/onTheWay.ts'
import { takePhoto } from '../photos.ts'

const pointPath = 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet'
const dayPath = 'api/app/vehicle/vehicleTripLogApi/validityCheckLog'
const departurePath = 'api/app/vehicle/vehicleTripLogApi/saveLeaveVehicleTripLog'
const arrivalPath = 'api/app/vehicle/vehicleTripLogApi/saveArriveVehicleTripLog'
const plate = '皖JD20486'

async function photograph(page: Page, button: string) {
  await page.locator('.page.shown').getByRole('button', { name: button }).click()
  await takePhoto(page, '拍照')
}

test('a driver checks the vehicle, drives through a dead spot and a restart, arrives, and reports the mileage', async ({
  page,
  signIn
}) => {
  // Installed before the app loads, so that its timers run on this clock from the start.
  await page.clock.install()
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  /** What the page finds out by asking again and again */
  const inTime = (check: () => Promise<void>, pause = 5000) => expect(() => page.clock.runFor(pause).then(check)).toPass()
  // Gives one position, then moves the clock on by 5 s at a time until the distance appears. The
  // short timeout inside lets a failed look end soon and the next 5 s begin.
  async function driveTo(reading: number, driven: string) {
    await walk(page, [reading])
    await inTime(() => expect(shown.getByText(driven)).toBeVisible({ timeout: 500 }))
  }
  await signIn('driver')
  await open(page, '/pages/index/workList/carTravel/index')
  await expect(shown.getByText('对不起，您今天还未出车！')).toBeVisible()
  await button('出车检查').click()

  await expect(shown.getByText('出车检查项目')).toBeVisible()
  // One item is held back. With it open the button must stay disabled, first with all the others
  // ticked and then also with the vehicle confirmed.
  const [lastItem, ...otherItems] = (await shown.getByRole('checkbox').all()).reverse()
  for (const item of otherItems) await item.click()
  await expect(button('完成出车检查')).toBeDisabled()
  await photograph(page, '拍照识别')
  await expect(button('车牌第8位6')).toBeVisible()
  await expect(shown.getByText('电瓶观光车')).toBeVisible()
  await photograph(page, '添加')
  await button('确认车辆').click()
  await expect(button('完成出车检查')).toBeDisabled()
  await lastItem!.click()
  backend.behave('api/app/vehicle/vehicleDriveCheckLogApi/saveCheckItem', { refuse: '系统繁忙' })
  await button('完成出车检查').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave('api/app/vehicle/vehicleDriveCheckLogApi/saveCheckItem', {})
  // The check itself succeeds, but the look at the day's state that follows gets no reply. The
  // page must then offer a retry rather than repeat its old state.
  backend.behave(dayPath, { lose: true })
  await button('完成出车检查').click()
  await expect(shown.getByText('可以发车啦')).toBeVisible()
  await page.clock.runFor(3000)

  // What was read before the check says nothing after it.
  const retry = shown.getByRole('button', { name: '内容未能更新，点击重试' })
  await expect(retry).toBeVisible()
  await expect(shown.getByText('您今天还未出车')).toBeHidden()
  backend.behave(dayPath, {})
  await retry.click()

  await shown.getByPlaceholder('请输入本次行程成员人数').fill('12')
  backend.behave(departurePath, { lose: true })
  await button('出发').click()
  await expect(shown.getByText('还没有离开北门游客中心')).toBeVisible()
  // Arriving is impossible while the vehicle is still at the place it left from.
  await expect(button('到达')).toBeDisabled()
  await driveTo(0, '0.00KM')
  const busy = { json: { error: true, code: 1, msg: '系统繁忙' } }
  let tries = 0
  // Counts from 0, so the first, third and fifth tries get a busy reply and those between break
  // off. None of them reaches the back end.
  await page.route(`**/${pointPath}`, (route) => (tries++ % 2 ? route.abort() : route.fulfill(busy)))
  // One step is 0.0004° of latitude, about 44.5 m. Two steps make 0.09 km and four 0.18 km, and
  // going back from 4 to 1 adds three more, which makes 0.31 km.
  await driveTo(2, '0.09KM')
  await driveTo(4, '0.18KM')
  await expect(shown.getByText('网络不稳定，轨迹稍后自动上传')).toBeVisible()
  await expect(button('到达')).toBeDisabled()
  // The reload comes while points are still unsent, and the way is opened only afterwards. They
  // reach the back end only if they were stored on the phone.
  await page.reload()
  await page.unroute(`**/${pointPath}`)
  await driveTo(1, '0.31KM')
  await inTime(() => expect(shown.getByText('已到达北门游客中心')).toBeVisible({ timeout: 500 }))

  // A link to another trip changes nothing about this one.
  await open(page, '/pages/index/workList/carTravel/travelMap?vehicleTripLogId=1')
  // Neither points that hang nor a lost answer keep the driver from arriving.
  await page.route(`**/${pointPath}`, () => {})
  await walk(page, [0])
  backend.behave(arrivalPath, { refuse: '系统繁忙' })
  // It shows for two seconds, which pass no sooner than told.
  await page.clock.pauseAt(await page.evaluate(() => Date.now() + 1000))
  await button('到达').click()
  await inTime(() => expect(page.getByText('系统繁忙')).toBeVisible({ timeout: 500 }), 1000)
  await page.clock.resume()
  // The arrival is recorded but its reply is lost. The page has to find out that the trip is over,
  // though a point still hangs.
  backend.behave(arrivalPath, { lose: true })
  await button('到达').click()
  await page.clock.runFor(6000)
  await expect(shown.getByText('行程已结束')).toBeVisible()
  await expect(shown.getByText('部分轨迹仍在上传，里程以行程记录为准')).toBeVisible()
  await page.unroute(`**/${pointPath}`)
  await inTime(() => expect(shown.getByText('部分轨迹仍在上传')).toBeHidden({ timeout: 500 }))

  // Sending a point twice is allowed here, so the set drops repeats and keeps the order of first
  // arrival. The final return to 30.148 equals the first point and vanishes too, which leaves
  // four.
  const latitudes = backend.sent(pointPath).map(({ latitude }) => latitude)
  expect([...new Set(latitudes)]).toEqual([30.148, 30.1472, 30.1464, 30.1476])
  const day = { plate, day: inDays(0) }
  // Compared with all points received, not with the four distinct ones: each that reached the back
  // end must be in its record.
  expect(await backend.ask('康胜利', 'api/app/vehicle/vehicleManageApi/getVehicleTripLog', day)).toHaveLength(latitudes.length)
  const { list } = await backend.ask('毛军', 'api/app/vehicle/vehicleTripLogApi/vehicleTripLogRecord', day)
  expect(list).toMatchObject([{ peopleNum: 12, leaveSiteName: '北门游客中心', arriveSiteName: '北门游客中心' }])

  await open(page, '/pages/index/workList/vehicleMile/index')
  await photograph(page, '拍照识别')
  await shown.getByText('收车里程').click()
  for (const digit of '20999') await button(digit).click()
  await button('保存').click()
  // The typed mileage alone isn't enough. Saving is turned down until a photo of it is added.
  await expect(page.getByText('请上传车辆里程照片')).toBeVisible()
  await photograph(page, '添加')
  await button('保存').click()
  await expect(shown.getByText('谢谢，您辛苦了！')).toBeVisible()
  expect(backend.sent('api/app/vehicle/vehicleMileageReportApi/saveMileageReport').at(-1)).toMatchObject({
    plate,
    mileage: '20999',
    latitude: 30.148,
    address: '云岭风景区北门游客中心'
  })
})
