/*
 * Puts road patrols through refused, lost and missing answers, restarts, a second phone and
 * findings that are only half filled in. The page plays the guard's phone, while backend.ask acts
 * for the same guard without it, either as another phone or to read back what was stored. Most
 * expectations come down to one rule: a finding reaches the back end once, in the right patrol, or
 * the guard is asked about it.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'
import { walk } from './onTheWay.ts'
import { takePhoto } from '../photos.ts'

const patrol = '/pages/index/workList/patrolRoad/indexRoad?pageType=ROAD'
/**
 * Answers with the guard's running patrol and its pointList, or with null when none is running.
 * Cutting it off leaves the phone with nothing but what it has kept itself.
 */
const check = 'api/app/work/inspectionLogApi/checkSafetyInspectionLog'
const logs = 'api/app/work/inspectionLogApi/list'
const savePoint = 'api/app/work/inspectionLogApi/saveInspectionLogPoint'

test('a road patrol starts with its log, is continued after a restart, and is replayed by the manager', async ({
  page,
  context,
  signIn
}) => {
  await page.clock.install()
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  await signIn('guard')
  await open(page, patrol)
  // A refused start must leave the page as it was, so that the same button works once the back end
  // gives in.
  backend.behave('api/app/work/inspectionLogApi/saveStart', { refuse: '系统繁忙' })
  await button('开始巡查').click()
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave('api/app/work/inspectionLogApi/saveStart', {})
  await button('开始巡查').click()
  await expect(button('结束巡查')).toBeVisible()
  await walk(page, [0, 1, 2])
  await expect(shown.getByText('120步')).toBeVisible()

  // Noted at once, sent once its photo has arrived.
  await page.route('**/common/upload', async (route) => {
    // This timer belongs to the test and not to the page's clock, so the upload really takes 1.5
    // seconds longer, however far the page's time is moved.
    await new Promise((resolve) => setTimeout(resolve, 1500))
    await route.continue()
  })
  await takePhoto(page, '拍照')
  await shown.getByLabel('其他异常描述').fill('路面有落石')
  await button('保存并继续').click()
  await expect(shown.locator('.picture')).toHaveCount(1)
  expect(backend.sent(savePoint)).toMatchObject([{ remark: '路面有落石', image: expect.stringContaining('/') }])

  // Neither a restart nor a back end that is away loses the patrol, or what was found meanwhile.
  backend.behave(savePoint, { lose: true })
  await button('上报异常').click()
  await shown.getByText('护栏松动').click()
  await button('保存并继续').click()
  await expect(button('结束巡查')).toBeVisible()
  // The phone can't ask about a running patrol after the reload, so the offer to continue has to
  // come from its own storage.
  backend.behave(check, { disconnect: true })
  // The phone closes the app while a photo is looked at.
  await takePhoto(page, '拍照')
  await expect(button('保存并继续')).toBeVisible()
  await page.reload()
  await page.getByRole('dialog').getByRole('button', { name: '继续巡查' }).click()
  await expect(shown.getByRole('button', { name: '查看图片' })).toBeVisible()
  await button('保存并继续').click()
  // The restart lies between readings 2 and 3, so the counter's 5180 is only a new starting point
  // and the sum stays at 120. Reading 4 brings 5240, and those 60 steps make 180.
  await walk(page, [3])
  await expect(shown.getByText('120步')).toBeVisible()
  await walk(page, [4])
  await expect(shown.getByText('180步')).toBeVisible()
  backend.behave(check, {})
  backend.behave(savePoint, {})

  const summary = 'api/app/work/inspectionLogApi/endSearchInspectionLog'
  // Without the summary there is nothing to complete: 完成巡查 stays away until 刷新 has fetched it.
  backend.behave(summary, { refuse: '系统繁忙' })
  await button('结束巡查').click()
  await expect(page.getByText('系统繁忙').first()).toBeVisible()
  await expect(button('完成巡查')).toHaveCount(0)
  backend.behave(summary, {})
  await button('刷新').click()
  await expect(shown.getByText('0.14KM')).toBeVisible()
  await button('完成巡查').click()
  await expect(page.getByText('巡查成功')).toBeVisible()
  // The page leaves for the work list a moment after its message, and moving its clock spares the
  // wait.
  await page.clock.runFor(2000)
  await expect(shown).toHaveAttribute('data-page', 'pages/work/workIndex')
  const [end] = backend.sent('api/app/work/inspectionLogApi/saveEnd')
  // All three findings count, also those saved while answers got lost and the one whose photo was
  // open during the restart.
  expect(end).toMatchObject({ type: 'ROAD', steps: 180, mileage: '0.14', inspectionNum: 3, userIds: ['8'] })
  // Points are written with the longitude first, and the track begins at reading 0.
  expect(end!.lonLatPointList[0]).toBe('118.17,30.148')

  // The token lies in sessionStorage, which each tab has to itself, so the manager can sign in
  // beside the guard.
  const manager = await context.newPage()
  await signIn('manager', manager)
  await open(manager, '/pages/index/workList/patrolRoad/records?pageType=ROAD')
  const seen = manager.locator('.page.shown')
  await seen.getByText('道路巡查').first().click()
  await expect(seen.getByText('2. 护栏松动')).toBeVisible()
  await seen.getByRole('button', { name: '生成巡检报告' }).click()
  await expect(seen.getByRole('button', { name: /道路巡查$/ })).toBeVisible()
  await seen.getByRole('button', { name: '查看回放' }).click()
  await expect(seen.getByText('起', { exact: true })).toBeVisible()
  await expect(seen.getByRole('button', { name: 'X8', pressed: true })).toBeVisible()
})

