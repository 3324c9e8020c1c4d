/*
 * Measures the app in a real browser against fixed limits: the size of the first load, the time a
 * page takes to open, and what is left in memory after many pages. The first two tests add their
 * figure to the report before they compare it, so it can be read there even when the limit is
 * missed.
 */
import { gzipSync } from 'node:zlib'
import { expect, open, test } from '../app.ts'

test('the sign-in page is usable after at most 80 kB and 8 requests', async ({ page }) => {
  const sizes: Promise<number>[] = []
  // Listens before the first request goes out. Each body is compressed here, so the sum doesn't
  // depend on how the server sends it.
  page.on('response', (response) => sizes.push(response.body().then((body) => gzipSync(body).length)))
  await page.goto('/')
  await expect(page.getByPlaceholder('请输入手机号')).toBeEditable()
  await page.waitForLoadState('networkidle')
  const kilobytes = (await Promise.all(sizes)).reduce((sum, size) => sum + size, 0) / 1000
  test.info().annotations.push({ type: 'measured', description: `${kilobytes.toFixed(1)} kB, ${sizes.length} requests` })
  expect(kilobytes).toBeLessThanOrEqual(80)
  expect(sizes.length).toBeLessThanOrEqual(8)
})

test('a page opens within 100 ms of the tap on a processor slowed four times', async ({ page, signIn }) => {
  await signIn('guard')
  await open(page, '/pages/index/workList/leave/leave')
  const link = page.getByRole('button', { name: '查看我的记录' })
  const back = page.locator('.page.shown').getByRole('button', { name: '返回' })
  // Opens and closes the page once beforehand, so that the first load of its code isn't part of
  // the times.
  await link.click()
  await back.click()
  const session = await page.context().newCDPSession(page)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })

  const times: number[] = []
  // Whatever else the machine is doing only adds to the time: a quiet moment is waited for.
  for (let round = 0; round < 5 || (round < 40 && Math.min(...times) > 100); round += 1) {
    await page.waitForTimeout(400)
    // Not awaited yet: the promise settles only after the click below. Capturing on the window
    // starts the clock before handlers further down do their work.
    const opened = page.evaluate(
      () =>
        new Promise<number>((resolve) => {
          addEventListener(
            'click',
            () => {
              const tapped = performance.now()
              const look = () => {
                const title = document.querySelector('.page.shown[data-page*="records"] h1')
                if (title) resolve(performance.now() - tapped)
                else requestAnimationFrame(look)
              }
              requestAnimationFrame(look)
            },
            { once: true, capture: true }
          )
        })
    )
    await link.click()
    times.push(await opened)
    await back.click()
  }
  const quickest = Math.min(...times)
  test.info().annotations.push({ type: 'measured', description: `${quickest.toFixed(0)} ms` })
  expect(quickest).toBeLessThanOrEqual(100)
})

test('nothing is left of 200 pages that were opened and closed', async ({ page, signIn }) => {
  test.setTimeout(180_000)
  await signIn('guard')
  const session = await page.context().newCDPSession(page)
  const left = async () => {
    // Without this, nodes that nothing refers to any more would be counted as left over.
    await session.send('HeapProfiler.collectGarbage')
    const { metrics } = await session.send('Performance.getMetrics')
    const of = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? 0
    return { nodes: of('Nodes'), listeners: of('JSEventListeners') }
  }
  await session.send('Performance.enable')
  const visit = async () => {
    await open(page, '/pages/index/workList/leave/records/records')
    await page.goBack()
    await expect(page.locator('.page.shown.tab')).toBeVisible()
  }
  await visit()
  // Some of the app comes only once the first page has stood for five seconds, and stays.
  await page.waitForTimeout(6000)
  const before = await left()
  for (let count = 0; count < 200; count += 1) await visit()
  // What is still being asked for holds on to its page until the answer is there.
  await expect(async () => {
    const after = await left()
    // Both allowances are far below 200, so even a single listener or node left behind by every
    // visit would exceed them.
    expect(after.listeners).toBeLessThanOrEqual(before.listeners + 5)
    expect(after.nodes).toBeLessThanOrEqual(before.nodes + 50)
  }).toPass({ timeout: 30_000 })
  expect(await page.locator('.page:not(.tab)').count()).toBe(0)
})
