/*
 * Covers signing in at posts and on outings, always as a guard. The post page offers arrival or
 * leave depending on the last sign-in, so many tests disturb that answer, the save or the position
 * and look at what the button does next. The outing tests deal with the form: when it is kept,
 * when it is out of date and what it needs before it is sent. Where midnight matters, the page's
 * clock is set by hand.
 */
import type { Page } from '@playwright/test'
import { dayText } from '../../src/core/dates.ts'
import { dayAt } from '../../backend/moments.ts'
import { backend, expect, open, test } from '../app.ts'

const pages = '/pages/index/workList/'
const save = 'api/app/work/signLogApi/savePostSignLog'
const nearby = 'api/app/work/signLogApi/scenicPostList'

const shown = (page: Page) => page.locator('.page.shown')
const button = (page: Page, name: string) => shown(page).getByRole('button', { name, exact: true })

test.beforeEach(async ({ signIn }) => signIn('guard'))

test('arrives at the nearest post and leaves it again, each with the day and time of that moment', async ({ page }) => {
  await page.clock.setFixedTime(dayAt(0, '23:59:50'))
  await open(page, `${pages}signIn/signIn/signIn`)
  await expect(page.getByRole('radio').first()).toBeChecked()
  // The page was opened ten seconds before midnight and the button is pressed ten seconds after.
  // The record must carry the time of the press.
  await page.clock.setFixedTime(dayAt(1, '00:00:10'))
  await button(page, '到岗签到').click()
  await expect(page.getByText(`到岗签到时间：${dayText(dayAt(1))} 00:00:10`)).toBeVisible()
  await expect(page.getByText('签到成功')).toBeHidden()
  await button(page, '离岗签到').click()
  await expect(page.getByRole('radio')).toHaveCount(5)

  const [arrival, leave] = backend.sent(save)
  // Compared in full, so a field too many would fail as well.
  expect(arrival).toEqual({
    signType: 'ARRIVEPOST',
    scenicPostId: expect.any(String),
    image: '',
    latitude: 30.148,
    longitude: 118.17,
    address: '云岭风景区北门游客中心',
    day: dayText(dayAt(1)),
    time: '00:00:10'
  })
  // The leave differs in its type alone, so it names the same post as the arrival.
  expect(leave).toEqual({ ...arrival, signType: 'LEAVEPOST' })

  await expect(page.getByText('签到成功')).toBeHidden()
  await button(page, '签到记录').click()
  await expect(shown(page).getByRole('article').first()).toContainText('游客中心安检岗（离岗）')
})

test('a leave stands beside its arrival where both have one id', async ({ page }) => {
  // Both entries have the id 1. A list that told its entries apart by id alone could show one in
  // place of two.
  const children = [
    { id: '1', time: '16:30:00' },
    { id: '1', time: '08:30:00' }
  ]
  await page.route('**/signLogList?*', (route) => {
    // Pages after the first are empty, which lets the list come to its end.
    const isFirst = route.request().url().includes('pageNumber=1&')
    return route.fulfill({ json: { code: 0, data: isFirst ? [{ date: '2027-01-03', week: '星期日', children }] : [] } })
  })
  await open(page, `${pages}signIn/recordList/recordList`)
  await expect(shown(page).getByRole('article')).toHaveCount(2)
})

test('shows five posts at first, and signs in at the one chosen', async ({ page }) => {
  await open(page, `${pages}signIn/signIn/signIn`)
  await expect(page.getByRole('radio')).toHaveCount(5)
  await button(page, '更多点位').click()
  await expect(page.getByRole('radio')).toHaveCount(6)
  await expect(page.getByRole('radio').first()).toBeChecked()
  // What the ground around the button hides can't be hit beside it.
  const { x, y } = (await button(page, '到岗签到').boundingBox())!
  // A point 60 pixels to the left of the button, level with its upper edge.
  await page.mouse.click(x - 60, y)
  await expect(page.getByRole('radio').first()).toBeChecked()
  await page.getByRole('radio', { name: '北门安检岗' }).click()
  await button(page, '到岗签到').click()
  await expect(shown(page).getByRole('heading', { name: '北门安检岗' })).toBeVisible()
})

test('waits for the last sign-in, and offers another try when it is refused', async ({ page }) => {
  const last = 'api/app/work/signLogApi/getLastSignLog'
  backend.behave(last, { refuse: '系统繁忙' })
  await open(page, `${pages}signIn/signIn/signIn`)
  await expect(page.getByRole('status').getByText('系统繁忙')).toBeVisible()
  // Without the last sign-in it is unknown whether an arrival or a leave is due, so nothing may be
  // sent yet.
  await expect(button(page, '到岗签到')).toBeDisabled()
  backend.behave(last, {})
  await button(page, '刷新').click()
  await expect(button(page, '到岗签到')).toBeEnabled()
})

test('a quick finger signs in once, and a lost connection leaves the way open', async ({ page }) => {
  await open(page, `${pages}signIn/signIn/signIn`)
  const tapTwice = async () => {
    await expect(button(page, '到岗签到')).toBeEnabled()
    // Both clicks happen in one go inside the page. Two clicks by Playwright would leave the page
    // time to disable the button in between.
    await button(page, '到岗签到').evaluate((element: HTMLElement) => {
      element.click()
      element.click()
    })
  }
  backend.behave(save, { disconnect: true })
  await tapTwice()
  await expect(page.getByText('网络不给力，请检测网络设置！')).toBeVisible()
  // The delay keeps the first save under way while the second click is handled.
  backend.behave(save, { delay: 200 })
  await tapTwice()
  await expect(button(page, '离岗签到')).toBeVisible()
  // The save that was cut off is not recorded, and the double tap adds one, not two.
  expect(backend.sent(save)).toHaveLength(1)
})