test('a patrol begun on another phone goes on without its track, and can be given up', async ({ page, signIn }) => {
  const button = (name: string) => page.locator('.page.shown').getByRole('button', { name, exact: true })
  await signIn('guard')
  await open(page, patrol)
  // Started after the page was opened, so the page still offers 开始巡查 and meets the running patrol
  // when that is pressed.
  await backend.ask('王敏', 'api/app/work/inspectionLogApi/saveStart', { type: 'ROAD' })
  await button('开始巡查').click()
  await page.getByRole('dialog').getByRole('button', { name: '继续巡查' }).click()
  await expect(button('结束巡查')).toBeVisible()
  await button('返回').click()

  await open(page, patrol)
  await button('放弃').click()
  await button('确认').click()
  await expect(button('开始巡查')).toBeVisible()
  // Giving up must end the patrol in the back end too, or the next start would find it again.
  expect(await backend.ask('王敏', check, { type: 'ROAD' })).toBeNull()
})

/**
 * Enters one finding through the form. 路面破损 is clicked before the wanted kind, and the finding
 * ends up with that kind alone, as the later message “标识缺失，路牌” shows. Nothing is awaited after
 * saving, because the first click of the next call waits until 上报异常 is back.
 */
async function note(page: Page, kind: string, remark: string) {
  const shown = page.locator('.page.shown')
  await shown.getByRole('button', { name: '上报异常', exact: true }).click()
  await shown.getByText('路面破损').click()
  await shown.getByText(kind).click()
  await shown.getByLabel('补充说明（非必填）').fill(remark)
  await shown.getByRole('button', { name: '保存并继续', exact: true }).click()
}

test('each finding of several at one spot arrives once, and one that is refused is corrected or left out', async ({
  page,
  signIn
}) => {
  const button = (name: string) => page.locator('.page.shown').getByRole('button', { name, exact: true })
  await backend.ask('王敏', 'api/app/work/inspectionLogApi/saveStart', { type: 'ROAD' })
  // Remarks in the order they were sent. One that is already in here is being sent again, so each
  // finding needs a remark of its own.
  const tries: string[] = []
  await page.route(`**/${savePoint}`, (route) => {
    const { remark, typeIds } = route.request().postDataJSON()
    const isFirst = !tries.includes(remark)
    tries.push(remark)
    // This one never reaches the back end at first, while 裂缝 below does and only its answer is
    // dropped. The phone sees the same failure both times and has to send both again, yet neither
    // may be missing or stored twice.
    if (remark === '落石' && isFirst) return route.abort()
    if (remark === '裂缝' && isFirst) return route.fetch().then(() => route.abort())
    // A refusal is an ordinary answer with a message. It comes back for as long as the finding
    // keeps this type, so sending again doesn't help.
    if (typeIds.includes('25')) return route.fulfill({ json: { error: true, msg: '标识缺失已停用' } })
    return route.fallback()
  })
  await signIn('guard')
  await open(page, patrol)
  await page.getByRole('dialog').getByRole('button', { name: '继续巡查' }).click()
  await note(page, '标识缺失', '路牌')
  await note(page, '标识缺失', '限速牌')
  await note(page, '障碍物', '落石')
  await note(page, '障碍物', '裂缝')
  await note(page, '护栏松动', '护栏')

  await button('结束巡查').click()
  await button('完成巡查').click()
  const dialog = page.getByRole('dialog')
  await expect(dialog.getByText('“标识缺失，路牌”没有上报成功：标识缺失已停用')).toBeVisible()
  // Refused findings are asked about one at a time, in the order they were noted: the first is
  // dropped, the second corrected.
  await dialog.getByRole('button', { name: '不再上报' }).click()
  await expect(dialog.getByText('“标识缺失，限速牌”没有上报成功')).toBeVisible()
  await dialog.getByRole('button', { name: '修改' }).click()
  await page.locator('.page.shown').getByText('标识缺失').click()
  await page.locator('.page.shown').getByText('护栏松动').click()
  await button('保存并继续').click()
  await button('结束巡查').click()
  await button('完成巡查').click()
  await expect(page.getByText('巡查成功')).toBeVisible()
  const { content } = await backend.ask('王敏', logs, { pageNumber: '1', pageSize: '10', type: 'ROAD' })
  const { pointList } = await backend.ask('王敏', 'api/app/work/inspectionLogApi/get', { id: content[0]!.id })
  // 路牌 was left out, 限速牌 arrived under its new kind, and 裂缝 stands here once although it was sent
  // twice. Both sides are sorted, so the order of arrival doesn't matter.
  expect(pointList!.map(({ remark }) => remark).sort()).toEqual(['护栏', '落石', '裂缝', '限速牌'].sort())
})

