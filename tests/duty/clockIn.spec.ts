/*
 * Goes through clocking in and out in a browser, with the clock, the position and the back end
 * under the tests' control. A punch takes two presses, one to open the dialog and one to confirm
 * it, and much of this is about what may go wrong in between or right after: no network, a lost
 * answer, a refusal, midnight. What the page claims is compared with the punches the back end has
 * noted and with the isClockIn entry in the session storage.
 */
import type { Page } from '@playwright/test'
import { dayText } from '../../src/core/dates.ts'
import { dayAt } from '../../backend/moments.ts'
import { backend, expect, open, setTime, test } from '../app.ts'

const clockIn = 'pages/index/workList/clockIn/'
const verify = 'api/app/work/clockInApi/verifyClockInLog'
const save = 'api/app/work/clockInApi/saveClockInLog'

const shown = (page: Page) => page.locator('.page.shown')
const button = (page: Page, name: string) => shown(page).getByRole('button', { name })
/**
 * The storage holds text, so this gives 'true' or 'false' as a string, or null as long as nothing
 * has been written.
 */
const isClockIn = (page: Page) => page.evaluate(() => sessionStorage.getItem('isClockIn'))

/**
 * The time is set first, so that the page already loads with it and offers the shifts that suit
 * it.
 */
async function openMap(page: Page, time: string) {
  await setTime(page, time)
  await open(page, `/${clockIn}clockIn/clockIn`)
}

/**
 * Leaves the dialog with the good news open; whoever wants to go on with the page behind it has to
 * close it first.
 */
async function punch(page: Page, name: '上班打卡' | '下班打卡') {
  await button(page, name).click()
  await button(page, '确定打卡').click()
  await expect(page.getByRole('dialog')).toContainText(`${name}成功`)
}

test('a guard clocks in at the gate and finds the punch in the calendar and on its own map', async ({ page, signIn }) => {
  await signIn('guard')
  await openMap(page, '08:20:15')
  await expect(page.getByRole('radio', { name: '早班' })).toBeChecked()
  await expect(shown(page).getByText('云岭风景区北门游客中心')).toBeVisible()
  // Leaflet draws its vector shapes as paths in this pane, so this counts the shapes on the map.
  await expect(shown(page).locator('.leaflet-overlay-pane path')).toHaveCount(4)

  await punch(page, '上班打卡')
  expect(await isClockIn(page)).toBe('true')
  await button(page, '查看打卡记录').click()
  const today = dayText(dayAt(0))
  await expect(button(page, `${today} 正常`)).toHaveAttribute('aria-pressed', 'true')
  await expect(shown(page).getByRole('listitem')).toContainText('上班 08:20:15')

  await button(page, '返回').click()
  await expect(shown(page).getByRole('heading', { name: '今日上班班次' })).toBeVisible()
  await button(page, '打卡时间：08:20:15').click()
  await expect(shown(page).getByRole('heading', { name: '上班打卡：08:20:15' })).toBeVisible()
  await expect(shown(page).locator('.marker')).toBeVisible()
})

test('a punch without a position is on no map, and a word says so', async ({ page, signIn }) => {
  await signIn('guard')
  const data = { latitude: null, longitude: null, showName: '上班打卡', time: '08:20:15' }
  await page.route('**/getClockInSign?*', (route) => route.fulfill({ json: { code: 0, data } }))
  await open(page, '/pages/index/workList/stats/attendance/detailsMap?id=1&type=CLOCKINLOG')
  await expect(shown(page).getByText('没有位置信息')).toBeVisible()
  await expect(shown(page).getByRole('heading', { name: '上班打卡：08:20:15' })).toBeVisible()
  // Once a tile has loaded the map is there, and only then does it mean something that no marker
  // is found.
  await expect(shown(page).locator('.leaflet-tile-loaded').first()).toBeVisible()
  await expect(shown(page).locator('.marker')).toHaveCount(0)
})

