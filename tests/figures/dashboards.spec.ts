/*
 * Walks through the dashboards as a manager and checks what they show against what they asked the
 * back end for. Answers are changed in two ways: behave makes an operation of the mock back end
 * fail, while page.route replaces a reply with one made up in the test. Either has to be in place
 * before the action that sends the request. Counting requests matters as much as reading the
 * screen, since a figure asked for twice or for the wrong day may look right.
 */
import type { Page } from '@playwright/test'
import { accounts, password } from '../../backend/people/people.ts'
import { dayAt, inDays } from '../../backend/moments.ts'
import { backend, expect, open, test } from '../app.ts'

const work = '/pages/index/workList/'
const shown = (page: Page) => page.locator('.page.shown')
/**
 * A card is found by the heading inside it, so the same words elsewhere in a section don't match.
 */
const card = (page: Page, title: string) =>
  shown(page)
    .locator('section')
    .filter({ has: page.getByRole('heading', { name: title }) })

async function choose(page: Page, from: string, to: string) {
  await shown(page).getByRole('button', { name: from }).click()
  await page.getByRole('dialog').getByText(to, { exact: true }).click()
}

test('a section that fails shows nothing of the ski field before, and the others go on', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${work}BI/dailyOperation/offLinedailyOperationIndex`)
  const [types, leases] = [card(page, '今日入园分析'), card(page, '租赁物分析')]
  // The text of the first ski field is kept, to prove below that this card went on to the second
  // one.
  const before = await types.innerText()
  await expect(leases).toBeVisible()

  backend.behave('api/open/data/snow/queryLease', { refuse: '系统繁忙' })
  // Half of a card is no card.
  backend.behave('api/app/statistics/skiField/hvSummary', { refuse: '系统繁忙' })
  await choose(page, '北门滑雪场', '云顶滑雪场')
  // The pattern is anchored at the start, with the failure right after the title, so no figure of
  // the former ski field can stand between them.
  await expect(leases).toHaveText(/^租赁物分析加载失败/)
  await expect(card(page, '入园与售票')).toHaveText(/^入园与售票加载失败/)
  await expect(shown(page).getByText('加载失败')).toHaveCount(2)
  // The earlier text was read with innerText, which differs from textContent in its white space.
  // Comparing the two kinds would make them unequal even if nothing had changed.
  await expect(types).not.toHaveText(before, { useInnerText: true })
})

test('a shared link leads to its day after signing in, and from there to the app', async ({ page }) => {
  const day = inDays(-3)
  // Chat apps take what is written after a link for a part of it.
  await page.goto(`/#${work}BI/dailyOperation/dailyOperationIndex?dateParam=${day}大家看看`)
  // This test signs in by hand, because the link has to be opened first and its address must
  // survive the sign-in.
  await page.getByPlaceholder('请输入手机号').fill(accounts.manager.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).click()
  await expect(card(page, '今日入园分析')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '返回' })).toHaveCount(0)
  // The request carries the bare day: the words that were stuck to the date in the address are
  // gone.
  expect(backend.sent('api/app/statistics/skiField/hvSummary')).toEqual([{ skiFieldId: '1', day }])

  await shown(page).getByRole('button', { name: '打开APP查看' }).click()
  await expect(page.getByRole('dialog')).toContainText('暂未检测到客户端，是否下载？')
})

test('a new day begins figures anew that were left open, but for a day that was given', async ({ page, signIn }) => {
  const day = inDays(0)
  // The clock is installed before signing in, so the timers of the app run on it from the start,
  // half a minute before midnight.
  await page.clock.install({ time: dayAt(0, '23:59:30') })
  await signIn('manager')
  // Addresses that differ only after the hash don't load a document anew. The blank page in
  // between forces a fresh start with the given day.
  await page.goto('about:blank')
  await page.goto(`/#${work}BI/dailyOperation/dailyOperationIndex?dateParam=${day}`)
  await expect(card(page, '今日入园分析')).toBeVisible()
  await open(page, `${work}stats/signIn/signInDetails/signInDetails`)
  await expect.poll(() => backend.sent('api/app/statistics/signLogApi/signLogAllByUsers')).toHaveLength(1)
  await open(page, `${work}BI/ladder/index`)
  await expect(card(page, '今日检票')).toBeVisible()
  await expect(shown(page)).toContainText(`数据更新时间：${day}`)

  // From 23:59:30 this leads to 00:00:01 of the next day, just past midnight.
  await page.clock.fastForward('00:31')
  await expect(shown(page)).toContainText(`数据更新时间：${inDays(1)}`)
  await expect.poll(() => backend.sent('api/app/statistics/bi/escalator/dayEscalatorCheckData')).toHaveLength(2)
  // The page underneath is asked for its figures again when it is returned to, which makes two
  // requests in all.
  await page.goBack()
  await expect.poll(() => backend.sent('api/app/statistics/signLogApi/signLogAllByUsers')).toHaveLength(2)
  const days = backend.sent('api/app/statistics/skiField/hvSummary').map((question) => question.day)
  // The day after appears in none of these requests, as the day in the address holds beyond
  // midnight.
  expect(days).toEqual([day, day])
})

