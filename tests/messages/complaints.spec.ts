/*
 * Follows a complaint between two phones, from the guard who files it to the manager who answers
 * and closes it, and back to the guard as a system message. A second test checks how recordings in
 * the list of complaints give way to each other. Progress is read from the pages alone; the back
 * end is only told when to refuse.
 */
import { accounts } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const info = 'pages/mine/mineList/info/infoList'

test('a complaint is given to somebody, answered and finished', async ({ page, context, signIn }) => {
  const other = await context.newPage()
  await Promise.all([signIn('guard'), signIn('manager', other)])
  const shown = page.locator('.page.shown')
  await open(page, `/${info}/user/complaint?type=SYS_USER&defendantUserId=${accounts.external.id}`)
  await shown.getByRole('textbox').fill('夜里反复发消息')
  await shown.getByRole('button', { name: '提交' }).click()
  await expect(page.locator('.page.shown.tab')).toBeVisible()

  const their = other.locator('.page.shown')
  await open(other, `/${info}/infoList`)
  await their.getByRole('button', { name: /^吐槽消息.*夜里反复发消息 ?1$/ }).click()
  await their.getByText('夜里反复发消息').click()
  const field = their.getByPlaceholder('请填写反馈信息')
  await field.fill('已和对方沟通')
  // A refused answer has to stay in the field, so that the second tap can send it without typing
  // it again.
  backend.behave('api/app/customerService/eventFeedback', { refuse: '系统繁忙' })
  await their.getByRole('button', { name: '提交' }).click()
  await expect(other.getByText('系统繁忙')).toBeVisible()
  await expect(field).toHaveValue('已和对方沟通')
  backend.behave('api/app/customerService/eventFeedback', {})
  await their.getByRole('button', { name: '提交' }).click()
  await expect(field).toHaveValue('')

  await their.getByRole('button', { name: '完成处理' }).click()
  await expect(other.getByText('提交成功')).toBeVisible()
  // The complaint is already finished, so the second tap has to be turned down.
  await their.getByRole('button', { name: '完成处理' }).click()
  await expect(other.getByText('提交失败')).toBeVisible()
  await other.goBack()
  await expect(their.getByText('夜里反复发消息')).toBeHidden()

  await shown.getByRole('button', { name: '系统消息' }).click()
  await expect(shown.getByText('您的投诉有新的回复：已和对方沟通')).toBeVisible()
})

test('one recording is heard at a time, and none beyond the list', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `/${info}/tease/tease`)
  const shown = page.locator('.page.shown')
  const pause = shown.getByRole('button', { name: '暂停' })
  await shown.getByRole('button', { name: '播放', exact: true }).first().click()
  await expect(pause).toHaveCount(1)
  // The recording being played now shows 暂停, so the first 播放 is that of the next one. A single 暂停
  // afterwards means that the earlier recording has stopped.
  await shown.getByRole('button', { name: '播放', exact: true }).first().click()
  await expect(pause).toHaveCount(1)
  await shown.getByText('暂无文字吐槽').click()
  await page.goBack()
  await expect(shown.getByRole('button', { name: '播放', exact: true })).toHaveCount(2)
})
