/*
 * Uploads an HTML page with a script in it as a signed-in user, then goes to the address the
 * server gave back and expects a download, not a page.
 */
import { expect, test } from '../app.ts'

test('a page that somebody has uploaded doesn’t open as one of the app', async ({ page, signIn }) => {
  await signIn('guard')
  const url = await page.evaluate(async () => {
    const body = new FormData()
    body.append('file', new File(['<script>alert(sessionStorage.token)</script>'], 'a.html', { type: 'text/html' }))
    const headers = { Authorization: JSON.parse(sessionStorage.token) as string }
    const response = await fetch('/api/app/facilities/commonApi/common/upload', { method: 'POST', headers, body })
    return ((await response.json()) as { url: string }).url
  })
  // Waiting begins before the navigation, as a download that had already started would be missed.
  const download = page.waitForEvent('download')
  await page.evaluate((url) => location.assign(url), url)
  expect((await download).url()).toContain(url)
})
