/*
 * Checks the news: choosing and ordering channels, playing videos in the feed, and narrowing a
 * channel to a category. Most tests open the news as a user would and then follow both the screen
 * and the requests. The order of the requests matters in several places, since it tells whether a
 * channel was loaded anew or kept.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const list = 'api/app/study/studyApi/list'
const read = 'api/app/study/studyApi/read'
const editor = 'api/app/study/studyApi/getUserChannelAndRecommendedChannel'

const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true }).click()
const channels = (page: Page) => shown(page).getByRole('tab')
const openNews = (page: Page) => page.getByRole('navigation').getByRole('button', { name: '资讯' }).click()

test('channels are put in order by hand, and the news begin anew with them', async ({ page, signIn }) => {
  await signIn('guard')
  backend.behave('api/app/study/studyApi/getUserChannel', { refuse: '系统繁忙' })
  await openNews(page)
  await expect(shown(page).getByRole('button', { name: '刷新' })).toBeVisible()
  backend.behave('api/app/study/studyApi/getUserChannel', {})
  // Leaving the tab and coming back is enough to load the channels after a failure; nobody has to
  // press refresh.
  await page.getByRole('navigation').getByRole('button', { name: '工作台' }).click()
  await openNews(page)
  await expect(channels(page)).toHaveText(['推荐', '景区要闻', '安全生产', '服务之星', '通知公告', '学习园地'])
  await channels(page).nth(2).click()
  await expect(shown(page).getByRole('tabpanel', { name: '安全生产' }).getByRole('article').first()).toBeVisible()
  await channels(page).nth(0).click()
  await channels(page).nth(2).click()
  const asked = () => backend.sent(list).map(({ chapterTypeId }) => chapterTypeId)
  // Channel 3 was opened twice but asked for once, so its articles are kept while switching.
  expect(asked()).toEqual(['1', '3'])

  backend.behave(editor, { status: 500 })
  await press(page, '选择频道')
  // As long as the lists haven't arrived, there is nothing that could be saved.
  await expect(shown(page).getByRole('button', { name: '保存' })).toBeDisabled()
  backend.behave(editor, {})
  await press(page, '刷新')
  await press(page, '移除通知公告')
  await press(page, '职工之家')
  const items = shown(page).getByRole('listitem')
  // The removed channel is gone, and the added one stands at the end.
  await expect(items).toHaveText(['推荐', '景区要闻', '安全生产', '服务之星', '学习园地', '职工之家'])
  // Gives a point inside the item, 30 to the right of its corner and 22 below it.
  const middle = async (index: number) => {
    const { x, y } = (await items.nth(index).boundingBox())!
    return [x + 30, y + 22] as const
  }
  // Both points are taken before the drag, because the items move during it.
  const [from, to] = [await middle(5), await middle(1)]
  await page.mouse.move(...from)
  await page.mouse.down()
  // The pointer rests before it moves, which makes this a long press and not a quick swipe.
  await page.waitForTimeout(400)
  await page.mouse.move(...to, { steps: 4 })
  // The others make room while the pointer is still down, before anything is saved.
  await expect(items.nth(1)).toHaveText('职工之家')
  await page.mouse.up()
  await press(page, '保存')
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(channels(page)).toHaveText(['推荐', '职工之家', '景区要闻', '安全生产', '服务之星', '学习园地'])
  await expect(channels(page).first()).toHaveAttribute('aria-selected', 'true')
  // The last request before was for channel 3. The first channel had been loaded too, but is asked
  // for again after saving.
  await expect.poll(() => asked().at(-1)).toBe('1')
})

test('who has no channels yet is led to them, though the reply holds no list', async ({ page, signIn }) => {
  await signIn('guard')
  backend.forgetLists()
  await openNews(page)
  await expect(shown(page)).toContainText('还没有频道')
  await shown(page).getByRole('button', { name: '选择频道' }).last().click()
  await expect(shown(page)).toContainText('我的频道')
})

test('one video plays at a time, as long as it is in sight', async ({ page, signIn }) => {
  await signIn('guard')
  await openNews(page)
  const panel = shown(page).getByRole('tabpanel', { name: '推荐' })
  const [star, pheasant] = ['她在检票口', '花溪来了'].map((title) => panel.getByRole('article').filter({ hasText: title }))
  const play = (article = star!) => article.getByRole('button', { name: '播放视频' }).click()
  // One entry for each video on the page, in the order of the page, and true while it runs.
  const playing = () => page.locator('video').evaluateAll((all) => all.map((video) => !(video as HTMLVideoElement).paused))

  await play()
  // There is just one entry, so the other articles have no video element until they are played.
  await expect.poll(playing).toEqual([true])
  await play(pheasant)
  await expect.poll(playing).toEqual([false, true])
  // The second video leaves the sight and stops; the first, back in sight, doesn't start by
  // itself.
  await panel.evaluate((area) => (area.scrollTop = 0))
  await expect.poll(playing).toEqual([false, false])
  await play()
  await expect.poll(playing).toEqual([true, false])
  await star!.getByRole('heading').click()
  await expect(shown(page).getByRole('heading', { level: 1 })).toHaveText(/^她在检票口/)
  // The opened article has a video of its own, the third, and it runs while those in the feed
  // stand still.
  await expect.poll(playing).toEqual([false, false, true])
  // Four videos were started but three reports went out, so one of the two later starts of article
  // 3 adds none.
  expect(backend.sent(read)).toEqual([{ chapterId: '3' }, { chapterId: '7' }, { chapterId: '3' }])
})

test('a video that could not be fetched plays once there is a net', async ({ page, context, signIn }) => {
  await signIn('guard')
  const films = '**/videos/*.mp4'
  let asked = 0
  await context.route(films, (route) => {
    asked += 1
    return route.abort()
  })
  await open(page, '/pages/index/workList/news/index/index')
  const play = shown(page).getByRole('button', { name: '播放视频' }).first()
  const video = page.locator('video')
  await play.click()
  await expect(page.getByText('视频无法播放')).toBeVisible()
  await expect(play).toBeVisible()
  // One tap makes one attempt; the app doesn't try again by itself.
  expect(asked).toBe(1)
  await context.unroute(films)
  await play.click()
  // A video can count as playing before it has any data, so the test looks at whether its time
  // moves on.
  await expect.poll(() => video.evaluate((element: HTMLVideoElement) => element.currentTime)).toBeGreaterThan(0)
})

test('every channel can be narrowed to a category, which stays with it', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/news/index/index')
  await channels(page).nth(2).click()
  await press(page, '全部分类')
  await press(page, '学习园地')
  await press(page, '应急救护')
  // The choice began in the third channel, but the category belongs to the sixth, so that one is
  // opened.
  await expect(channels(page).nth(5)).toHaveAttribute('aria-selected', 'true')
  await expect(shown(page).getByRole('tabpanel', { name: '学习园地' }).getByRole('article')).toHaveText([/心肺复苏/])
  // The narrowed list starts over at its first page and names both the channel and the category.
  expect(backend.sent(list).at(-1)).toMatchObject({ chapterTypeId: '6', secondLevelTypeId: '602', pageNumber: '1' })
})
