/*
 * Plays conversations in the app against a test back end, mostly from the guard's phone. A test
 * steers what goes wrong either in the back end, through its behaviour for one address, or in the
 * browser, by catching requests on their way. The outcome is read twice: from the marks and texts
 * on the shown page, and from what the back end has received. Page routes touch only their own
 * page, so messages written straight to the back end still get through while a phone is cut off.
 */
import type { Page } from '@playwright/test'
import { accounts, password, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, putAside, test } from '../app.ts'
import { giveMicrophone } from '../microphone.ts'

const send = 'api/app/system/message/sendMessage'
const messages = 'api/app/system/message/getMessage'

const shown = (page: Page) => page.locator('.page.shown')
const field = (page: Page) => shown(page).getByPlaceholder('请输入消息')
const said = (page: Page, text: string) => shown(page).getByText(text, { exact: true })

const chatWith = (name: string) =>
  `/pages/mine/mineList/info/infoList/user/user?user=${JSON.stringify({ userId: personNamed(name).id, name })}`

async function openChat(page: Page, name: string) {
  await open(page, chatWith(name))
  await shown(page).getByRole('button', { name: '打字' }).click()
}

/**
 * The exact name matters: marks such as 发送失败 and 稍后自动发送 contain the same word, and a loose match
 * would find several buttons and fail the click.
 */
async function write(page: Page, text: string) {
  await field(page).fill(text)
  await shown(page).getByRole('button', { name: '发送', exact: true }).click()
}

/**
 * Writes to the guard without a second page. It goes past the routes of the page under test, but
 * is still subject to what backend.behave sets for this address.
 */
const writeAs = (name: string, content: string) => backend.ask(name, send, { content, type: 'TEXT', userId: accounts.guard.id })

test('two people write to each other, and each sees what has been read', async ({ page, context, signIn }) => {
  const other = await context.newPage()
  await Promise.all([signIn('guard'), signIn('manager', other)])
  await openChat(page, '李清')
  await write(page, '北门3号闸机卡住了')
  await expect(shown(page).getByText('未读')).toBeVisible()
  await expect(field(page)).toHaveValue('')

  // The list of messages counts it until it is read.
  await open(other, '/pages/mine/mineList/info/infoList/infoList')
  // The pattern is tied to the end of the row, so the 1 has to be the count of unread messages.
  // After the chat was read, the same row has to end with the text alone.
  await shown(other)
    .getByRole('button', { name: /^王敏.*北门3号闸机卡住了 ?1$/ })
    .click()
  await expect(said(other, '北门3号闸机卡住了')).toBeVisible()

  // Left unsent on purpose: the answer arrives while this stands in the field, and must neither
  // clear nor replace it.
  await field(page).fill('还有')
  await shown(other).getByRole('button', { name: '打字' }).click()
  await field(other).fill('我马上过去')
  await field(other).press('Enter')
  await expect(said(page, '我马上过去')).toBeVisible()
  await expect(shown(page).getByText('未读')).toHaveCount(0)
  await expect(field(page)).toHaveValue('还有')
  await other.goBack()
  await expect(shown(other).getByRole('button', { name: /^王敏.*我马上过去$/ })).toBeVisible()
})

test('what is half written waits in its conversation', async ({ page, signIn }) => {
  await signIn('guard')
  await openChat(page, '李清')
  await field(page).fill('东门的')
  await page.goBack()
  await openChat(page, '周立')
  await expect(field(page)).toHaveValue('')
  await page.goBack()
  await page.reload()
  // Opened without the tap on 打字, as a waiting draft has to bring up the text field by itself. The
  // reload before it means that the draft can't live in the page's memory alone.
  await open(page, chatWith('李清'))
  await expect(field(page)).toHaveValue('东门的')
  await shown(page).getByRole('button', { name: '发送', exact: true }).click()
  await expect(said(page, '东门的')).toBeVisible()
  await expect(field(page)).toHaveValue('')
})

