/*
 * Takes exams through the training pages while the back end is slow, refuses, loses replies or
 * can't be reached. A test sets that behaviour for the answer path, confirms an answer on the
 * page, and then compares what the page says with what the back end received or stored. A
 * behaviour stays in force until the next call for the same path, so its place among the steps
 * matters. Questions are reached in two ways: through an exam that is opened from the list, or
 * through the collection of questions not yet done.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const answer = 'api/app/exam/examRecordApi/examAnswer'
/**
 * Limits every search to the page in front, since pages further back in the history may hold
 * buttons of the same name.
 */
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()

async function openExam(page: Page, name: string) {
  await open(page, '/pages/index/workList/trainLab/trainLabIndex')
  await shown(page).getByRole('article').filter({ hasText: name }).click()
}

test('an exam is left and continued on another phone, where what was answered stays answered', async ({
  page,
  context,
  signIn
}) => {
  await signIn('guard')
  await openExam(page, '应急救护')
  await press(page, '下一题')
  await press(page, '下一题')
  await shown(page).getByRole('checkbox', { name: '解开衣领' }).click()
  await shown(page).getByRole('checkbox', { name: '立即灌下' }).click()
  await shown(page).getByRole('checkbox', { name: '移到阴凉处' }).click()
  backend.behave(answer, { delay: 300 })
  // The second click falls into the 300 ms in which the first answer is on its way. The comparison
  // with a list of exactly one request below fails if both clicks send.
  await shown(page).getByRole('button', { name: '确认答案' }).dblclick()
  await expect(shown(page)).toContainText('正确答案：A、B、C')
  await expect(shown(page)).toContainText('您的答案：A、B、D')
  // Three ticks travel as one string of letters. ABD against the right ABC makes this question a
  // wrong one, which the totals at the end of the test count.
  expect(backend.sent(answer)).toEqual([{ id: '2-3', examRecordId: '2-8', myAnswer: 'ABD' }])
  await expect(shown(page).getByRole('checkbox', { name: '解开衣领' })).toBeDisabled()

  const other = await context.newPage()
  await signIn('guard', other)
  await openExam(other, '应急救护')
  await press(other, '全部题目')
  // The second phone goes straight to question 3, the one answered on the first phone, and must
  // show that answer without having given it.
  await other.getByRole('dialog').getByRole('button', { name: '3', exact: true }).click()
  await expect(shown(other)).toContainText('您的答案：A、B、D')
  await press(other, '下一题')
  await shown(other).getByRole('radio', { name: '热敷' }).click()
  // A radio question keeps one choice, so this tap replaces the one before.
  await shown(other).getByRole('radio', { name: '冷敷' }).click()
  await press(other, '确认答案')
  await press(other, '下一题')
  // Confirming without a choice must only bring the hint. The question stays open and is answered
  // right after.
  await press(other, '确认答案')
  await expect(other.getByText('请选择答案')).toBeVisible()
  await shown(other).getByRole('radio', { name: '用嘴吸出毒液' }).click()
  await press(other, '确认答案')
  await press(other, '下一题')
  await expect(shown(other)).toContainText('你已做完最后一题')
  await expect(
    shown(other)
      .getByText(/做[对错]题数|未做题数/)
      .locator('..')
  ).toHaveText(['3做对题数', '2做错题数', '0未做题数'])
  await shown(other).getByRole('button', { name: '查看未做题' }).click()
  await expect(other.getByText('暂无对应题目')).toBeVisible()
  // The position 1/2 has to agree with the two wrong answers in the totals, 3 right + 2 wrong + 0
  // open being the five questions of the exam.
  await shown(other).getByRole('button', { name: '查看错题' }).click()
  await expect(shown(other)).toContainText('1/2')
})

test('an exam is begun once and loses no answer, be it refused, on its way or without a reply when the app is closed', async ({
  page,
  signIn
}) => {
  const confirm = async (role: 'radio' | 'checkbox', name: string) => {
    await shown(page).getByRole(role, { name }).click()
    await press(page, '确认答案')
  }
  // Reads the answers from the back end itself, in the order of the questions, so the page can't
  // vouch for its own success.
  const stored = async () => {
    const questions = await backend.ask('王敏', 'api/app/exam/examRecordApi/continueAnswer', { id: '3-8' })
    return questions.map(({ myAnswer }) => myAnswer)
  }

  await signIn('guard')
  await openExam(page, '服务礼仪')
  backend.behave(answer, { lose: true })
  await confirm('radio', '手掌向上')
  await expect(shown(page)).toContainText('正确答案：B')
  // The list comes a second late, so the exam is opened again around the time its new state is
  // still under way. Beginning it a second time would show as two startAnswer requests.
  backend.behave('api/app/exam/examRecordApi/list', { delay: 1000 })
  await page.goBack()
  await shown(page).getByRole('article').filter({ hasText: '服务礼仪' }).click()
  await press(page, '下一题')
  expect(backend.sent('api/app/exam/examRecordApi/startAnswer')).toHaveLength(1)

  backend.behave(answer, { refuse: '系统繁忙' })
  await confirm('radio', '解释规定')
  await expect(page.getByText('第2题未提交：系统繁忙')).toBeVisible()
  backend.behave(answer, { disconnect: true })
  // The same choice is confirmed again after the refusal, now without a connection. The answer is
  // then kept on the phone, and the page lets the user go on to question 3.
  await press(page, '确认答案')
  await expect(shown(page)).toContainText('答案已保存在手机上')
  await press(page, '下一题')
  await confirm('checkbox', '老人独自')
  await page.goBack()
  // Questions 2 and 3 are waiting. Question 1 isn't among them, although its reply was lost.
  await expect(shown(page)).toContainText('2道题的答案待提交')

  // Has to come before the reload, because the restarted app sends the waiting answers by itself
  // and would otherwise meet the broken connection again.
  backend.behave(answer, {})
  await page.reload()
  await expect(shown(page)).toContainText('您的进度为3/3')
  expect(await stored()).toEqual(['B', 'A', 'B'])
})

test('a question of an exam that is yet to be begun is answered by itself, also where the reply gets lost', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/trainLab/trainLabIndex')
  await shown(page).getByText('我的未做题').click()
  await press(page, '1/27')
  await page.getByRole('dialog').getByRole('button', { name: '23', exact: true }).click()
  backend.behave(answer, { lose: true })
  await shown(page).getByRole('radio', { name: '手掌向上' }).click()
  await press(page, '确认答案')
  await expect(shown(page)).toContainText('您的答案：B')
  // The reply was lost, yet the page shows the answer after a single request. It must have found
  // out in another way than by sending the answer again.
  expect(backend.sent(answer)).toHaveLength(1)

  await page.goBack()
  await shown(page).getByRole('article').filter({ hasText: '服务礼仪' }).click()
  await expect(shown(page)).toContainText('您的答案：B')
})

test('an answer that comes after the exam was closed is not told as right', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/trainLab/trainLabIndex')
  await shown(page).getByText('我的未做题').click()
  await shown(page).getByRole('radio', { name: '用水浇灭' }).click()
  backend.behave(answer, { refuse: '考试已结束' })
  // Looking up the exam is refused with the same words, so the page can't learn from there what
  // became of the answer and has to say that it wasn't submitted.
  backend.behave('api/app/exam/examRecordApi/continueAnswer', { refuse: '考试已结束' })
  await page.route('**/homePagePenetration?**', (route) =>
    route.fulfill({ json: { error: false, code: 0, msg: '', data: [] } })
  )
  await press(page, '确认答案')
  await expect(shown(page)).toContainText('答案未提交：考试已结束')
})