test('an arrival whose answer got lost is told as soon as that is known, and the next press signs nobody out', async ({
  page
}) => {
  const last = 'api/app/work/signLogApi/getLastSignLog'
  await open(page, `${pages}signIn/signIn/signIn`)
  await expect(button(page, '到岗签到')).toBeEnabled()
  backend.behave(save, { lose: true })
  // With the last sign-in cut off, too, the page can't find out whether the arrival was stored.
  backend.behave(last, { disconnect: true })
  await button(page, '到岗签到').click()
  await expect(page.getByText('没有收到回复，可能已经送达')).toBeVisible()
  // The place is measured while the button still has this name. A search by name would fail once
  // the label has changed, whereas a finger hits the spot whatever it says.
  const { x, y, width, height } = (await button(page, '到岗签到').boundingBox())!
  backend.behave(last, {})
  // What the button says may change while the finger is on its way.
  await page.mouse.click(x + width / 2, y + height / 2)
  await expect(page.getByText('签到成功')).toBeVisible()
  await expect(button(page, '离岗签到')).toBeEnabled()
  // The press only brought the news of the arrival; had it counted as a leave, there would be two
  // entries.
  expect(backend.sent(save)).toHaveLength(1)
})

test('asks for no posts from a place where the user once was', async ({ page, context }) => {
  await context.clearPermissions()
  // Puts an old position into the storage, then loads the page anew so that the app starts with
  // it. It must not stand in for a real reading.
  await page.evaluate(() => sessionStorage.setItem('currentLocation', '{"latitude":30.148,"longitude":118.17}'))
  await page.reload()
  await open(page, `${pages}signIn/signIn/signIn`)
  await expect(page.getByRole('status').getByText('没有定位到您，请允许使用定位')).toBeVisible()
  await expect(button(page, '到岗签到')).toBeDisabled()
  // Not even a request with the old position may go out.
  expect(backend.sent(nearby)).toEqual([])

  await button(page, '取消').click()
  await context.grantPermissions(['geolocation'])
  // Once permission is given, refreshing is enough; the page needn't be opened again.
  await button(page, '刷新').click()
  await expect(button(page, '到岗签到')).toBeEnabled()
})

async function photograph(page: Page) {
  // The wait starts before the click, since the event could otherwise pass unnoticed.
  const camera = page.waitForEvent('filechooser')
  await button(page, '添加').click()
  const picture = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await camera).setFiles([{ name: 'gate.svg', mimeType: 'image/svg+xml', buffer: picture }])
}

test('what the form fills in by itself, however late, is nothing to keep', async ({ page }) => {
  // The sign-in types arrive half a second late and one is then chosen by the form itself, after
  // the user has already touched the page.
  backend.behave('api/app/work/signLogApi/allSignType', { delay: 500 })
  await open(page, `${pages}outSignIn/outSignIn/outSignIn`)
  await shown(page).getByText('备注信息').first().click()
  await expect(shown(page).getByRole('button', { name: '签到类型' })).toContainText('外出办事')
  await page.goBack()
  // Going back leaves the form at once, because nothing in it was entered by the user.
  await expect(shown(page)).not.toHaveAttribute('data-page', /outSignIn/)
})

test('yesterday’s photo proves nothing today, though its form has stayed open', async ({ page }) => {
  await page.clock.setFixedTime(dayAt(0, '19:00:00'))
  await open(page, `${pages}outSignIn/outSignIn/outSignIn`)
  await photograph(page)
  const photo = shown(page).getByRole('button', { name: '查看图片' })
  // A first visit to the records on the same evening shows that the photo normally survives
  // leaving the form and coming back.
  await button(page, '签到记录').click()
  await page.goBack()
  await expect(photo).toBeVisible()
  await button(page, '签到记录').click()
  // The second return falls on the next morning, and now the photo must be gone.
  await page.clock.setFixedTime(dayAt(1, '08:00:00'))
  await page.goBack()
  await expect(page.getByText('已过时，请重新填写')).toBeVisible()
  await expect(photo).toBeHidden()
})

test('signs in on an outing with a photo, and finds it among the records and on the map', async ({ page }) => {
  await open(page, `${pages}outSignIn/outSignIn/outSignIn`)
  await page.getByPlaceholder('请输入备注信息').fill('领取对讲机电池')
  await button(page, '确认签到').click()
  await expect(page.getByText('请至少上传一张照片')).toBeVisible()
  // The form is stopped in the page, before anything reaches the backend.
  expect(backend.sent(save)).toEqual([])

  await photograph(page)
  await button(page, '确认签到').click()
  await expect(page.getByText('签到成功')).toBeVisible()
  await expect(shown(page)).toHaveAttribute('data-page', 'pages/work/workIndex')
  expect(backend.sent(save)).toMatchObject([
    { signType: 'GOOUT', signTypeId: '1', description: '领取对讲机电池', image: expect.stringMatching(/^\/files\/.+svg$/) }
  ])

  await open(page, `${pages}outSignIn/recordList/recordList`)
  const record = shown(page).getByRole('article').first()
  await expect(record).toContainText('备注：领取对讲机电池')
  await record.getByRole('button', { name: '查看图片' }).click()
  await expect(page.getByRole('button', { name: '保存图片' })).toBeVisible()
  // The picture opens on top of the records, so the page below stays the same and going back
  // closes only the picture.
  await expect(shown(page)).toHaveAttribute('data-page', /outSignIn/)
  await page.goBack()
  await record.getByText('外出办事').click()
  await expect(shown(page)).toHaveAttribute('data-page', /details1$/)
  await expect(shown(page).getByText('云岭风景区北门游客中心')).toBeVisible()
})