/** Of what is sent one part never arrives, and of another the answer gets lost. */
function weaken(page: Page, seed: number) {
  // Requests with type=NEW in their address are left out, so waiting for news works as usual and
  // only the other message requests suffer.
  return page.route(/\/message\/(?!.*type=NEW)/, async (route) => {
    // The same seed gives the same row of lots, so the losses depend only on the order of
    // requests. Seed 1 gives 16807, hence lot 7, and then 282475249, hence lot 49. A seed of 0
    // would stay 0 for good.
    seed = (seed * 16_807) % 2_147_483_647
    const lot = seed % 100
    // Lots below 12 run through both conditions: the back end gets the request, then the page sees
    // it fail. Lots from 12 to 24 are dropped before they arrive, and from 25 on they pass. Lot 7
    // therefore loses an answer, and lot 49 goes through.
    if (lot < 12) await route.fetch()
    if (lot < 25) await route.abort()
    else await route.fallback()
  })
}

test('two phones on a weak net, one of which is closed meanwhile, end with the same messages in the same order', async ({
  page,
  context,
  signIn
}) => {
  const other = await context.newPage()
  await Promise.all([signIn('guard'), signIn('manager', other)])
  await Promise.all([weaken(page, 1), weaken(other, 2)])
  await Promise.all([openChat(page, '李清'), openChat(other, '王敏')])
  for (let number = 1; number <= 5; number += 1) {
    await write(page, `甲${number}`)
    await write(other, `乙${number}`)
  }
  // Leaving and reloading drops whatever the second phone held in memory, so its unsent messages
  // have to come from storage.
  await other.goBack()
  await other.reload()

  const { id: userId } = accounts.manager
  const stored = async () => {
    const { content } = await backend.ask('王敏', messages, { pageNumber: '1', pageSize: '50', userId })
    return content.map((message) => message.content)
  }
  // What waits goes out although nobody opens the chat again.
  await expect.poll(stored, { timeout: 30_000 }).toHaveLength(10)
  // How the two writers interleave is left to the net, so only the order within each is fixed. The
  // comparison also finds a message stored twice, which could have filled up the ten in place of a
  // missing one.
  const all = await stored()
  for (const who of ['甲', '乙']) {
    expect(all.filter((text) => text.startsWith(who)).join()).toBe([1, 2, 3, 4, 5].map((number) => who + number).join())
  }
  await openChat(other, '王敏')
  for (const phone of [page, other]) {
    // Given a list, toHaveText compares number and order as well, so both phones must show exactly
    // what is stored.
    await expect(shown(phone).locator('.message').getByRole('paragraph')).toHaveText(all)
    await expect(shown(phone).getByText(/自动发送|正在发送/)).toHaveCount(0)
  }
})

test('what arrives while the phone is in a pocket counts as read once it is seen', async ({ page, signIn }) => {
  await signIn('guard')
  await openChat(page, '李清')
  // The read mark from opening the chat has to be through before the phone is put away. Arriving
  // later, it could be mistaken for one that belongs to the new message.
  await expect.poll(() => backend.sent('api/app/system/message/readMessage')).toHaveLength(1)
  await putAside(page)
  await writeAs('李清', '东门有人晕倒')
  await expect(said(page, '东门有人晕倒')).toBeVisible()
  const unread = async () => {
    const { userMessage } = await backend.ask('王敏', 'api/app/system/message/getMessageIndexByType', {})
    return userMessage.find(({ targetUserName }) => targetUserName === '李清')?.newMessageNum
  }
  // Asked once and not polled: the message is already on the page by now, and still has to count
  // as unread.
  expect(await unread()).toBe(1)
  await putAside(page, false)
  await expect.poll(unread).toBe(0)
})

test('what is written before the history has arrived stands behind it', async ({ page, signIn }) => {
  await writeAs('李清', '你到了吗')
  await signIn('guard')
  // The history takes two seconds, which leaves time to write and send before it is there. The
  // earlier message was stored beforehand, so it can only come with that history.
  backend.behave(messages, { delay: 2000 })
  await openChat(page, '李清')
  await write(page, '到了')
  await expect(shown(page).getByText('未读')).toBeVisible()
  // The filter finds both messages, since 你到了吗 contains 到了, and the list then settles their order.
  await expect(shown(page).getByRole('paragraph').filter({ hasText: '到了' })).toHaveText(['你到了吗', '到了'])
})