test('nothing is sent from outside the fences, or from where the user once was', async ({ page, context, signIn }) => {
  await signIn('guard')
  await context.setGeolocation({ latitude: 30.13, longitude: 118.17 })
  await openMap(page, '08:20:15')
  await button(page, '上班打卡').click()
  await expect(page.getByText('您不在打卡范围内')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()

  // Without the permission there is no new position, and the one from before the reload must not
  // stand in for it.
  await context.clearPermissions()
  await page.reload()
  await button(page, '取消').click()
  await button(page, '上班打卡').click()
  await expect(page.getByText('没有定位到您，请允许使用定位')).toBeVisible()
  // The first press asked the back end and learned that it was out of range. The second had no
  // position to ask about, so the count stays at 1.
  expect(backend.sent(verify)).toHaveLength(1)
})

test('a punch that got lost can be made again at once, one that was saved only after a while', async ({
  page,
  context,
  signIn
}) => {
  await signIn('guard')
  // Ten seconds before midnight, so that the dialog can stay open into the next day.
  await openMap(page, '23:59:50')
  await button(page, '上班打卡').click()
  await expect(page.getByRole('dialog')).toBeVisible()
  // The network goes only after the dialog has opened, so it is the confirmation that fails and
  // not the check before it.
  await context.setOffline(true)
  await button(page, '确定打卡').click()
  await expect(page.getByText('网络无连接，请检查网络设置！')).toBeVisible()
  await context.setOffline(false)

  backend.behave(save, { disconnect: true })
  // No time has passed on the page's clock. The wait of 15 seconds must not apply here, because
  // nothing was saved.
  await button(page, '上班打卡').click()
  await button(page, '确定打卡').click()
  await expect(page.getByText('网络不给力，请检测网络设置！')).toBeVisible()
  expect(await isClockIn(page)).not.toBe('true')

  backend.behave(save, {})
  await button(page, '上班打卡').click()
  // Midnight passes while the dialog is open. It has to show the new time, and the punch has to be
  // saved under the following day, not the one on which the dialog was opened.
  await page.clock.setFixedTime(dayAt(1, '00:00:05'))
  await expect(page.getByRole('dialog')).toContainText('00:00:05')
  await button(page, '确定打卡').click()
  await button(page, '关闭').click()
  expect(backend.sent(save)).toEqual([expect.objectContaining({ day: dayText(dayAt(1)), time: '00:00:05' })])

  await button(page, '下班打卡').click()
  await button(page, '确定打卡').click()
  await expect(page.getByText('15秒内不能再次打卡！')).toBeVisible()
  // The punch was made at 00:00:05, so at 00:00:21 it is 16 seconds old and the limit of 15 is
  // over.
  await page.clock.setFixedTime(dayAt(1, '00:00:21'))
  await punch(page, '下班打卡')
  expect(await isClockIn(page)).toBe('false')
})

test('a punch that was saved shows up, even when its answer got lost', async ({ page, signIn }) => {
  await signIn('guard')
  await openMap(page, '08:20:15')
  await page.route(`**/${save}`, async (route) => {
    // The request does reach the back end, and only its answer is thrown away. The page has to
    // find out for itself that the next punch is the one at the end of the shift.
    await route.fetch()
    await route.abort()
  })
  await button(page, '上班打卡').click()
  await button(page, '确定打卡').click()
  await expect(button(page, '下班打卡')).toBeVisible()
  expect(await isClockIn(page)).toBe('true')
})

test('whoever tries again hears of a punch whose answer got lost, and hours later makes the next one', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  const state = 'api/app/work/clockInApi/getClockInType'
  const press = async (time: string) => {
    await setTime(page, time)
    await button(page, '打卡').last().click()
  }
  const loseAnswer = async () => {
    backend.behave(save, { lose: true })
    // Waiting for the dialog first lets the press before it finish its own requests; from here on
    // the page can't ask for the state either, and so can't tell whether the punch was saved.
    await expect(page.getByRole('dialog')).toContainText('确定打卡')
    backend.behave(state, { disconnect: true })
    await button(page, '确定打卡').click()
    await expect(page.getByText('没有收到回复，可能已经送达')).toBeVisible()
    backend.behave(state, {})
  }
  await open(page, '/pages/work/workIndex')
  await press('08:20:15')
  await loseAnswer()
  await press('08:21:00')
  // The second press, 45 seconds later, reports the punch of 08:20 instead of making another.
  await expect(page.getByText('上班打卡成功 08:20')).toBeVisible()
  await press('16:31:00')
  await loseAnswer()
  // By now 84 minutes have gone by since 16:31. The lost answer is no longer news, so the press
  // goes on to the next punch.
  await press('17:55:00')
  await expect(page.getByRole('dialog')).toContainText('确定上班打卡？')
  expect(backend.sent(save)).toMatchObject([
    { clockInType: 'IN', time: '08:20:15' },
    { clockInType: 'OUT', time: '16:31:00' }
  ])
})

