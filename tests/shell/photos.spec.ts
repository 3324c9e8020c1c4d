/*
 * Follows photos from the picker of the feedback form to their upload in a browser, through a
 * closed database, full storage, rival uploads and an ended session. Every test starts signed in
 * with the form open and steers the upload by intercepting its request, which it aborts, holds
 * back or lets through. A reload of the page plays the restart of the app, so only what the
 * browser has stored survives it.
 */
import type { Page } from '@playwright/test'
import { accounts, password, personNamed } from '../../backend/people/people.ts'
import { backend, expect, open, test } from '../app.ts'

const form = '/pages/mine/mineList/feedback/addFeedback/addFeedback'
const upload = '**/common/upload'

async function addPhoto(page: Page, size = 9) {
  await page.getByRole('button', { name: '添加' }).click()
  // The wait for the picker has to begin before the click that opens it, or the event could be
  // missed.
  const chooser = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '从手机相册选择' }).click()
  await (await chooser).setFiles({ name: `${size}.png`, mimeType: 'image/png', buffer: Buffer.alloc(size) })
}

test.beforeEach(async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, form)
})

test('an iPhone that has closed its database keeps a photo all the same, and sends it after a restart', async ({ page }) => {
  await page.evaluate(() => {
    const begin = Reflect.get(IDBDatabase.prototype, 'transaction')
    let closed: IDBDatabase | undefined
    // The first database that begins a transaction from now on counts as closed, and every later
    // attempt on it throws, too. Another connection works, so the photo can only be kept by
    // opening the database anew.
    IDBDatabase.prototype.transaction = new Proxy(begin, {
      apply(begin, database: IDBDatabase, asked) {
        closed ??= database
        if (database === closed) throw new DOMException('The database connection is closing.', 'InvalidStateError')
        return Reflect.apply(begin, database, asked) as IDBTransaction
      }
    })
  })
  await page.route(upload, (route) => route.abort())
  await addPhoto(page)
  await expect(page.getByText('重试')).toBeVisible()
  // A reload right after the failed upload could cut off the writing of the photo.
  await page.waitForTimeout(300)
  await page.unroute(upload)
  // Listens before the reload, because the app sends the kept photo by itself once it has started.
  const sent = page.waitForResponse(upload)
  await page.reload()
  expect((await sent).ok()).toBe(true)
  await expect(page.getByRole('button', { name: '查看图片' })).toBeVisible()
})

test('a full phone says that a photo isn’t safe, and after a restart that it is gone', async ({ page }) => {
  await page.evaluate(() => {
    // The replacement lives in this page only and is gone after the reload. By then the photo has
    // been lost, and the app can only tell how many files are missing.
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('', 'QuotaExceededError')
    }
  })
  await page.route(upload, (route) => route.abort())
  await addPhoto(page)
  await expect(page.getByRole('dialog').getByText('上传完成前请不要关闭应用')).toBeVisible()
  await page.reload()
  await expect(page.getByText('有1个文件没能保存在手机上，请重新添加')).toBeVisible()
  await expect(page.locator('.media-tile')).toHaveCount(0)
})

test('a small file passes a large one, and a record that gets through wakes what waits', async ({ page }) => {
  let tries = 0
  await page.route(upload, (route) => {
    tries += 1
    // Without an answer the first upload, the large file, hangs for good. The small one must start
    // regardless, as the second try, and is aborted.
    return tries === 1 ? undefined : route.abort()
  })
  await addPhoto(page, 5_000_000)
  await expect.poll(() => tries).toBe(1)
  await addPhoto(page)
  await expect.poll(() => tries).toBe(2)
  await expect(page.getByText('重试')).toBeVisible()
  await open(
    page,
    `/pages/mine/mineList/info/infoList/user/user?user=${JSON.stringify({ userId: personNamed('李清').id, name: '李清' })}`
  )
  await page.getByRole('button', { name: '打字' }).click()
  await page.getByPlaceholder('请输入消息').fill('到了')
  await page.getByRole('button', { name: '发送' }).click()
  // Nobody has pressed retry: the message that got through is what sets off the third try.
  await expect.poll(() => tries).toBe(3)
})

test('nothing leaves behind the sign-in page, and what waited goes on after it', async ({ page }) => {
  let letGo = () => {}
  // Every upload waits for this promise, so the form stays at "uploading" until letGo is called.
  const free = new Promise<void>((resolve) => (letGo = resolve))
  await page.route(upload, (route) => free.then(() => route.continue()))
  await addPhoto(page)
  for (const field of await page.locator('textarea').all()) await field.fill('灯坏了')
  await page.getByRole('button', { name: '提交' }).click()
  await expect(page.getByRole('dialog', { name: '正在上传' })).toBeVisible()
  // The session ends while the photo is held back, and confirming the dialog leads to the sign-in
  // page.
  backend.endSessions()
  await page.getByRole('button', { name: '确认' }).click()
  // With the photo let go, nothing but the missing session keeps the form from being sent. The
  // count must therefore be 0 before signing in and exactly 1 after going on.
  letGo()
  await page.getByPlaceholder('请输入手机号').fill(accounts.guard.phoneNumber)
  await page.getByPlaceholder('请输入密码').fill(password)
  const path = 'api/app/user/myCenterApi/save'
  expect(backend.sent(path)).toHaveLength(0)
  await page.getByRole('button', { name: '登录' }).click()
  await page.getByRole('button', { name: '继续', exact: true }).click()
  await expect(page.getByText('提交成功')).toBeVisible()
  expect(backend.sent(path)).toHaveLength(1)
})
