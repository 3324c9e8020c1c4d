/*
 * Checks the page of an article: praise and favourites, comments and their threads, the report of
 * how long it was read, and sharing. The tests make the back end refuse, delay, fail or lose its
 * answer, and then compare what the page shows with the requests that the back end has taken.
 * Reading is reported on leaving the page, so those tests go back before they look for it. Two
 * tests use a second window, once for another user and once to see that both windows together
 * report only once.
 */
import type { Locator, Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const details = '/pages/index/workList/news/details/details'
const praise = 'api/app/study/studyApi/chapterPraise'
const save = 'api/app/study/studyApi/saveChapterComment'

const shown = (page: Page) => page.locator('.page.shown')
/**
 * The name has to match as a whole, so a button whose longer name contains it isn't taken.
 */
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true })

test('praise and favourites follow the finger, and are taken back when they fail', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, `${details}?id=24`)
  // A locator looks for its element anew at each use, so this one also serves for the article
  // opened later on.
  const mark = button(page, '点赞').last()
  await expect(mark).toHaveAttribute('aria-pressed', 'false')
  // The first request is still on its way during the next two taps. They take the praise back and
  // give it again, so in the end nothing is left to send and one request is enough.
  backend.behave(praise, { delay: 300 })
  await mark.click()
  await expect(mark).toHaveAttribute('aria-pressed', 'true')
  await mark.click()
  await mark.click()
  await expect.poll(() => backend.sent(praise)).toEqual([{ id: '24', type: 'CHAPTER' }])
  await button(page, '收藏').click()

  await open(page, '/pages/mine/mineList/news/news?index=1')
  await expect(shown(page).getByRole('tab', { name: '点赞' })).toHaveAttribute('aria-selected', 'true')
  await shown(page).getByRole('article').filter({ hasText: '灭火器会用' }).click()
  backend.behave('api/app/study/studyApi/chapterRemovePraise', { refuse: '系统繁忙' })
  // The mark goes off at once and has to come back on when the refusal arrives.
  await mark.click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  await expect(mark).toHaveAttribute('aria-pressed', 'true')
  await expect(button(page, '收藏')).toHaveAttribute('aria-pressed', 'true')
})

test('people discuss an article, and how long it was read is told once', async ({ page, context, signIn }) => {
  await signIn('guard')
  await open(page, `${details}?id=2`)
  const comments = shown(page).locator('section').getByRole('article')
  await expect(comments.first()).toContainText('北坡第三个转弯处背阴')

  const field = shown(page).getByRole('textbox')
  // Acts as a keyboard of the given height: the visible part of the window shrinks by it, and the
  // page is told. The property must stay configurable, or the second call couldn't set it again.
  const keyboard = (height: number) =>
    page.evaluate((height) => {
      Object.defineProperty(visualViewport, 'height', { value: innerHeight - height, configurable: true })
      visualViewport!.dispatchEvent(new Event('resize'))
    }, height)
  await keyboard(300)
  await expect.poll(async () => (await field.boundingBox())!.y).toBeLessThan(544)
  await keyboard(0)
  // A lone space counts as empty.
  await field.fill(' ')
  await button(page, '发送').click()
  await expect(page.getByText('评论不能为空')).toBeVisible()
  backend.behave(save, { refuse: '评论太频繁' })
  await field.fill('石阶已经撒过了')
  await button(page, '发送').click()
  await expect(page.getByText('评论太频繁')).toBeVisible()
  backend.behave(save, {})
  // Nothing is typed again here, so this works only if the refused text was still in the field.
  await button(page, '发送').click()
  await expect(comments.first()).toContainText('石阶已经撒过了')
  await expect(field).toHaveValue('')
  await comments.last().scrollIntoViewIfNeeded()
  // Reaching the last one loads what is left of them.
  await expect(comments).toHaveCount(14)

  const other = await context.newPage()
  await signIn('manager', other)
  await open(other, `${details}?id=2`)
  await shown(other).getByRole('article').filter({ hasText: '石阶已经撒过了' }).getByRole('button', { name: '回复' }).click()
  const thread = other.getByRole('dialog')
  await thread.getByRole('textbox').fill('辛苦了')
  await thread.getByRole('button', { name: '发送' }).click()
  // The comment itself comes first in its thread, with the answers below it.
  await expect(thread.getByRole('article')).toHaveCount(2)
  await thread.getByRole('article').last().getByRole('button', { name: '回复' }).click()
  await expect(thread.getByRole('textbox')).toHaveAttribute('placeholder', '回复 李清')
  await thread.getByRole('textbox').fill('明天继续')
  await thread.getByRole('button', { name: '发送' }).click()
  // The newest answer stands right below the comment, so the earlier one has moved down.
  await expect(thread.getByRole('article').nth(1)).toContainText('回复李清:')
  // srcId names the comment that the thread hangs on, and replyId the one that is answered. Both
  // are empty for a comment on the article, equal for an answer to the comment, and different for
  // an answer to an answer.
  const [first, second, third] = backend.sent(save).map(({ replyId, srcId }) => ({ replyId, srcId }))
  expect(first).toEqual({ replyId: '', srcId: '' })
  expect(second!.replyId).toBe(second!.srcId)
  expect(third!.srcId).toBe(second!.srcId)
  expect(third!.replyId).not.toBe(third!.srcId)
  // Going back closes the thread and leaves the article open.
  await other.goBack()
  await expect(thread).toHaveCount(0)
  await expect(shown(other).getByRole('article').filter({ hasText: '石阶已经撒过了' })).toContainText('2回复')

  // Nothing is reported while the article is still open; leaving it sends the time.
  expect(backend.sent('api/app/study/studyApi/read')).toEqual([])
  await page.goBack()
  await expect
    .poll(() => backend.sent('api/app/study/studyApi/read'))
    .toEqual([{ chapterId: '2', time: expect.stringMatching(/^\d+$/) }])
})