test('what was refused stays, also when the user comes back, and is sent again or dropped', async ({ page, signIn }) => {
  await signIn('guard')
  await openChat(page, '李清')
  backend.behave(send, { refuse: '系统繁忙' })
  await write(page, '第一条')
  await write(page, '第二条')
  await expect(shown(page).getByText('发送失败')).toHaveCount(2)
  await page.goBack()
  await openChat(page, '李清')

  backend.behave(send, {})
  await shown(page).getByRole('button', { name: '发送失败' }).first().click()
  await shown(page).getByRole('button', { name: '重新发送' }).click()
  await expect(shown(page).getByText('未读')).toBeVisible()
  // No first() here, unlike above: after the resend only one failed message may be left, and a
  // second match would make the click fail.
  await shown(page).getByRole('button', { name: '发送失败' }).click()
  await shown(page).getByRole('button', { name: '删除' }).click()
  await expect(said(page, '第二条')).toBeHidden()
  await expect(said(page, '第一条')).toHaveCount(1)
})

test('a message over which the back end stumbles lets the others pass, and gets there later', async ({ page, signIn }) => {
  await signIn('guard')
  await openChat(page, '李清')
  await expect(shown(page).getByText('没有更多')).toBeVisible()
  let faulty = true
  // The 502 is given by the route itself, so the back end never hears of these attempts and they
  // don't appear in what it has received.
  await page.route(`**/${send}`, (route) =>
    faulty && route.request().postDataJSON().content === '第一条' ? route.fulfill({ status: 502 }) : route.fallback()
  )
  await write(page, '第一条')
  await write(page, '第二条')
  await expect(shown(page).getByText('未读')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '稍后自动发送' })).toHaveCount(1)
  faulty = false
  await expect(shown(page).getByText('未读')).toHaveCount(2)

  // Nor does an odd answer hold them up when one looks for what may have arrived.
  let odd = true
  // One request for the history gets an object where a list belongs. Requests for news pass
  // untouched and don't use up the odd answer.
  await page.route(`**/${messages}*`, (route) => {
    if (!odd || route.request().url().includes('type=NEW')) return route.fallback()
    odd = false
    return route.fulfill({ json: { code: 0, data: { content: {} } } })
  })
  // The third message reaches the back end, but its answer is lost. Playwright asks the route
  // added last first, so this one comes before the route for the faulty message, and serves a
  // single request.
  await page.route(`**/${send}`, (route) => route.fetch().then(() => route.abort()), { times: 1 })
  await write(page, '第三条')
  await expect(shown(page).getByText('未读')).toHaveCount(3)
  // The third message may appear only once: the page has to find out that it arrived instead of
  // sending it again. The first stands behind the second because its early attempts never got
  // here.
  expect(backend.sent(send).map(({ content }) => content)).toEqual(['第二条', '第一条', '第三条'])
})

test('chats leave connections for an emergency: few wait for news, however many are opened and written in', async ({
  page,
  signIn
}) => {
  await signIn('guard')
  const waiting = () => backend.sent(messages).filter(({ type }) => type === 'NEW').length
  for (const [index, name] of ['李清', '周立', '孙浩', '何伟'].entries()) {
    await openChat(page, name)
    // The expected numbers are 1, 2, 3 and, for the fourth chat, 3 again. The check after the loop
    // makes sure that writing has not added to them.
    await expect.poll(waiting).toBe(Math.min(index + 1, 3))
    for (const text of ['一', '二']) {
      await write(page, text)
      await expect(said(page, text)).toBeVisible()
    }
    await page.goBack()
  }
  expect(waiting()).toBe(3)
})

