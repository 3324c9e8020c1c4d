/*
 * Registers, finds, changes and deletes facilities in the browser, and draws network lines by
 * tapping and by walking. The helpers act on the page that is shown, apart from `confirm`, which
 * answers the dialog above it. What was sent to the back end is compared with what was typed or
 * drawn, and after an edit with what was first saved. Positions come from the browser's faked
 * geolocation, starting at `here`.
 */
import type { Page } from '@playwright/test'
import { facilities, facilityNamed } from '../../backend/facilities/facilities.ts'
import { readPoints } from '../../src/core/points.ts'
import { backend, expect, open, test } from '../app.ts'
import { readingAt } from '../place.ts'

const folder = '/pages/index/workList/point'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * Exact, so a button whose name merely contains the given one isn't pressed.
 */
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const confirm = (page: Page, name = '确认') => page.getByRole('dialog').getByRole('button', { name }).click()
const field = (page: Page, name: string) => shown(page).getByPlaceholder(name, { exact: true })
const here = { latitude: 30.148, longitude: 118.17 }

/**
 * Moves the map straight up or down by that many pixels. A positive value pulls it down, so the
 * pin in the view comes to lie further north.
 */
async function drag(page: Page, by: number) {
  await page.mouse.move(120, 200)
  await page.mouse.down()
  await page.mouse.move(120, 200 + by, { steps: 5 })
  // A map that is let go at speed glides on.
  await page.waitForTimeout(200)
  await page.mouse.up()
}

test('a camera is registered under the pin, found by three letters, changed where it is, and deleted', async ({
  page,
  context,
  signIn
}) => {
  const save = 'api/app/facilities/facilitiesApi/saveCamera'
  await signIn('manager')
  await open(page, `${folder}/addPoint/addPoint`)
  await shown(page).getByRole('tab', { name: '监控设备' }).click()
  await expect(field(page, '请输入点位监控名称')).toBeVisible()
  await drag(page, 60)
  // Whoever has moved the map isn't followed any more.
  await context.setGeolocation(readingAt(30.15, 118.18))
  await field(page, '请输入点位监控名称').fill('QX7东墙球机')
  await field(page, '请输入位置信息').fill('北门东墙')
  await field(page, '请输入监控设备IP地址').fill('10.20.1')
  await field(page, '请输入登录密码').fill('s3cret')
  // The address has three parts instead of four, so the form refuses it and nothing is sent. The
  // camera read below is therefore the corrected one.
  await press(page, '保存点位信息')
  await expect(page.getByText('请输入正确的IP地址')).toBeVisible()
  await field(page, '请输入监控设备IP地址').fill('10.20.1.8')
  await press(page, '保存点位信息')
  await expect(page.getByText('是否继续添加')).toBeVisible()
  const [camera] = backend.sent(save)
  expect(camera).toMatchObject({ name: 'QX7东墙球机', tagIds: [], image: '', cameraTypeId: expect.any(String) })
  // The drag was vertical, so the longitude stays as it was. Had the map followed the new
  // position, it would be 118.18.
  expect(camera!.longitude).toBeCloseTo(here.longitude, 4)
  expect(camera!.latitude).toBeGreaterThan(here.latitude)
  expect(camera!.latitude).toBeLessThan(here.latitude + 0.001)
  // The password may not be left in either storage or in the address of the page.
  expect(await page.evaluate(() => JSON.stringify({ ...localStorage, ...sessionStorage }) + location.href)).not.toContain(
    's3cret'
  )
  await confirm(page)

  await press(page, '记录')
  await shown(page).getByRole('tab', { name: '监控设备' }).click()
  // In lower case, although the name was entered as QX7.
  await field(page, '请输入搜索内容').fill('qx7')
  const cameras = shown(page).getByRole('tabpanel', { name: '监控设备' }).getByRole('article')
  await expect(cameras).toHaveCount(1)
  await cameras.click()
  await expect(shown(page)).toContainText('北门东墙')
  await expect(shown(page)).not.toContainText('s3cret')
  await press(page, '编辑点位')
  await field(page, '请输入位置信息').fill('北门东墙二层')
  await page.waitForTimeout(300)
  await press(page, '保存点位信息')
  await expect(page.getByText('修改成功')).toBeVisible()
  // None of these was touched in the form, so the edit has to send them back unchanged. The page
  // doesn't show the password, yet it must not be lost.
  const { createDate, cameraTypeId, merchantId, scenicSpotId, direction, latitude, longitude, password } = camera!
  expect(backend.sent(save)[1]).toMatchObject({
    createDate,
    cameraTypeId,
    merchantId,
    scenicSpotId,
    direction,
    latitude,
    longitude,
    password,
    address: '北门东墙二层'
  })
  await expect(shown(page)).toContainText('北门东墙二层')
  backend.behave('api/app/facilities/facilitiesApi/delCamera', { lose: true })
  await press(page, '删除点位')
  await confirm(page)
  await expect(page.getByText('删除成功！')).toBeVisible()
  // The search is kept on the way back from the deleted camera, and the list no longer finds it.
  await expect(field(page, '请输入搜索内容')).toHaveValue('qx7')
  await expect(cameras).toHaveCount(0)
})