test('nobody clocks in on the shift that has just ended', async ({ page, signIn }) => {
  await signIn('manager')
  await openMap(page, '08:20:00')
  await punch(page, '上班打卡')
  await button(page, '关闭').click()
  // Clocking out at 17:40 ends the shift, which must then no longer be offered for clocking in.
  await page.clock.setFixedTime(dayAt(0, '17:40:00'))
  await punch(page, '下班打卡')
  await button(page, '关闭').click()
  await expect(button(page, '上班打卡')).toBeVisible()
  await expect(page.getByRole('radio')).toHaveCount(0)
  await page.clock.setFixedTime(dayAt(0, '19:00:00'))
  await punch(page, '上班打卡')
  const [start, end, extra] = backend.sent(save).map(({ schedulingId }) => schedulingId)
  expect(start).toBeTruthy()
  // The punch at the end belongs to the shift of the one at the start. The one at 19:00 has no
  // shift to belong to, so its id is empty.
  expect(end).toBe(start)
  expect(extra).toBe('')
})

test('what the back end refuses to tell takes no shift away, and leaves nobody on duty who has gone', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  // Without a name for the place, punching has to work all the same.
  await page.route('**/geocode?*', (route) => route.fulfill({ json: { code: 0, data: null } }))
  await openMap(page, '08:20:15')
  await page.getByRole('radio', { name: '晚班' }).click()
  backend.behave('api/app/work/clockInApi/schedulingUserList', { refuse: '系统繁忙' })
  await button(page, '上班打卡').click()
  await button(page, '不打卡').click()
  await expect(page.getByRole('status').getByText('系统繁忙')).toBeVisible()
  // The shift was picked by hand, so a list that can't be fetched again must not put another in
  // its place.
  await expect(page.getByRole('radio', { name: '晚班' })).toBeChecked()
  await punch(page, '上班打卡')
  await button(page, '关闭').click()
  await expect(shown(page).getByText('晚班 18:00 - 22:00')).toBeVisible()

  // After clocking out the page can't ask for the state, so it has to go by the punch it has just
  // made.
  backend.behave('api/app/work/clockInApi/getClockInType', { refuse: '系统繁忙' })
  await page.clock.setFixedTime(dayAt(0, '22:01:00'))
  await punch(page, '下班打卡')
  await button(page, '关闭').click()
  await expect(button(page, '上班打卡')).toBeVisible()
})

test('offers another try when the first request is refused', async ({ page, signIn }) => {
  await signIn('guard')
  const type = 'api/app/work/clockInApi/getClockInType'
  backend.behave(type, { refuse: '系统繁忙' })
  await openMap(page, '08:20:15')
  await expect(page.getByRole('status').getByText('系统繁忙')).toBeVisible()
  backend.behave(type, {})
  await button(page, '刷新').click()
  await expect(button(page, '上班打卡')).toBeVisible()
})

test('the calendar goes to the last day of a month that is shorter', async ({ page, signIn }) => {
  await signIn('guard')
  // February 2027 has 28 days, so the 30th becomes the 28th. A plain JavaScript date would run
  // over to 2 March.
  await page.clock.setFixedTime(new Date('2027-01-30T09:00:00+08:00'))
  await open(page, `/${clockIn}recordList/recordListNew`)
  await button(page, '2027年1月').click()
  await page.getByText('02月').click()
  await button(page, '确定').click()
  await expect(button(page, '2027-02-28')).toHaveAttribute('aria-pressed', 'true')
  // The requests follow the tap at some later moment, so the last one is looked up again until it
  // fits.
  await expect
    .poll(() => backend.sent('api/app/work/workAttendanceLog/getAttendanceLogByDay').at(-1))
    .toEqual({ day: '2027-02-28' })
  await expect
    .poll(() => backend.sent('api/app/work/workAttendanceLog/getAttendanceLogByMonth').at(-1))
    .toEqual({ month: '2027-02' })
})