test('who was taken out of a group reads so below what they write there', async ({ page, signIn }) => {
  const { name, userList } = await backend.ask('李清', 'api/app/work/workGroupApi/get', { id: '1' })
  // Saving takes the complete list of members, so the guard is removed by sending everybody else.
  const userIds = userList.map(({ userId }) => userId).filter((id) => id !== accounts.guard.id)
  await backend.ask('李清', 'api/app/work/workGroupApi/save', { id: '1', name, userIds })
  await signIn('guard')
  await open(page, '/pages/addressList/groupChat?id=1')
  await shown(page).getByRole('button', { name: '打字' }).click()
  await write(page, '收到')
  await expect(shown(page).getByRole('button', { name: '发送失败，点击重发（您不在该工作组中）' })).toBeVisible()
})

test('what was written long ago goes out only when its user still wants that', async ({ page, context, signIn }) => {
  // The clock has to be in place before the app starts, or its timers and times would not follow
  // the jump of 13 hours.
  await page.clock.install()
  await signIn('guard')
  await openChat(page, '李清')
  await expect(shown(page).getByText('没有更多')).toBeVisible()
  await context.setOffline(true)
  await write(page, '东门有人晕倒')
  await expect(shown(page).getByText('稍后自动发送')).toBeVisible()
  await page.clock.fastForward('13:00:00')
  // The net returns only after the jump. The other way round, the message could leave while it was
  // still fresh.
  await context.setOffline(false)
  await shown(page).getByRole('button', { name: '已过时' }).click()
  expect(backend.sent(send)).toEqual([])
  await shown(page).getByRole('button', { name: '重新发送' }).click()
  await expect(shown(page).getByText('未读')).toBeVisible()
})

test('what somebody sends is shown whole only to those who want it', async ({ page, signIn }) => {
  await writeAs('李清', `上${'\n'.repeat(1000)}下`)
  await signIn('guard')
  await openChat(page, '李清')
  const row = shown(page).locator('.message').last()
  await expect(row).toContainText('上')
  expect((await row.boundingBox())!.height).toBeLessThan(600)
  await shown(page).getByRole('button', { name: '全文' }).click()
  await expect(row).toContainText('下')
})

test('whoever reads older messages stays where they are, and is told of new ones', async ({ page, signIn }) => {
  for (let number = 1; number <= 45; number += 1) await writeAs('李清', `第${number}条`)
  await signIn('guard')
  await openChat(page, '李清')
  await expect(said(page, '第45条')).toBeInViewport()

  const older = said(page, '第12条')
  // Each try turns the wheel by 400 px and gives the message 300 ms to come into view, so older
  // pages may load in between. The mouse has to be over the list for the wheel to reach it.
  await expect(async () => {
    await page.mouse.move(200, 400)
    await page.mouse.wheel(0, -400)
    await expect(older).toBeInViewport({ timeout: 300 })
  }).toPass()
  // Lets the scrolling come to rest, since the place measured next is compared to within one
  // pixel.
  await page.waitForTimeout(300)
  const place = (await older.boundingBox())!.y
  await writeAs('李清', '你在哪')
  await expect(shown(page).getByRole('button', { name: '新消息' })).toBeVisible()
  expect(Math.abs((await older.boundingBox())!.y - place)).toBeLessThan(1)
  await shown(page).getByRole('button', { name: '新消息' }).click()
  await expect(said(page, '你在哪')).toBeInViewport()
  await expect(shown(page).getByRole('button', { name: '新消息' })).toBeHidden()
})

test('receiving goes on after failures, and whatever happens to the marks', async ({ page, signIn }) => {
  backend.behave('api/app/system/message/readMessage', { refuse: '系统繁忙' })
  await signIn('guard')
  await openChat(page, '李清')
  await writeAs('李清', '一号')
  await expect(said(page, '一号')).toBeVisible()
  backend.behave(messages, { status: 500 })
  await writeAs('李清', '二号')
  // The failure has to have happened before the back end is mended, otherwise the test could pass
  // without one.
  const asked = page.waitForResponse((response) => response.status() === 500)
  await asked
  backend.behave(messages, {})
  await expect(said(page, '二号')).toBeVisible()
  await expect(said(page, '一号')).toHaveCount(1)
})

