/*
 * Checks the attendance figures against a mock back end whose answers can be delayed or refused
 * and whose received requests can be read back. Most tests open a page by its address, act on it,
 * and then compare both what is shown and what was asked for. Days are counted from today, so the
 * expectations move along with the calendar. A setting made with behave stays until an empty one
 * replaces it, which is how a failed part is allowed to succeed on the next try.
 */
import type { Page } from '@playwright/test'
import { dayAt, inDays } from '../../backend/moments.ts'
import { rangeOf } from '../../src/core/periods.ts'
import { backend, expect, open, test } from '../app.ts'

const stats = '/pages/index/workList/stats/'
const shown = (page: Page) => page.locator('.page.shown')
const button = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name })

async function chooseDepartment(page: Page, from: string, to: string) {
  await shown(page).getByRole('button', { name: from, exact: true }).click()
  await page.getByRole('dialog').getByText(to).click()
}

test('whoever clocks in late is in the figures at once, and a tap leads to the punch', async ({ page, signIn }) => {
  const shifts = await backend.ask('王敏', 'api/app/work/clockInApi/schedulingUserList', {})
  // The punch is saved through the back end before the manager signs in, so the figures have to
  // include it on first load. At 09:10 it counts as 40 minutes late, reckoned from 08:30.
  await backend.ask('王敏', 'api/app/work/clockInApi/saveClockInLog', {
    clockInType: 'IN',
    day: inDays(0),
    time: '09:10:00',
    schedulingId: shifts.find(({ showTitle }) => showTitle.startsWith('早班'))!.schedulingId,
    latitude: 30.148,
    longitude: 118.17,
    todaySteps: 0
  })
  await signIn('manager')
  // The browser's clock stands at ten, after the punch, whatever the hour at which the test runs.
  await page.clock.setFixedTime(dayAt(0, '10:00'))
  await open(page, `${stats}attendance/attendance`)
  await button(page, /迟到人数/).click()
  await expect(button(page, /王敏/)).toContainText('迟到40分钟')
  await button(page, /王敏/).click()
  await expect(button(page, `${inDays(0)} 迟到`)).toBeVisible()
  await button(page, /上班打卡 09:10:00/).click()
  await expect(shown(page).getByRole('heading', { name: '打卡详情' })).toBeVisible()
})

test('another department starts every list anew, each when it is looked at', async ({ page, signIn }) => {
  const list = 'api/app/statistics/workStatisticsApi/userTypeList'
  await signIn('manager')
  await open(page, `${stats}attendance/roster`)
  await expect(button(page, /周立/)).toBeVisible()
  await shown(page).getByRole('tab', { name: '普通职员' }).click()
  await expect(button(page, /赵建国/)).toBeVisible()
  await chooseDepartment(page, '安保部', '票务部')
  await expect(button(page, /苏婷/)).toBeVisible()
  // Three requests are one for the first tab, one for the second and one for the new department in
  // the tab that is open. The first tab is not asked for again until it is chosen below, and must
  // then show nobody from the old department.
  expect(backend.sent(list)).toHaveLength(3)
  await shown(page).getByRole('tab', { name: '全部人员' }).click()
  await expect(button(page, /蒋丽娟/)).toBeVisible()
  await expect(button(page, /周立/)).toHaveCount(0)
})

test('the answer to an earlier period never stands under the present one', async ({ page, signIn }) => {
  const operation = 'api/app/statistics/workStatisticsApi/monthStatistics'
  await signIn('manager')
  await open(page, `${stats}attendance/reportForm`)
  const present = shown(page).locator('.bars')
  await expect(present).toBeVisible()
  const ofThisMonth = await present.textContent()

  // The earlier month is made slow and the delay is lifted before stepping back to the present
  // one, so the answers can arrive in the opposite order of the questions.
  backend.behave(operation, { delay: 700 })
  await button(page, '上一个').click()
  await expect.poll(() => backend.sent(operation).length).toBe(1)
  backend.behave(operation, {})
  await button(page, '下一个').click()
  await expect.poll(() => backend.sent(operation).length).toBe(3)
  await page.waitForTimeout(300)
  // The text is compared once, after the pause. An assertion that retries could pass before the
  // late answer had a chance to replace the figures.
  expect(await present.textContent()).toBe(ofThisMonth)

  // The people behind a figure are those of the month, and one tap away those of the present week.
  await present.getByRole('button').first().click()
  await button(page, '周').click()
  // Only the last request counts here, as the month was asked for before it. The range runs from
  // Monday to Sunday: for 2024-05-15 it would be 2024-05-13 to 2024-05-19.
  await expect
    .poll(() => backend.sent('api/app/statistics/workStatisticsApi/monthUserStatistics').at(-1))
    .toMatchObject({ searchType: 'WEEK', ...rangeOf('week', inDays(0)) })
})