test('types of tickets unfold in the daily report until another is asked for', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${work}BI/dailyReport/dailyReport`)
  await shown(page).getByRole('cell', { name: '滑雪票', exact: true }).click()
  await expect(shown(page).getByRole('cell', { name: '夜场票' })).toBeVisible()
  // Another ski field brings another report, in which the unfolded rows must be closed again.
  await choose(page, '北门滑雪场', '云顶滑雪场')
  await expect(shown(page).getByRole('cell', { name: '夜场票' })).toHaveCount(0)
})

test('provinces unfold into cities and districts, and lead to visitors whose numbers are hidden', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${work}BI/touristSource/outlineTourist/outlineTourist`)
  // The order matters: the city has a row to click only once its province is unfolded, and the
  // district only after the city.
  for (const place of ['安徽省', '合肥市']) await shown(page).getByRole('cell', { name: place }).click()
  await shown(page).getByRole('row', { name: '高新区' }).getByText('查看').click()
  await expect(shown(page).getByText('安徽省 合肥市 高新区').first()).toBeVisible()
  // Eleven characters are expected, the first three digits legible and the other eight masked.
  await expect(
    shown(page)
      .getByText(/^1\d\d\*{8}$/)
      .first()
  ).toBeVisible()
  // The request names the whole path down to the district: 2 for the province, 2-1 for the city
  // and 2-1-3 for the district, with level 3 for the depth.
  expect(backend.sent('api/open/data/snow/queryTouristSourceByCode')).toEqual([
    {
      beginDate: inDays(0),
      endDate: inDays(0),
      merchantId: '1',
      provinceCode: '2',
      cityCode: '2-1',
      areaCode: '2-1-3',
      level: '3'
    }
  ])
})

test('thousands of visitors are drawn a few at a time', async ({ page, signIn }) => {
  await signIn('manager')
  const month = { startDate: inDays(-29), endDate: inDays(0), skiFieldId: '1', area: '浙江省' }
  // The options travel as JSON within the address, so braces, quotes and Chinese characters have
  // to be encoded.
  await open(page, `${work}BI/touristSource/touristDetail?optionParam=${encodeURIComponent(JSON.stringify(month))}`)
  const rows = shown(page).locator('.visitor')
  await expect(rows.first()).toBeVisible()
  await shown(page)
    .locator('.scroll-area')
    .evaluate((area) => area.scrollTo(0, area.scrollHeight))
  // The last row begins with a number of four digits or more, yet fewer than 60 rows are in the
  // document. Rows out of sight are therefore not kept there.
  await expect(rows.last()).toContainText(/^\d{4,}/)
  expect(await rows.count()).toBeLessThan(60)
})

test('shares are those of the total that the back end names', async ({ page, signIn }) => {
  await signIn('manager')
  // The parts add up to 90 and not to the total of 100, which tells the two ways of reckoning
  // apart: 30 of 100 is 30.0%, while 30 of 90 would be 33.3%. The word given as ratio must appear
  // without a sign, although a direction comes with it.
  const data = { total: 100, oneTrip: 30, roundTrip: 60, ratio: '持平', upOrDown: 'UP' }
  await page.route('**/salesAnalysis?**', (route) => route.fulfill({ json: { error: false, code: 0, msg: '', data } }))
  await open(page, `${work}BI/ladder/details?category=${inDays(-1)}`)
  await expect(card(page, '大扶梯销售分析')).toContainText(/100人\s*较昨日\s*持平.*单程\s*30人\s*30\.0%.*双程\s*60人\s*60\.0%/s)
})

