/*
 * Goes through the visitor service pages: notices of things found, the search for a face, and the
 * unfolding of a long text. Notices are published and changed on the page, while other people act
 * directly on the back end, so the open page falls behind and has to catch up. What was sent is
 * read back, either for the id of a notice or to check the fields of a search.
 */
import { backend, expect, open, test } from '../app.ts'
import { takePhoto } from '../photos.ts'

const lost = 'api/app/tourist/lost'

test('a notice is published, changed and closed by somebody else', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  const button = (name: string) => shown.getByRole('button', { name, exact: true })
  await signIn('guard')
  await open(page, '/pages/index/workList/service/service/service?typeId=1')
  await button('发布信息').click()
  // Differs from the number accepted below only in its first digit, so the length alone doesn't
  // decide.
  await shown.getByPlaceholder('手机号码').fill('23800000008')
  await shown.getByPlaceholder('请输入标题').fill('蓝色围巾')
  await shown.getByPlaceholder('请确认信息后发布').fill('云湖码头捡到')
  await button('发布').click()
  await expect(page.getByText('请填写正确手机号码')).toBeVisible()
  await shown.getByPlaceholder('手机号码').fill('13800000008')
  await button('发布').click()
  await button('确定').click()
  await expect(shown.getByText('蓝色围巾')).toBeVisible()

  await button('发布记录').click()
  backend.behave(`${lost}/getOneById`, { refuse: '系统繁忙' })
  await button('编辑').first().click()
  await expect(shown.getByText('加载失败')).toBeVisible()
  // A form whose notice couldn't be loaded mustn't offer to publish, or its empty fields could
  // replace the notice.
  await expect(button('发布')).toHaveCount(0)
  backend.behave(`${lost}/getOneById`, {})
  await button('刷新').click()
  await shown.getByPlaceholder('请输入标题').fill('蓝色羊毛围巾')
  await button('发布').click()
  await button('确定').click()
  await expect(shown.getByText('蓝色羊毛围巾')).toBeVisible()
  // The old title isn't contained in the new one, so a count of 0 shows that the notice was
  // changed and no second one added.
  await expect(shown.getByText('蓝色围巾')).toHaveCount(0)

  // Two saves were sent, and the last is the change, which carries the id of the existing notice.
  const { id } = backend.sent(`${lost}/save`).at(-1)!
  await backend.ask('李清', `${lost}/returned`, { id: id! })
  await button('返回').click()
  const card = (title: string) => shown.locator('article').filter({ hasText: title })
  await expect(card('蓝色羊毛围巾').getByText('已认领')).toBeVisible()

  // While the list is open, somebody else is first.
  const { content } = await backend.ask('李清', `${lost}/getList`, { type: 'FOUND', pageNumber: '1', pageSize: '20' })
  // The page isn't told of this. Its card still offers the button, and the claim below meets the
  // back end's refusal, after which the card must show the true state.
  await backend.ask('李清', `${lost}/returned`, { id: content.find(({ title }) => title === '遮阳伞')!.id })
  await card('遮阳伞').getByRole('button').last().click()
  await button('确认').click()
  await expect(page.getByText('该物品已认领')).toBeVisible()
  await expect(card('遮阳伞').getByText('已认领')).toBeVisible()

  // The list was read before the umbrella was claimed, so it still counts as open there and has to
  // be left out by its title.
  const { title } = content.find((notice) => !notice.returned && notice.title !== '遮阳伞')!
  await card(title).getByRole('button', { name: '认领' }).click()
  await button('确认').click()
  await expect(card(title).getByText('已认领')).toBeVisible()
})

test('a face is searched for, and the sightings lie on the map', async ({ page, signIn }) => {
  const shown = page.locator('.page.shown')
  await signIn('manager')
  await open(page, '/pages/index/workList/service/face/addFace/addFace')
  await shown.getByRole('button', { name: '开始查找' }).click()
  await expect(page.getByText('请上传一张人脸照片').last()).toBeVisible()
  await shown.getByRole('button', { name: '添加' }).click()
  await takePhoto(page, '拍照')
  await shown.getByRole('button', { name: '开始查找' }).click()
  await expect(shown.locator('.marker').first()).toBeVisible()
  await expect(shown.getByText('1号摄像机')).toBeVisible()
  // The search without a photo was sent too, so the second request is the one that counts. Text
  // left empty goes as null, and a choice not made as UNKNOWN.
  const [, wanted] = backend.sent('api/app/tourist/searchPerson/save')
  expect(wanted).toMatchObject({ idCard: null, userName: null, sex: 'UNKNOWN', withGlass: 'UNKNOWN', ageGroup: 'UNKNOWN' })
})

test('a long text unfolds below what is read of it', async ({ page, signIn }) => {
  // Twelve characters twenty times make 240, long enough to be folded, and four such notices give
  // the list something to scroll.
  const description = '在云湖码头捡到一条围巾。'.repeat(20)
  const notice = { type: 'FOUND', userName: '王敏', phone: '13800000008', image: '', description } as const
  for (const title of ['帽子', '手套', '围巾', '雨伞']) await backend.ask('王敏', `${lost}/save`, { ...notice, title })
  await signIn('manager')
  await open(page, '/pages/index/workList/service/service/service?typeId=1')
  const text = page.locator('.page.shown p').filter({ hasText: '云湖码头' }).nth(1)
  const top = async () => Math.round((await text.boundingBox())!.y)
  // Its beginning is out of sight.
  await text.evaluate((text) => {
    // Scrolls until the text begins 20 px above the visible area. With the text at 300 and the
    // area at 100 that is 300 - 100 + 20 = 220, which puts the text at 80.
    const area = text.closest('.scroll-area')!
    area.scrollTop += text.getBoundingClientRect().top - area.getBoundingClientRect().top + 20
  })
  // Measured after the scrolling and before the unfolding, so that only a jump caused by the
  // unfolding can make a difference.
  const place = await top()
  await text.getByRole('button', { name: '展开' }).click()
  await expect(text.getByRole('button', { name: '收起' })).toBeVisible()
  // The callback of a frame runs before that frame is painted. Waiting for a second one means the
  // unfolded text has been laid out and drawn once before it is measured.
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
  expect(await top()).toBe(place)
})