test('the people of another day are told of that day, and never under the name of the next tab', async ({ page, signIn }) => {
  const before = inDays(-3)
  const counts = 'api/app/statistics/workStatisticsApi/attendanceUserStatistics'
  await signIn('manager')
  await open(page, `${stats}attendance/station?deptId=102&date=${before}`)
  const ring = shown(page).locator('.ring')
  await expect(ring).toContainText('排班人数')
  // The delay begins only after the first tab is loaded. It leaves a second in which the ring must
  // still carry the old name with the old figures, before both change together.
  backend.behave(counts, { delay: 1000 })
  await shown(page).getByRole('tab', { name: '上班打卡' }).click()
  await expect(ring).toContainText('排班人数')
  await expect(ring).toContainText('上班打卡')
  // Both tabs ask for the day in the address; a request for today would show that the day got lost
  // on changing tabs.
  expect(backend.sent(counts).map(({ day }) => day)).toEqual([before, before])

  await button(page, /上班：/)
    .first()
    .click()
  await expect(shown(page).getByRole('heading', { name: before })).toBeVisible()
  expect(backend.sent('api/app/statistics/statisticsCommonApi/calendarCommon')).toMatchObject([{ day: before }])
})

test('a part that fails leaves the others in place and can be tried again', async ({ page, signIn }) => {
  const operation = 'api/app/statistics/workStatisticsApi/leaveTypeProportion'
  backend.behave(operation, { refuse: '系统正在维护，今天18:00以后恢复，请到时再试' })
  await signIn('manager')
  await open(page, `${stats}attendance/attendance`)
  await expect(button(page, '考勤情况')).toBeVisible()
  const part = shown(page).locator('.rows').filter({ hasText: '系统正在维护' })
  // Content higher than its box would make the difference positive, so zero means that the long
  // message isn't cut off.
  expect(await part.evaluate((card) => card.scrollHeight - card.clientHeight), 'its words have room').toBe(0)
  backend.behave(operation, {})
  await button(page, '刷新').click()
  await expect(button(page, '请假事由占比')).toBeVisible()
})

test('an empty answer is no failure, and a list of departments that failed can be loaded again', async ({ page, signIn }) => {
  await signIn('manager')
  // The answer reports success and merely has no data, so the part must say that there is nothing
  // instead of offering to load again.
  await page.route('**/leaveTypeProportion?**', (route) =>
    route.fulfill({ json: { error: false, code: 0, msg: '', data: null } })
  )
  await open(page, `${stats}attendance/attendance`)
  await expect(shown(page).locator('section').filter({ hasText: '请假事由占比' })).toContainText('暂无数据')
  // Nothing may come as an empty list or as null, and both have to lead to the same words.
  for (const [path, data] of Object.entries({ getGroupPlan: [], signType: null })) {
    await page.route(`**/${path}*`, (route) => route.fulfill({ json: { error: false, code: 0, msg: '', data } }))
  }
  for (const path of ['clockIn/scheduling/scheduling', 'signIn/signInClassify/signInClassify']) {
    await open(page, `${stats}${path}`)
    await expect(shown(page)).toContainText('暂无数据')
  }

  // Only the list of departments is refused. The people still load for the department in the
  // address, and loading again brings back the department's name.
  backend.behave('api/app/common/commonApi/userDeptList', { refuse: '系统繁忙' })
  await open(page, `${stats}attendance/station?deptId=102`)
  await expect(button(page, /周立/)).toBeVisible()
  backend.behave('api/app/common/commonApi/userDeptList', {})
  await button(page, '重新加载').click()
  await expect(button(page, /^安保部$/)).toBeVisible()
})

test('an export is opened under its whole name, and says so when it cannot be', async ({ page, signIn }) => {
  await signIn('manager')
  // The period asked for ends two days ahead, but the request must end today: a range from -3 to
  // +2 is sent as -3 to 0. The file name below carries the shortened range too.
  await open(page, `${stats}attendance/exportForm?deptId=102&st=${inDays(-3)}&et=${inDays(2)}`)
  await button(page, '生成报表').click()
  await expect(shown(page).getByRole('heading', { name: '导出记录' })).toBeVisible()
  expect(backend.sent('api/app/work/workAttendanceLog/exportExcel')).toEqual([
    { deptId: '102', startDay: inDays(-3), endDay: inDays(0) }
  ])
  // The download is awaited from before the click, as the event would be missed if it fired first.
  const download = page.waitForEvent('download')
  await button(page, '立即打开').first().click()
  expect((await download).suggestedFilename()).toBe(`安保部考勤明细 ${inDays(-3)}~${inDays(0)}.csv`)

  // From here on file requests break off, so the same button that just worked has to report the
  // failure.
  await page.route('**/files/**', (route) => route.abort())
  await button(page, '立即打开').first().click()
  await expect(page.getByText('打开失败，请稍后再试！')).toBeVisible()
})
