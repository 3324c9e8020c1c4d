/*
 * Works through the pages for rectification notices in a browser, with the test back end behind
 * them. A test opens the list as the manager, acts as a user would, and then compares what the
 * page shows with the requests that backend.sent has noted. Failures are staged in two ways:
 * page.route cuts off the photo upload within the browser, while backend.behave makes the back end
 * refuse a reply until it is given an empty object.
 */
import { backend, expect, open, test } from '../app.ts'

const api = 'api/app/inspect/inspectRectificationNoticeApi'
const pages = '/pages/index/workList/rectificationNotice'

test('a notice is answered in words and photos, which outlast a refusal', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  // The route handler reads this on each upload, so setting it to false further down lets the
  // retry through without another route.
  let lost = true
  await page.route('**/common/upload', (route) =>
    lost ? route.abort() : route.fulfill({ json: { code: 0, url: '/photos/1.svg' } })
  )
  await signIn('manager')
  await open(page, `${pages}/index`)
  await shown.getByRole('article').filter({ hasText: '剩余完成时间：2天' }).click()
  await shown.getByRole('button', { name: '请填写回复信息' }).click()
  const sheet = page.getByRole('dialog', { name: '回复' })
  await sheet.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('回复内容不能为空！')).toBeVisible()
  await sheet.getByRole('textbox').fill('三处护栏都已加固')
  await sheet.getByRole('button', { name: '添加' }).click()
  // Waiting has to begin before the click that opens the chooser, or the event could pass unseen.
  // That is why the promise is awaited only afterwards.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await chooser).setFiles([{ name: 'rail.svg', mimeType: 'image/svg+xml', buffer }])
  await expect(sheet.getByText('重试')).toBeVisible()
  await sheet.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('还有1张照片没有上传成功')).toBeVisible()
  await page.getByRole('dialog', { name: '上传失败' }).getByRole('button', { name: '取消' }).click()
  // Declining to go on without the photo must leave the notice unanswered, so no reply may have
  // gone out by now.
  expect(backend.sent(`${api}/reply`)).toEqual([])

  lost = false
  await sheet.getByText('重试').click()
  await expect(sheet.getByText('重试')).toBeHidden()
  backend.behave(`${api}/reply`, { refuse: '系统繁忙' })
  await sheet.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(sheet.getByRole('textbox')).toHaveValue('三处护栏都已加固')
  backend.behave(`${api}/reply`, {})
  await sheet.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('回复成功')).toBeVisible()
  await expect(sheet).toBeHidden()
  await expect(shown).toContainText('已回复')
  await expect(shown.getByRole('listitem').filter({ hasText: '三处护栏都已加固' }).getByRole('button')).toHaveCount(1)
  // One entry, although it was submitted again after the refusal: the refused reply isn't among
  // those noted. The image is the address that the repeated upload returned.
  expect(backend.sent(`${api}/reply`)).toEqual([{ noticeId: '1', content: '三处护栏都已加固', image: '/photos/1.svg' }])
})

test('only the last of status, period and search counts', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const wanted = () => backend.sent(`${api}/list`).at(-1)
  const page1 = { pageNumber: '1', pageSize: '10' }
  await signIn('manager')
  await open(page, `${pages}/index`)
  await expect(shown.getByRole('article')).toHaveCount(10)
  await shown.getByPlaceholder('请输入关键字').fill('护栏')
  await expect(shown.getByRole('article')).toHaveCount(1)
  await shown.getByRole('button', { name: '回复状态' }).click()
  await shown.getByRole('button', { name: '已存档' }).click()
  await expect(shown.getByRole('article')).toHaveCount(7)
  await expect(shown.getByPlaceholder('请输入关键字')).toHaveValue('')
  // This expectation doesn't wait by itself. The count of 7 above does, and so makes sure that the
  // request for the new status has been sent. The keyword '护栏' must be missing from it.
  expect(wanted()).toEqual({ ...page1, replyStatus: '已存档' })
  await shown.getByPlaceholder('请输入关键字').fill('岗亭')
  await expect(shown.getByRole('article')).toHaveCount(1)
  // The other way round as well: typing a keyword drops the status, and the button shows its plain
  // label again.
  expect(wanted()).toEqual({ ...page1, keyWord: '岗亭' })
  await expect(shown.getByRole('button', { name: '回复状态' })).toBeVisible()
})

test('whoever isn’t responsible reads a notice, and an archived one is over for everybody', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, `${pages}/index`)
  for (const [title, text] of [
    ['花溪广场', '回复时间'],
    ['监控室', '已归档']
  ]) {
    await shown.getByRole('article').filter({ hasText: title }).click()
    // Waiting for the text comes first, since a count of 0 would also hold on a page that hasn't
    // loaded its notice yet.
    await expect(shown).toContainText(text!)
    await expect(shown.getByRole('button', { name: '请填写回复信息' })).toHaveCount(0)
    await page.goBack()
  }
})
