/*
 * Checks the pages behind the message centre: notices, warnings, the centre itself and
 * rectification notices. Each test signs in and then changes how single paths of the back end
 * answer; such a change holds until an empty one replaces it. What the user sees is compared with
 * what has arrived at the back end, above all where an answer fails or gets lost.
 */
import { backend, expect, open, test } from '../app.ts'

const info = 'pages/mine/mineList/info/infoList'
const list = 'api/app/system/message/getNotification'
const read = 'api/app/system/message/readMessage'

test('each notice stands there once, leads to its page, and counts as read once it has arrived', async ({ page, signIn }) => {
  // All notices share their text, so counting that text counts the notices. Only the seconds tell
  // them apart, and the last two have even those in common, :21.
  const notice = { title: '请假审批', content: '王敏提交了请假申请', subType: 'LEAVE', applyId: '' }
  // The last two read the same.
  const notices = Array.from({ length: 13 }, (_, index) => ({
    ...notice,
    date: `2026-10-01 08:00:${10 + Math.min(index, 11)}`
  }))
  // One has come between the first answer and the next, which moves the others on.
  let missing = 1
  await page.route(`**/${list}?*`, (route) => {
    const { searchParams } = new URL(route.request().url())
    const [pageNumber, pageSize] = ['pageNumber', 'pageSize'].map((name) => Number(searchParams.get(name))) as [number, number]
    // The first answer leaves out the newest notice, and later ones hold it. With ten to a page
    // the first brings numbers 1 to 10 and the second starts with 10 again, so one comes twice and
    // number 0 is still to be found.
    const content = notices.slice(missing).slice((pageNumber - 1) * pageSize, pageNumber * pageSize)
    missing = 0
    return route.fulfill({ json: { code: 0, data: { content } } })
  })
  await signIn('manager')
  const shown = page.locator('.page.shown')
  await shown.getByRole('button', { name: '工作通知' }).click()
  await shown.getByText(notice.content).last().scrollIntoViewIfNeeded()
  await expect(shown.getByText(notice.content)).toHaveCount(13)
  // Going from end to end and back gives the list every chance to load again and so to repeat
  // something.
  for (const place of [0, 12, 0, 12]) await shown.getByText(notice.content).nth(place).scrollIntoViewIfNeeded()
  await expect(shown.getByText(notice.content)).toHaveCount(13)
  expect(backend.sent(read)).toContainEqual({ type: 'WORK' })
  await shown.getByText(notice.content).first().click()
  // The notice has no id, and still has a page to go to.
  await expect(shown).toHaveAttribute('data-page', 'pages/index/workList/approval/leave/index')
})

test('what can’t be read isn’t marked as read', async ({ page, signIn }) => {
  await signIn('manager')
  // The list itself has loaded by now; only the notices behind it are refused.
  backend.behave(list, { refuse: '系统繁忙' })
  const shown = page.locator('.page.shown')
  await shown.getByRole('button', { name: '工作通知' }).click()
  await expect(shown.getByText('加载失败')).toBeVisible()
  // Had they been marked here, the count would be gone though nobody has seen them.
  expect(backend.sent(read)).toEqual([])
  backend.behave(list, {})
  await shown.getByRole('button', { name: '刷新' }).click()
  await expect(shown.getByText('王敏提交了请假申请')).toBeVisible()
  await page.goBack()
  // Now that they were shown, the 5 behind the preview has to be gone.
  await expect(shown.getByRole('button', { name: '工作通知' })).not.toContainText(/审批5$/)
})

test('a warning shows what was tapped', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `/${info}/earlywarn/earlywarn`)
  const shown = page.locator('.page.shown')
  await shown.getByText('西门围栏22:40有人翻越').click()
  await expect(shown.getByRole('heading', { level: 1 })).toHaveText('越界侦测')
  await expect(shown.getByText('西门围栏22:40有人翻越')).toBeVisible()
})

test('the message centre keeps up by itself and tells of a lost connection once', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `/${info}/infoList`)
  const shown = page.locator('.page.shown')
  // This goes to the back end directly and not through the page, so the page can learn of it only
  // by asking on its own.
  await backend.ask('王敏', 'api/app/system/message/sendMessage', { content: '到岗了', userId: '6' })
  await expect(shown.getByText('到岗了')).toBeVisible()
  backend.behave('api/app/system/message/getMessageIndex', { disconnect: true })
  await expect(page.getByText('网络不给力')).toBeVisible()
  await expect(page.getByText('网络不给力')).toBeHidden()
  // The connection is still broken during this pause, so a message for every failed attempt would
  // show up again here.
  await page.waitForTimeout(1500)
  await expect(page.getByText('网络不给力')).toBeHidden()
  await expect(shown.getByText('到岗了')).toBeVisible()
})

test('a rectification notice is answered by a phrase of one’s own, and submitted with its reason', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `/${info}/abarbeitung/details?id=1`)
  const shown = page.locator('.page.shown')
  await shown.getByRole('button', { name: '快速回复' }).click()
  await shown.getByRole('button', { name: '添加' }).click()
  // The signs %, ?, & and = have a meaning in addresses and forms, so the phrase arrives whole
  // only if it is encoded and decoded properly.
  await shown.getByRole('textbox').fill('已加固100%，请复查?&=')
  await shown.getByRole('button', { name: '完成' }).click()
  await shown.getByRole('button', { name: '已加固100%，请复查?&=' }).click()
  const reply = 'api/app/inspect/rectificationNoticeApi/reply'
  backend.behave(reply, { refuse: '系统繁忙' })
  await shown.getByRole('button', { name: '发送' }).click()
  // After a refusal the text stays in the field, which is why it can be sent again without typing.
  await expect(shown.getByPlaceholder('请输入消息')).toHaveValue('已加固100%，请复查?&=')
  // It got there, though its answer gets lost.
  backend.behave(reply, { lose: true })
  await shown.getByRole('button', { name: '发送' }).click()
  // Unlike the refusal, a lost answer ends with an empty field and the reply in the list, since
  // the back end has it.
  await expect(shown.getByPlaceholder('请输入消息')).toHaveValue('')
  await expect(shown.getByRole('paragraph').filter({ hasText: '已加固100%' })).toBeVisible()

  await shown.getByRole('button', { name: '提交审批流程' }).click()
  await shown.getByRole('checkbox', { name: '林静' }).click()
  await shown.getByPlaceholder('请输入整改审批理由').fill('护栏已换新')
  await shown.getByRole('button', { name: '提交整改审批单' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  // The sent request may hold more fields than these; just the two are compared.
  expect(backend.sent('api/app/inspect/rectificationNoticeApi/submitApproval')[0]).toMatchObject({
    applyId: '1',
    approvalContent: '护栏已换新'
  })
})