test('whoever comes back with another area sees its figures, and each is asked for once', async ({ page, signIn }) => {
  const operation = 'api/app/statistics/onDutyLogApi/freeTypeStatistics'
  await signIn('manager')
  await open(page, `${work}stats/freeTicket/index/index`)
  await shown(page).getByRole('button', { name: '全部' }).click()
  await shown(page).getByText('云湖景区一号门').click()
  await shown(page).getByRole('button', { name: '确定' }).click()
  await expect(shown(page).getByRole('button', { name: '云湖景区一号门' })).toBeVisible()
  await expect.poll(() => backend.sent(operation).map(({ gateIds }) => gateIds)).toEqual(['', '21'])
  // The poll ends as soon as two requests are there, so a third that follows shortly after would
  // go unnoticed without this pause.
  await page.waitForTimeout(300)
  expect(backend.sent(operation)).toHaveLength(2)
})

test('a day of the trend opens its time slots', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${work}stats/tourist/index/index`)
  const canvas = card(page, '近30天预约人数趋势').locator('canvas').first()
  // Whatever still loads above would move it away.
  await expect(shown(page).locator('[aria-busy=true]')).toHaveCount(0)
  await canvas.scrollIntoViewIfNeeded()
  const { width, height } = (await canvas.boundingBox())!
  // The click lands at the right edge of the chart, where the last of the days lies. That is
  // today, as the request below confirms.
  await canvas.click({ position: { x: width - 1, y: height - 4 } })
  await expect(card(page, '各时段预约人数占比')).toBeVisible()
  expect(backend.sent('api/app/statistics/bi/ticketingApi/expectCheckInAndTimeNodeByDate')).toEqual([{ date: inDays(0) }])
})

test('each trend of important visitors has a period of its own', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${work}BI/importantVisitorAnalyse/importantVisitorAnalyse`)
  await shown(page).getByRole('tab', { name: '趋势分析' }).click()
  await expect(shown(page).getByRole('heading', { name: '要客接待人数趋势' })).toBeVisible()
  // Each trend has its own button for the month, and the second one belongs to the reception
  // trend.
  await shown(page).getByRole('button', { name: '月', exact: true }).nth(1).click()
  const reception = () => backend.sent('api/app/statistics/bi/vipApi/getVipReceptionTrend')
  // A month is asked for by its first day: 2024-05-15 is cut to 2024-05 and becomes 2024-05-01.
  // The other trend, counted below, must not be asked for again.
  await expect.poll(reception).toEqual([
    { type: 'day', time: inDays(0) },
    { type: 'month', time: `${inDays(0).slice(0, 7)}-01` }
  ])
  expect(backend.sent('api/app/statistics/bi/vipApi/getVipSaleAndCheckAnalysis')).toHaveLength(1)
})

test('a value between gaps is drawn, though no line leads to it', async ({ page, signIn }) => {
  // The 30 has no neighbour on either side, so a chart that draws only lines between points would
  // leave it out.
  const reply = { code: 0, data: { dateList: ['01-01', '01-02', '01-03'], count: [null, 30, null] } }
  await page.route('**/vipApi/getVipReservation5Day*', (route) => route.fulfill({ json: reply }))
  await signIn('manager')
  await open(page, `${work}BI/importantVisitorAnalyse/importantVisitorAnalyse`)
  await shown(page).getByRole('tab', { name: '趋势分析' }).click()
  // The pixels lie in one flat array of four bytes each: red, green, blue and alpha. Every fourth
  // index is a red value and the one after it the green of the same pixel. Empty canvas is all
  // zero and fails the test for green.
  const isGreen = (canvas: HTMLCanvasElement) => {
    const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
    return data.some((red, index) => index % 4 === 0 && red < 50 && data[index + 1]! > 150)
  }
  await expect.poll(() => card(page, '未来五天预约要客').locator('canvas').evaluate(isGreen)).toBe(true)
})

test('another period begins with the first provinces again, but shows all cities to who wanted them', async ({
  page,
  signIn
}) => {
  await signIn('manager')
  // The third entry is the button expected after the period has changed: the provinces are folded
  // and offer more, while the cities stay unfolded and offer to close.
  for (const [address, view, again] of [
    ['BI/importantVisitorAnalyse/importantVisitorAnalyse', '要客画像', '查看更多'],
    ['BI/touristPhoto/index', '', '收起']
  ] as const) {
    await open(page, work + address)
    if (view) await shown(page).getByRole('tab', { name: view }).click()
    await shown(page).getByRole('button', { name: '查看更多' }).click()
    await shown(page).getByRole('button', { name: '年', exact: true }).first().click()
    // This comparison belongs to the year, so the button is looked at only after the new period is
    // on screen.
    await expect(shown(page).getByText('较上一年').first()).toBeVisible()
    await expect(shown(page).getByRole('button', { name: again })).toBeVisible()
  }
})
