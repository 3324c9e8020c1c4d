/*
 * Tries out the fields for photos and videos: choosing, uploading, failing, trying again, viewing
 * and leaving. `choose` picks files as a user would, while `answerUploads` stands in for the back
 * end and decides by file name and by a promise what becomes of each upload. The addresses printed
 * on the page show what has arrived and in which order. `answerUploads` must be called before
 * `choose`, since a route catches only requests made after it.
 */
import type { Page } from '@playwright/test'
import { expect, open, test } from '../app.ts'

test.beforeEach(async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/developer/blocks?family=Media')
})

/**
 * A real, if empty, SVG that the browser can show as an image. The video below is mere text, so a
 * test can check that the player appears, but not that it plays.
 */
const picture = Buffer.from('<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"/>')
const photo = (name: string) => ({ name, mimeType: 'image/svg+xml', buffer: picture })
const video = { name: 'walk.mp4', mimeType: 'video/mp4', buffer: Buffer.from('walk') }

async function choose(page: Page, field: number, files: ReturnType<typeof photo>[]) {
  await page.getByRole('button', { name: '添加' }).nth(field).click()
  // The wait begins before the tap that opens the chooser, as the event could otherwise pass
  // unnoticed. `field` counts the add buttons on the page, and a field that is full has none.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  await (await chooser).setFiles(files)
}

/** The back end keeps a file under the name it had, once the test lets it, and refuses what is called "bad". */
async function answerUploads(page: Page, until: Promise<unknown> = Promise.resolve()) {
  let refusing = true
  await page.route('**/common/upload', async (route) => {
    await until
    // The name is read from the multipart body, and comes back as the address of the file.
    const name = /filename="(.+)"/.exec(route.request().postDataBuffer()?.toString() ?? '')?.[1] ?? ''
    // An aborted request looks like a lost connection, whereas "bad" gets a proper answer with an
    // error in it. Both stop failing once the returned function has been called.
    if (name.startsWith('lost') && refusing) return route.abort()
    await route.fulfill({
      json: name.startsWith('bad') && refusing ? { error: true, msg: '格式错误' } : { code: 0, url: name }
    })
  })
  return () => (refusing = false)
}

const addresses = (page: Page) => page.locator('.addresses')

test('what arrives keeps its order; what fails stays for another try and holds up the form', async ({ page }) => {
  const accept = await answerUploads(page)
  await choose(page, 0, ['one.svg', 'bad.svg', 'two.svg', 'lost.svg'].map(photo))
  await expect(addresses(page)).toHaveText('one.svg,two.svg')
  // One notice carries both reasons, the one the back end gave and the one for the lost
  // connection.
  await expect(page.getByRole('status').getByText('2个文件上传失败')).toHaveText(/格式错误.*网络不给力/s)

  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog', { name: '上传失败' }).getByText('还有2张照片没有上传成功')).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()
  accept()
  await page.getByText('重试', { exact: true }).first().click()
  // The retried photo goes back to the place where it was chosen, between the other two, and not
  // to the end.
  await expect(addresses(page)).toHaveText('one.svg,bad.svg,two.svg')
  // The last tile is "lost.svg", still failed; once it is gone nothing holds up the form.
  await page.getByRole('button', { name: '删除' }).last().click()
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
})

test('choices that overlap keep their order, and the form waits for them', async ({ page }) => {
  let letGo = () => {}
  // A promise runs its function at once, so `letGo` is already the real one when this line is
  // done.
  await answerUploads(page, new Promise<void>((resolve) => (letGo = resolve)))
  await choose(page, 0, [photo('one.svg'), photo('two.svg')])
  await choose(page, 0, [photo('three.svg')])
  await page.getByRole('button', { name: '提交' }).click()
  // The form was sent off with three uploads under way. They go on, and after `letGo` the form
  // goes through without a second tap.
  await expect(page.locator('.media-tile').getByText(/^\d+%$/)).toHaveCount(3)
  letGo()
  await expect(page.getByText('提交成功')).toBeVisible()
  await expect(addresses(page)).toHaveText('one.svg,two.svg,three.svg')
})

test('takes no more than the form still needs, and shows photos and videos full screen', async ({ page }) => {
  await answerUploads(page)
  await choose(page, 1, [photo('one.svg'), video, photo('two.svg'), photo('three.svg'), photo('four.svg')])
  await expect(page.getByText('已添加4个，达到上限')).toBeVisible()
  await expect(addresses(page)).toHaveText('one.svg,walk.mp4,two.svg,three.svg')
  // The full field has lost its button, so the one left belongs to the other field.
  await expect(page.getByRole('button', { name: '添加' })).toHaveCount(1)

  // Photos are counted without the video: "two.svg" is third among the tiles but second of three
  // in the viewer.
  await page.getByRole('button', { name: '查看图片' }).nth(1).click()
  await expect(page.getByText('2 / 3')).toBeVisible()
  await expect(page.getByRole('dialog').getByRole('img').nth(1)).toBeInViewport()
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: '保存图片' }).click()
  expect((await download).suggestedFilename()).toBe('two.svg')
  await page.goBack()
  await page.getByRole('button', { name: '播放视频' }).first().click()
  await expect(page.locator('video')).toBeVisible()
  await page.getByRole('button', { name: '关闭' }).click()
  await expect(page.locator('video')).toBeHidden()
})

test('a photo under way can be taken out, and a form that is left sends nothing more', async ({ page }) => {
  const sent: string[] = []
  // Counts each POST of the page from here on; signing in is already over by then.
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()))
  await answerUploads(page, new Promise(() => {}))
  await choose(page, 0, ['one.svg', 'two.svg', 'three.svg'].map(photo))
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog', { name: '正在上传' })).toBeVisible()
  await page.getByRole('button', { name: '取消' }).click()

  const takenOut = page.waitForEvent('requestfailed')
  await page.getByRole('button', { name: '删除' }).first().click()
  await takenOut
  // Photos go up one at a time. Taking out the first calls back its request and lets the second
  // begin, which makes two; leaving calls back the second, and the third must never be sent.
  await expect.poll(() => sent.length).toBe(2)
  const calledBack = page.waitForEvent('requestfailed')
  await page.goBack()
  await calledBack
  expect(sent).toHaveLength(2)
})