test('the course of a line is tapped, and stays when something else is changed', async ({ page, signIn }) => {
  const save = 'api/app/facilities/facilitiesApi/saveNetworkLine'
  const ground = shown(page).locator('.ground')
  await signIn('manager')
  await open(page, `${folder}/addPoint/addPoint`)
  await shown(page).getByRole('tab', { name: '网络线路' }).click()
  await press(page, '开始')
  await ground.click({ position: { x: 60, y: 100 } })
  // Changing the way of drawing in the middle of a line has to be confirmed. The tap after it adds
  // the second point.
  await press(page, '定位画线')
  await expect(page.getByText('正在画线，请先结束后再操作')).toBeVisible()
  await confirm(page)
  await ground.click({ position: { x: 300, y: 120 } })
  await field(page, '请输入网络线路名称').fill('东墙光缆')
  // An unfinished line isn't accepted: the drawing must be ended before saving works.
  await press(page, '保存点位信息')
  await expect(page.getByText('正在画线，请点击结束后再提交')).toBeVisible()
  await press(page, '结束')
  await confirm(page)
  await press(page, '保存点位信息')
  await expect(page.getByText('是否继续添加')).toBeVisible()
  const [line] = backend.sent(save)
  // The points are one string of numbers with commas between them, so two taps give four parts.
  expect(line!.points.split(',')).toHaveLength(4)
  await confirm(page)

  // The line just saved is expected first in the list. In the address `current=3` goes with a
  // network line, as 1 does with a camera.
  await open(page, `${folder}/addPoint/addPoint?type=update&current=3&id=${facilities[0]!.id}`)
  await field(page, '请输入线路容量').fill('48芯')
  await shown(page).getByRole('tab', { name: '监控设备' }).click()
  await expect(page.getByText('修改状态不可切换tab')).toBeVisible()
  await press(page, '保存点位信息')
  await expect(page.getByText('修改成功')).toBeVisible()
  // Only the capacity was edited, so the course must be the very string that was saved before.
  expect(backend.sent(save)[1]).toMatchObject({ points: line!.points, capacity: '48芯' })
})

test('a line is drawn by walking along it', async ({ page, context, signIn }) => {
  await signIn('manager')
  await open(page, `${folder}/addPoint/addPoint`)
  await shown(page).getByRole('tab', { name: '网络线路' }).click()
  await press(page, '定位画线')
  // Installed before the drawing starts, so that the timers it sets can be run forward instead of
  // being waited for.
  await page.clock.install()
  await press(page, '开始')
  // The last step is too short to count.
  for (const east of [0, 0.001, 0.002, 0.00205]) {
    await context.setGeolocation(readingAt(here.latitude, here.longitude + east))
    // Runs the page's timers for 5.1 s at each position. The pause after it is in real time.
    await page.clock.runFor(5100)
    await page.waitForTimeout(200)
  }
  await press(page, '结束')
  await confirm(page)
  await field(page, '请输入网络线路名称').fill('北墙光缆')
  await press(page, '保存点位信息')
  await expect(page.getByText('是否继续添加')).toBeVisible()
  const [line] = backend.sent('api/app/facilities/facilitiesApi/saveNetworkLine')
  // Four positions were given and three are kept. A point for the short step would appear as a
  // fourth entry.
  expect(readPoints(line!.points).map(({ longitude }) => longitude.toFixed(4))).toEqual(['118.1700', '118.1710', '118.1720'])
})

test('a facility that could not be loaded can not be saved over', async ({ page, signIn }) => {
  await signIn('manager')
  backend.behave('api/app/facilities/facilitiesApi/getCamera', { refuse: '系统繁忙' })
  await open(page, `${folder}/addPoint/addPoint?type=update&current=1&id=${facilityNamed('北门1号枪机').id}`)
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  // With no button to save, a form that was left empty by the failed request can't replace the
  // camera's data.
  await expect(shown(page).getByRole('button', { name: '保存点位信息' })).toHaveCount(0)
})