test('a group that was opened in a dead spot gets its name with its messages', async ({ page, signIn }) => {
  await signIn('guard')
  await page.route('**/api/**', (route) => route.abort())
  await open(page, '/pages/addressList/groupChat?id=1')
  await expect(shown(page).getByText('加载失败')).toBeVisible()
  await page.unroute('**/api/**')
  await expect(shown(page).getByRole('heading', { name: '北门班组(6)' })).toBeVisible()
})

test('pictures arrive in their order, and one that was lost can be sent again', async ({ page, signIn }) => {
  await signIn('guard')
  await openChat(page, '李清')
  let lost = true
  // The name is read from the upload's body and put behind the question mark of the picture's
  // address. That way the messages sent later tell which picture they carry.
  await page.route('**/common/upload', async (route) => {
    const name = /filename="(.+)"/.exec(route.request().postDataBuffer()?.toString() ?? '')?.[1]
    if (name === 'lost.svg' && lost) return route.abort()
    await route.fulfill({ json: { code: 0, url: `/photos/1.svg?${name}` } })
  })
  await field(page).fill('看图')
  await field(page).fill('')
  // Two ways to close the panel. Going back must close only the panel, as the same chat is used
  // again right after.
  for (const leave of [() => shown(page).locator('.content').click(), () => page.goBack()]) {
    await shown(page).getByRole('button', { name: '更多', expanded: false }).click()
    await leave()
    await expect(shown(page).getByRole('button', { name: '照片' })).toBeHidden()
  }
  await shown(page).getByRole('button', { name: '更多', expanded: false }).click()
  await shown(page).getByRole('button', { name: '照片' }).click()
  const chooser = page.waitForEvent('filechooser')
  await shown(page).getByRole('button', { name: '从手机相册选择' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  const files = ['one.svg', 'lost.svg', 'two.svg'].map((name) => ({ name, mimeType: 'image/svg+xml', buffer }))
  await (await chooser).setFiles(files)
  const sent = () => backend.sent(send).map(({ content, type }) => `${type} ${content.split('?')[1]}`)
  // The lost picture must not hold up the one behind it. Sent again later, it comes last at the
  // back end.
  await expect.poll(sent).toEqual(['IMAGE one.svg', 'IMAGE two.svg'])
  await shown(page).getByRole('button', { name: '稍后自动发送' }).click()
  lost = false
  await shown(page).getByRole('button', { name: '重新发送' }).click()
  await expect.poll(sent).toEqual(['IMAGE one.svg', 'IMAGE two.svg', 'IMAGE lost.svg'])
  await expect(shown(page).getByRole('button', { name: '查看图片' })).toHaveCount(3)
})

/**
 * The text is written without waiting for the upload, so the photo is possibly still on its way
 * when the text is ready to go.
 */
async function askWithPhoto(page: Page) {
  await shown(page).getByRole('button', { name: '更多', expanded: false }).click()
  await shown(page).getByRole('button', { name: '照片' }).click()
  const camera = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '拍照' }).click()
  const buffer = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
  await (await camera).setFiles({ name: 'tree.svg', mimeType: 'image/svg+xml', buffer })
  await write(page, '怎么处理')
}

test('after a dead spot a photo still goes before what was written below it', async ({ page, signIn }) => {
  await page.clock.install()
  await signIn('guard')
  await openChat(page, '李清')
  // Of some of them a phone tells nothing.
  await page.route('**/api/**', (route) => route.abort())
  await askWithPhoto(page)
  // runFor fires the timers that fall due on the way, so attempts made in these 25 seconds still
  // meet the dead net.
  await page.clock.runFor(25_000)
  await page.unroute('**/api/**')
  await expect.poll(() => backend.sent(send).map(({ type }) => type)).toEqual(['IMAGE', 'TEXT'])
})