test("where a patrol was ended on another phone, what it doesn't hold goes into the next one", async ({ page, signIn }) => {
  const button = (name: string) => page.locator('.page.shown').getByRole('button', { name, exact: true })
  const { id } = await backend.ask('王敏', 'api/app/work/inspectionLogApi/saveStart', { type: 'ROAD' })
  await signIn('guard')
  await open(page, patrol)
  await page.getByRole('dialog').getByRole('button', { name: '继续巡查' }).click()
  // The first one arrives, but nobody hears of it.
  await page.route(
    `**/${savePoint}`,
    async (route) => {
      // Cut off together with the answer, so that the phone can't look up that 落石 has arrived.
      backend.behave(check, { disconnect: true })
      await route.fetch()
      await route.abort()
    },
    { times: 1 }
  )
  await note(page, '障碍物', '落石')
  await note(page, '护栏松动', '护栏')
  await button('结束巡查').click()
  await expect(button('完成巡查')).toBeVisible()
  // The patrol may be ended elsewhere only once 落石 is in it, or two findings would be left over
  // instead of one.
  await expect.poll(() => backend.sent(savePoint)).toHaveLength(1)
  const end = { id, steps: 0, lonLatPointList: [], userIds: [], endTime: '2026-03-01 08:00:00' }
  await backend.ask('王敏', 'api/app/work/inspectionLogApi/saveEnd', { ...end, type: 'ROAD' })
  // From here the phone can learn that its patrol is over and which findings it holds.
  backend.behave(check, {})
  await button('完成巡查').click()

  // Two were noted and the ended patrol holds 落石, which leaves 护栏.
  await expect(page.getByText('还有1处异常没有上报，是否在新巡查中上报')).toBeVisible()
  await button('继续上报').click()
  await expect(button('结束巡查')).toBeVisible()
  const findings = async () => (await backend.ask('王敏', check, { type: 'ROAD' }))?.pointList
  // No clock is installed in this test, so sending takes real time and gets up to 30 seconds.
  await expect.poll(findings, { timeout: 30_000 }).toHaveLength(1)
  expect(backend.sent(savePoint).at(-1)).toMatchObject({ remark: '护栏' })
})

test('what is still to be filled in belongs to its patrol and its place, and whoever ends that is told', async ({
  page,
  signIn
}) => {
  await page.clock.install()
  const shown = page.locator('.page.shown')
  const button = (name: string) => page.getByRole('button', { name, exact: true })
  await backend.ask('王敏', 'api/app/work/inspectionLogApi/saveStart', { type: 'ROAD' })
  await signIn('guard')
  await open(page, patrol)
  await page.getByRole('dialog').getByRole('button', { name: '继续巡查' }).click()
  await walk(page, [0])
  await button('上报异常').click()
  await button('添加').click()
  await takePhoto(page, '拍照')
  await shown.getByLabel('补充说明（非必填）').fill('护栏松动')
  await shown.getByRole('button', { name: '返回' }).click()
  await button('保留').click()
  // Moves on to 30.1468 while the finding is still a draft, to tell the place where it was begun
  // from the place where it is saved.
  await walk(page, [3])

  await button('结束巡查').click()
  await button('继续填写').click()
  await expect(shown.getByLabel('补充说明（非必填）')).toHaveValue('护栏松动')
  await button('保存并继续').click()
  await expect(shown.locator('.picture')).toHaveCount(1)
  // The draft keeps the latitude of reading 0, where it was begun.
  expect(backend.sent(savePoint)).toMatchObject([{ remark: '护栏松动', latitude: 30.148 }])

  await button('上报异常').click()
  await shown.getByLabel('补充说明（非必填）').fill('路面积水')
  await shown.getByRole('button', { name: '返回' }).click()
  await button('保留').click()
  await button('结束巡查').click()
  // Ending without filling it in gives the draft up, so the form of the next patrol has to be
  // empty.
  await button('直接结束').click()
  await button('完成巡查').click()
  await expect(page.getByText('巡查成功')).toBeVisible()
  await page.clock.runFor(2000)
  await open(page, patrol)
  await button('开始巡查').click()
  await button('上报异常').click()
  await expect(shown.getByLabel('补充说明（非必填）')).toHaveValue('')
})
