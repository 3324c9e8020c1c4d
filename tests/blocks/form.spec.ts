/*
 * Fills in rows, choices, people and a table of fields on the form pages, and compares what a row
 * shows with the record that is stored. Both sides matter: a default that is shown but not stored
 * would be lost on sending. Wheels are opened as dialogs, and what is turned there counts only
 * after 确定.
 */
import type { Page } from '@playwright/test'
import { expect, open, test } from '../app.ts'

/**
 * Looks for part of the name, as a row's button is named by its title together with its value.
 */
const row = (page: Page, title: string) => page.getByRole('button', { name: title })
const wheels = (page: Page) => page.getByRole('dialog')

async function openFamily(page: Page, family: string) {
  await open(page, `/pages/developer/blocks?family=${family}`)
}

test('rows show and store the same', async ({ page, signIn }) => {
  await signIn('guard')
  await openFamily(page, 'FormRows')
  const record = page.locator('pre')

  await expect(record).toContainText('"level": "NORMAL"')
  await expect(record).toContainText('"birthday": "2020-02-29"')
  // The default is the current day, so only its form can be compared, in the row and in the
  // record.
  await expect(row(page, '申领日期')).toContainText(/\d{4}-\d\d-\d\d/)
  await expect(record).toContainText(/"today": "\d{4}-\d\d-\d\d"/)

  // The row cannot be used before its choices arrive. With them come the defaults, and the unit is
  // shown as 个 but stored as "7".
  await expect(row(page, '存放仓库')).toBeDisabled()
  await row(page, 'Let them arrive').click()
  await expect(row(page, '存放仓库')).toContainText('游客中心仓库')
  await expect(row(page, '计量单位')).toContainText('个')
  await expect(record).toContainText('"unit": "7"')

  const minutes = page.getByLabel('计划用时')
  // 0 is too low and becomes 1 at once.
  await minutes.fill('0')
  await expect(minutes).toHaveValue('1')
  const keyboard = await page.context().newCDPSession(page)
  // Composes 02 as an input method does, then commits it behind the 1, which gives 102. A
  // correction in the middle of composing would spoil the text.
  await keyboard.send('Input.imeSetComposition', { text: '02', selectionStart: 2, selectionEnd: 2 })
  await keyboard.send('Input.insertText', { text: '02' })
  await expect(minutes).toHaveValue('102')

  const reason = page.getByLabel('请假事由')
  await reason.fill('')
  // Of the 145 letters typed, 140 are kept.
  await reason.pressSequentially('x'.repeat(145))
  await expect(page.getByText('140/140')).toBeVisible()

  await page.getByLabel('周二上班').check()
  await page.getByLabel('紧急').check()
  await expect(record).toContainText('"level": "EMERGENCY"')
  // Ticking Tuesday adds it after Monday and replaces nothing.
  await expect(record).toContainText(/"MONDAY",\s+"TUESDAY"/)
})

test('a field stays in sight when the keyboard takes the room where it was', async ({ page, signIn }) => {
  await signIn('guard')
  await openFamily(page, 'FormRows')
  const reason = page.getByLabel('请假事由')
  await reason.click()
  // A lower window stands in for a keyboard on the screen. The field must be moved to stay wholly
  // visible in the 300 pixels left.
  await page.setViewportSize({ width: 390, height: 300 })
  await expect(reason).toBeInViewport({ ratio: 1 })
})

test('a choice changes only when it is confirmed', async ({ page, signIn }) => {
  await signIn('guard')
  await openFamily(page, 'FormRows')
  const meeting = row(page, '会议时间')

  await meeting.click()
  await wheels(page).getByText('02月').click()
  // Going back drops the turned wheel, so the meeting stays in January.
  await page.goBack()
  await expect(wheels(page)).toBeHidden()
  await expect(meeting).toContainText('2027-01-31 09:30')

  await meeting.click()
  await wheels(page).getByText('02月').click()
  await wheels(page).getByText('确定').click()
  // February 2027 has no 31st, so the day falls to the 28th while the time is kept.
  await expect(meeting).toContainText('2027-02-28 09:30')

  await row(page, '请假类型').click()
  // A radio button, unlike the wheels, is stored at its click.
  await page.getByRole('radio', { name: '年假' }).click()
  await expect(page.locator('pre')).toContainText('"type": "ANNUAL"')
})

test('people are picked, ticked and taken out', async ({ page, signIn }) => {
  await signIn('guard')
  await openFamily(page, 'FormPeople')

  await row(page, '移除周立').click()
  await expect(row(page, '移除周立')).toBeHidden()
  await row(page, '接班人').click()
  await page.getByRole('checkbox', { name: '王敏' }).click()
  // The tick alone is not enough; the person appears in the row after 确定.
  await row(page, '确定').click()
  await expect(row(page, '接班人')).toContainText('王敏')

  const approver = page.getByText('approver').locator('..')
  await expect(page.getByText('没有可选择人员')).toBeVisible()
  // A single candidate is taken without a tick.
  await row(page, 'One may approve').click()
  await expect(approver).toHaveText('approver1')
  await row(page, 'Two may approve').click()
  await page.getByRole('checkbox', { name: '周立' }).first().click()
  await expect(approver).toHaveText('approver0')
})

test('a table of fields edits the record', async ({ page, signIn }) => {
  await signIn('guard')
  await openFamily(page, 'FormFields')
  await page.getByLabel('身份证号').fill('11010519491231002X')
  await page.getByLabel('女').check()
  const record = page.getByText('{"idCard"')
  // One text spans four neighbouring fields, so both edits are checked together with the name and
  // age between and after them.
  await expect(record).toContainText('"idCard":"11010519491231002X","name":"王敏","sex":"F","age":"ALL"')
})