test('a comment arrives once when its reply gets lost, and an unfinished one stays where it was written', async ({
  page,
  signIn
}) => {
  const replyList = 'api/app/study/studyApi/replyList'
  await signIn('guard')
  await open(page, `${details}?id=2`)
  // Works for the field of the article as well as for the one in a thread, depending on where it
  // looks.
  const write = async (within: Locator, text: string) => {
    await within.getByRole('textbox').fill(text)
    await within.getByRole('button', { name: '发送' }).click()
  }
  const thread = page.getByRole('dialog')
  const openThread = () =>
    shown(page).getByRole('article').filter({ hasText: '已学习' }).getByRole('button', { name: '回复' }).click()

  backend.behave(save, { lose: true })
  await write(shown(page), '收到，谢谢')
  await expect(page.getByText('评论成功')).toBeVisible()
  await expect(shown(page).getByText('收到，谢谢')).toHaveCount(1)
  // The comment was stored although no answer came, so a second request would have made it appear
  // twice.
  expect(backend.sent(save)).toHaveLength(1)

  backend.behave(save, {})
  backend.behave(replyList, { status: 500 })
  await openThread()
  await expect(thread.getByRole('button', { name: '刷新' })).toBeVisible()
  backend.behave(replyList, {})
  // The answers couldn't be loaded, but writing one still works, and then both the comment and the
  // new answer are there without a refresh.
  await write(thread, '我也是')
  await expect(thread.getByRole('article')).toHaveCount(2)
  await thread.getByRole('textbox').fill('还有一点')
  await thread.getByRole('button', { name: '关闭' }).click()
  // The unfinished text belongs to the thread and must not turn up below the article.
  await expect(shown(page).getByRole('textbox')).toHaveValue('')
  // Another text in the article's field must not replace the one that waits in the thread.
  await shown(page).getByRole('textbox').fill('明天')
  await shown(page).getByRole('textbox').blur()
  await expect(button(page, '收藏')).toBeVisible()
  await openThread()
  await expect(thread.getByRole('textbox')).toHaveValue('还有一点')
})

