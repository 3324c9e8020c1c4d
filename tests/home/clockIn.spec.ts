/*
 * Plays the clock-in button of the workbench through a working day, with fixed times, changed
 * positions and broken connections. A click leads to verifyClockInLog, then to a dialog, and its
 * agreement to saveClockInLog; backend.sent shows how far each attempt got. The app keeps its
 * state in sessionStorage under isClockIn, which the tests read along. Each test starts at
 * 08:20:15 on the guard's workbench, and a behaviour set with backend.behave lasts until the next
 * one for the same path.
 */
import type { Page } from '@playwright/test'
import { dayAt } from '../../backend/moments.ts'
import { backend, expect, setTime, test } from '../app.ts'

const verify = 'api/app/work/clockInApi/verifyClockInLog'
const save = 'api/app/work/clockInApi/saveClockInLog'

/**
 * The name has to match exactly, since the buttons of the dialog contain the same word.
 */
const clockInButton = (page: Page) => page.getByRole('button', { name: '打卡', exact: true })
/**
 * Storage holds text, so the result is 'true', 'false' or null, not a boolean.
 */
const isClockIn = (page: Page) => page.evaluate(() => sessionStorage.getItem('isClockIn'))

test.beforeEach(async ({ page, signIn }) => {
  // Set before signing in, so that the app starts with this time.
  await setTime(page, '08:20:15')
  await signIn('guard')
  await page.getByRole('button', { name: '工作台' }).click()
})

test('clocks in and out on the same shift, and is followed in between', async ({ page }) => {
  await clockInButton(page).click()
  await expect(page.getByRole('dialog', { name: '确定上班打卡？' })).toContainText('云岭风景区北门游客中心')
  await page.getByRole('button', { name: '不打卡' }).click()
  expect(backend.sent(save)).toEqual([])

  await clockInButton(page).click()
  await expect(page.getByRole('dialog')).toContainText('08:20:15')
  // The dialog stays open while the time moves on. It must show, and later save, the moment of
  // agreement and not the one at which it was opened.
  await page.clock.setFixedTime(dayAt(0, '08:31:00'))
  await expect(page.getByRole('dialog')).toContainText('08:31:00')
  await page.getByRole('button', { name: '确定打卡' }).click()
  await expect(page.getByRole('dialog')).toContainText('08:31 上班打卡成功')
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(page.getByRole('listitem').filter({ hasText: '上班 08:31:00' })).toContainText('迟到')
  expect(await isClockIn(page)).toBe('true')

  await page.clock.setFixedTime(dayAt(0, '16:40:00'))
  await clockInButton(page).click()
  await expect(page.getByRole('dialog', { name: '确定下班打卡？' })).toBeVisible()
  await page.getByRole('button', { name: '确定打卡' }).click()
  await page.getByRole('button', { name: '查看打卡记录' }).click()
  await expect(page.locator('.page.shown')).toHaveAttribute('data-page', /recordListNew$/)
  expect(await isClockIn(page)).toBe('false')
  // The punch that was declined left no trace, so the list holds one entry for coming and one for
  // going, both with the same schedulingId.
  const [started, ended] = backend.sent(save)
  expect(ended).toMatchObject({ clockInType: 'OUT', time: '16:40:00', schedulingId: started!.schedulingId })
})

test('sends nothing from an old place or from outside, and says so', async ({ page, context }) => {
  await clockInButton(page).click()
  await page.getByRole('button', { name: '不打卡' }).click()
  await context.clearPermissions()
  // Where somebody was a moment ago will do.
  await page.clock.setFixedTime(dayAt(0, '08:24:00'))
  await clockInButton(page).click()
  await expect(page.getByText('没有定位到您，请允许使用定位')).toBeVisible()
  // Still the one question from the first click: the position from 08:20:15 is too old after 3
  // minutes and 45 seconds, and without a new one the back end isn't asked.
  expect(backend.sent(verify)).toHaveLength(1)

  await page.getByRole('button', { name: '取消' }).click()
  await context.grantPermissions(['geolocation'])
  await context.setGeolocation({ latitude: 30.13, longitude: 118.17 })
  await clockInButton(page).click()
  // Waiting for this message first gives the next line its meaning, as a dialog that hasn't opened
  // yet would count as hidden, too.
  await expect(page.getByText('您不在打卡范围内')).toBeVisible()
  await expect(page.getByRole('dialog')).toBeHidden()
})

test('a quick finger punches once, and a lost connection leaves the way open', async ({ page }) => {
  const tapTwice = (name: string) =>
    page.getByRole('button', { name, exact: true }).evaluate((button: HTMLElement) => {
      // Both clicks run within one call in the page, so the second comes before a pending update
      // could disable or remove the button.
      button.click()
      button.click()
    })

  backend.behave(save, { disconnect: true })
  await tapTwice('打卡')
  await tapTwice('确定打卡')
  await expect(page.getByText('网络不给力，请检测网络设置！')).toBeVisible()
  expect(backend.sent(verify)).toHaveLength(1)
  expect(await isClockIn(page)).not.toBe('true')

  // The slow answer keeps the first request open while the second tap falls.
  backend.behave(save, { delay: 200 })
  await tapTwice('打卡')
  await tapTwice('确定打卡')
  await expect(page.getByText('上班打卡成功')).toBeVisible()
  // The attempt without a connection never reached the back end and isn't counted.
  expect(backend.sent(save)).toHaveLength(1)
})

test('a punch that was saved shows up, even when its answer got lost', async ({ page }) => {
  const state = 'api/app/work/clockInApi/getClockInType'
  // Unlike disconnect, lose lets the back end save the punch and only withholds the answer.
  backend.behave(save, { lose: true })
  await clockInButton(page).click()
  const agree = page.getByRole('button', { name: '确定打卡' })
  await expect(agree).toBeVisible()
  // Set only once the dialog is open, so that it disturbs nothing before the agreement. The app
  // then can't ask at once what became of the punch.
  backend.behave(state, { disconnect: true })
  await agree.click()
  await expect(page.getByText('没有收到回复，可能已经送达')).toBeVisible()
  await expect(page.getByRole('listitem').filter({ hasText: '上班 08:20:15' })).toBeVisible()

  // Whoever tries again doesn't clock out by that.
  backend.behave(state, {})
  await clockInButton(page).click()
  await expect(page.getByText('上班打卡成功 08:20')).toBeVisible()
  expect(await isClockIn(page)).toBe('true')
  // The second try found the punch by asking for the state and sent no other.
  expect(backend.sent(save)).toHaveLength(1)
})

test('clocks in without a shift where the back end has none, but not while it cannot be asked', async ({ page }) => {
  const shifts = 'api/app/work/clockInApi/schedulingUserList'
  backend.behave(shifts, { disconnect: true })
  await clockInButton(page).click()
  await expect(page.getByText('网络不给力，请检测网络设置！')).toBeVisible()
  expect(backend.sent(verify)).toEqual([])
  // A refusal is an answer: there is no shift, and the dialog opens all the same. A broken
  // connection leaves that unknown, so above not even the place was verified.
  backend.behave(shifts, { refuse: '今日没有排班' })
  await clockInButton(page).click()
  await expect(page.getByText('今日没有排班')).toBeVisible()
  await expect(page.getByRole('dialog', { name: '确定上班打卡？' })).toBeVisible()
})