test('so it does for whoever signs out before both have left, and in again', async ({ page, signIn }) => {
  await page.clock.install()
  await signIn('guard')
  await openChat(page, '李清')
  // This handler never answers, so the first upload hangs instead of failing. The next one passes,
  // as the route serves only once.
  await page.route('**/common/upload', () => {}, { times: 1 })
  await askWithPhoto(page)
  await open(page, '/pages/mine/mineList/setting/setting')
  await shown(page).getByRole('button', { name: '退出登录' }).click()
  await page.getByRole('button', { name: '现在退出' }).click()
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.clock.runFor(20_000)
  await page.getByPlaceholder('请输入密码').fill(password)
  await page.getByRole('button', { name: '登录' }).click()
  await expect.poll(() => backend.sent(send).map(({ type }) => type)).toEqual(['IMAGE', 'TEXT'])
})

test('what is said while the button is held is sent, unless the finger slides up or is too quick', async ({ page, signIn }) => {
  await giveMicrophone(page)
  await signIn('guard')
  await open(page, '/pages/addressList/groupChat?id=1')
  const button = shown(page).getByRole('button', { name: '按住说话' })
  // Once the page has come to rest.
  await button.hover()
  const { x, y } = (await button.boundingBox())!

  // Waiting for the counter on the page, not for a fixed time, makes sure that the recording has
  // really run that long. A positive `up` moves the finger that many pixels upwards before it lets
  // go.
  async function hold(seconds: number, up = 0) {
    await page.mouse.move(x + 50, y + 20)
    await page.mouse.down()
    if (seconds) await expect(shown(page).getByText(`${seconds}"`, { exact: true }).last()).toBeVisible()
    await page.mouse.move(x + 50, y + 20 - up)
    await page.mouse.up()
  }

  await hold(0)
  // The microphone takes a moment.
  await expect(page.getByText('说话时间太短！')).toBeVisible()
  await hold(1, 100)
  await hold(2)
  await expect(shown(page).getByText('未读')).toBeVisible()
  // Three holds, one message: the one that was too short and the one slid up by 100 px must have
  // sent nothing.
  expect(backend.sent(send)).toHaveLength(1)
  expect(backend.sent(send)[0]).toMatchObject({ type: 'VOICE', groupId: '1' })
})

test('a new group hears its members at once; what the back end refuses to change goes back', async ({ page, signIn }) => {
  await signIn('manager')
  const ids = ['周立', '王敏'].map((name) => personNamed(name).id)
  // It is made once, though its answer gets lost.
  backend.behave('api/app/work/workGroupApi/save', { lose: true })
  await open(page, `/pages/addressList/groupChat?userList=${JSON.stringify(ids)}`)
  // Two people are named in the address, and whoever makes the group is the third.
  await expect(shown(page).getByRole('heading')).toHaveText('工作组(3)')
  const [group, ...others] = await backend.ask('王敏', 'api/app/work/workGroupApi/list', { search: '工作组' })
  expect(others).toEqual([])
  await backend.ask('王敏', send, { content: '大家好', type: 'TEXT', groupId: group?.id })
  await expect(said(page, '大家好')).toBeVisible()

  await shown(page).getByRole('button', { name: '更多' }).first().click()
  const name = shown(page).getByLabel('工作组名称')
  backend.behave('api/app/work/workGroupApi/save', { refuse: '名称已存在' })
  await name.fill('北门班组')
  await name.blur()
  await expect(page.getByText('名称已存在')).toBeVisible()
  await expect(name).toHaveValue('工作组')
  backend.behave('api/app/work/workGroupApi/save', {})
  // Somebody else lets 孙浩 in meanwhile.
  const userIds = [...ids, personNamed('李清').id, personNamed('孙浩').id]
  // This save raises the members from three to four behind the page's back. The new name saved
  // next must not bring back the old list, which is why the heading has to end with 4.
  await backend.ask('周立', 'api/app/work/workGroupApi/save', { id: group!.id, name: '工作组', userIds })
  await name.fill('夜班')
  // The tap that leaves the name counts, too.
  await shown(page).getByRole('button', { name: '返回' }).click()
  await expect(page.getByText('保存成功')).toBeVisible()
  await expect(shown(page).getByRole('heading')).toHaveText('夜班(4)')
})
