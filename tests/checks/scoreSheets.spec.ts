/*
 * Follows doubts about a department's score sheet through the browser: a guard raises one, a
 * sender answers it, and the manager accepts the score. Where a second person's part isn't what is
 * being tested, backend.ask plays it directly, and the page then has to show the outcome. The
 * tests also make sure that a text survives refusals, other dialogs and a reload, and that an
 * answer isn't sent twice when the response to it goes missing.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const sheet = '/pages/index/workList/departExam/detail/examScore'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * Without exact, Playwright also accepts names that merely contain the text. Dialogs aren't looked
 * for in here but on the page as a whole.
 */
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

test('a guard doubts the score, gets an answer, and the manager accepts it', async ({ page, context, signIn }) => {
  const reply = 'api/app/inspect/departmentQualityAssessmentScoreApi/reply'
  await signIn('guard')
  await open(page, `${sheet}?id=1&isSendPerson=false`)
  await expect(shown(page).getByRole('button', { name: '确认接收' })).toHaveCount(0)
  await press(page, '疑问反馈')
  const dialog = page.getByRole('dialog', { name: '疑问反馈' })
  await dialog.getByRole('textbox').fill('检查扣分多算了一项')
  // What couldn't be sent stays.
  backend.behave(reply, { refuse: '系统繁忙' })
  await dialog.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(dialog.getByRole('textbox')).toHaveValue('检查扣分多算了一项')
  backend.behave(reply, {})
  await dialog.getByRole('button', { name: '提交' }).click()
  await expect(shown(page)).toContainText('待回复')

  const accept = 'api/app/inspect/departmentQualityAssessmentScoreApi/accept'
  // Hiding the button isn't enough: the back end has to turn the request down as well.
  await expect(backend.ask('王敏', accept, { id: '1' })).rejects.toThrow('没有操作权限')
  const api = 'api/app/inspect/departmentQualityAssessmentScoreApi'
  const { replies } = await backend.ask('林静', `${api}/getAssessmentScore`, { id: '1' })
  // The last of the replies is the doubt that the guard has just sent, and its id ties the answer
  // to it.
  await backend.ask('林静', `${api}/replyMessage`, { replyId: replies.at(-1)!.id, content: '已更正', image: '' })
  // The manager gets a second page in the same context, which is handed to signIn, so the guard's
  // page isn't used for it.
  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, `${sheet}?id=1&isSendPerson=false`)
  await expect(shown(manager)).toContainText('回复1：已更正')
  await press(manager, '确认接收')
  await manager.getByRole('dialog').getByRole('button', { name: '确定' }).click()
  await expect(shown(manager)).toContainText('已接收')
  await expect(shown(manager).getByRole('button', { name: '疑问反馈' })).toHaveCount(0)
})

test('a sender always gets to what they have sent, and answers there', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, '/pages/index/workList/departExam/index')
  await shown(page).getByPlaceholder('请输入关键字').fill('nothing is called this')
  await expect(shown(page).getByText('暂无数据').first()).toBeVisible()
  await shown(page).getByRole('tab', { name: '已发送' }).click()
  // The keyword that found nothing must be gone after the change of tab, or it would hide the sent
  // sheets too.
  await expect(shown(page).getByPlaceholder('请输入关键字')).toHaveValue('')
  await shown(page).getByRole('article').filter({ hasText: '待回复' }).click()
  await press(page, '回复')
  await page.getByPlaceholder('回复：汪秀英').fill('已核实，下月补回')
  await page.getByRole('dialog').getByRole('button', { name: '提交' }).click()
  await expect(shown(page)).toContainText('回复1：已核实，下月补回')
  await expect(shown(page)).toContainText('未接收')
})

test('what is written about one doubt stays with it, and is sent once', async ({ page, signIn }) => {
  const api = 'api/app/inspect/departmentQualityAssessmentScoreApi'
  // A second doubt on the same sheet gives two dialogs of the same name, between which a draft
  // could get mixed up.
  await backend.ask('汪秀英', `${api}/reply`, { assessmentScoreId: '2', content: '投诉也多算了一次', image: '' })
  const answerTo = (content: string) =>
    shown(page).getByRole('article').filter({ hasText: content }).getByRole('button', { name: '回复' }).click()
  const sheetOpen = page.getByRole('dialog', { name: '回复' })
  await signIn('manager')
  await open(page, `${sheet}?id=2&isSendPerson=true&isSend=0`)
  await answerTo('当天整改')
  await sheetOpen.getByRole('textbox').fill('已核实')
  await sheetOpen.getByRole('button', { name: '添加' }).click()
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await chooser).setFiles([{ name: 'proof.svg', mimeType: 'image/svg+xml', buffer }])
  const photos = sheetOpen.getByRole('button', { name: '查看图片' })
  // The photo has to be in place before the dialog closes, as it is part of the draft expected
  // further down.
  await expect(photos).toHaveCount(1)
  await sheetOpen.getByRole('button', { name: '关闭' }).click()

  await answerTo('投诉也多算了一次')
  await expect(sheetOpen.getByRole('textbox')).toHaveValue('')
  await expect(photos).toHaveCount(0)
  // Reloading clears whatever the page held in memory, so text and photo can only come back from
  // what was stored.
  await page.reload()
  await answerTo('当天整改')
  await expect(sheetOpen.getByRole('textbox')).toHaveValue('已核实')
  await expect(photos).toHaveCount(1)

  // The back end saves the answer but its response gets lost. The page still has to show the
  // answer, and a single request must have done it.
  backend.behave(`${api}/replyMessage`, { lose: true })
  await sheetOpen.getByRole('button', { name: '提交' }).click()
  await expect(shown(page)).toContainText('回复1：已核实')
  expect(backend.sent(`${api}/replyMessage`)).toHaveLength(1)
})