test('an article that was read counts once, whatever becomes of the answer, and not for the night', async ({
  page,
  context,
  signIn
}) => {
  const read = 'api/app/study/studyApi/read'
  const counted = () => backend.sent(read).map(({ chapterId }) => chapterId)
  // Both windows of the browser know what waits.
  await context.addInitScript(() => Object.defineProperty(window, 'sessionStorage', { value: localStorage }))
  // From here on the app's timers move only as the test tells them; the pauses with waitForTimeout
  // still take real time and leave room for requests.
  await page.clock.install()
  await signIn('guard')
  const other = await context.newPage()
  // This window stays open beside the first and might send what waits as well.
  await other.goto('/')

  backend.behave('all', { status: 503 })
  // The article can still be opened while everything else fails, so the reading takes place but
  // can't be reported.
  backend.behave('api/app/study/studyApi/get', {})
  await open(page, `${details}?id=2`)
  await expect(shown(page).locator('article h1')).toBeVisible()
  // The article stays open for eight hours, and yet less than 60 may be reported for it further
  // down.
  await page.clock.fastForward('08:00:00')
  await page.goBack()
  await open(page, `${details}?id=24`)
  await expect(shown(page).locator('article h1')).toHaveText(/灭火器/)
  await page.goBack()
  await page.waitForTimeout(500)
  expect(counted()).toEqual([])

  backend.behave('all', {})
  backend.behave(read, { lose: true })
  // Half a minute later the waiting ones are tried again, in the order in which they were read.
  await page.clock.fastForward(30_000)
  await expect.poll(counted).toEqual(['2', '24'])
  await page.clock.fastForward(60_000)
  await page.waitForTimeout(500)
  // Both answers were lost, but neither window may report the articles a second time.
  expect(counted()).toEqual(['2', '24'])
  expect(Number(backend.sent(read)[0]!.time)).toBeLessThan(60)

  backend.behave(read, { refuse: '系统繁忙' })
  await open(page, `${details}?id=5`)
  await expect(shown(page).locator('article h1')).toBeVisible()
  // Listens to the whole context, because either window may be the one that tries.
  const nextRefusal = () => context.waitForEvent('response', (response) => response.url().includes(read))
  let refused = nextRefusal()
  await page.goBack()
  // The pauses grow with each refusal. The next response is awaited before the clock moves, or it
  // could be missed, and the half second lets the app set its timer first; set after the jump, it
  // would not run out in time.
  for (const pause of [30_000, 60_000]) {
    await refused
    await page.waitForTimeout(500)
    refused = nextRefusal()
    await page.clock.fastForward(pause)
  }
  await refused
  backend.behave(read, {})
  await page.waitForTimeout(500)
  await page.clock.fastForward(120_000)
  // The refused attempts leave no trace, and the article counts once.
  await expect.poll(counted).toEqual(['2', '24', '5'])
})

test('an article is shared under the address that the back end gives, or the user is told why not', async ({
  page,
  signIn
}) => {
  const share = 'api/app/study/studyApi/chapterShare'
  // Stands in for the share menu of the device: it succeeds at once and leaves the link on the
  // window, where the test can read it.
  await page.addInitScript(() =>
    Object.assign(navigator, { share: (link: object) => Promise.resolve(Object.assign(window, { shared: link })) })
  )
  await signIn('guard')
  await open(page, `${details}?id=2`)
  backend.behave(share, { refuse: '该文章仅限内部阅读' })
  await button(page, '分享').click()
  await expect(page.getByText('该文章仅限内部阅读')).toBeVisible()
  // A refusal ends with its message and opens nothing else.
  await expect(page.getByRole('dialog')).toHaveCount(0)
  backend.behave(share, {})
  await button(page, '分享').click()
  const shared = () => page.evaluate(() => (window as unknown as { shared?: { title: string; url: string } }).shared)
  // There is no link until the back end has given the address, so this asks repeatedly.
  await expect.poll(shared).toMatchObject({ title: '雨雪天步道防滑巡查要点，每位巡逻员必读' })
  // Whoever gets it may have no account.
  await page.goto((await shared())!.url)
  await expect(page.getByRole('heading')).toHaveText('雨雪天步道防滑巡查要点，每位巡逻员必读')
})
