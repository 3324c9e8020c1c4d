import type { Page } from '@playwright/test'
import { createServer } from 'vite'
import { backend, expect, test } from './app.ts'
import { pageQueries } from './pageQueries.ts'

/** Every page address there is, from the tables of the areas. */
async function allAddresses(): Promise<string[]> {
  const server = await createServer({ server: { middlewareMode: true, watch: null, ws: false }, logLevel: 'error' })
  const { loaders } = (await server.ssrLoadModule('/src/areas/routes.ts')) as { loaders: Record<string, unknown> }
  await server.close()
  return Object.keys(loaders).filter((path) => path !== 'pages/login/login' && !path.startsWith('pages/developer/'))
}

const backEnds = {
  works: () => {},
  'has no records': () => backend.forgetRecords(),
  'refuses everything': () => backend.behave('all', { refuse: '系统繁忙' }),
  'answers HTTP 500': () => backend.behave('all', { status: 500 })
}

/** What is wrong with the page on top, once it has come to rest. */
const findFaults = (page: Page) =>
  page.evaluate(() => {
    const shown = document.querySelector('.page.shown')
    if (!shown) return ['no page is shown']
    const faults: string[] = []
    if (document.querySelector('.loading-mask')) faults.push('a loading mask stays')
    if (shown.querySelector('[aria-busy=true]')) faults.push('something is still loading')
    if (!shown.textContent?.trim() && !shown.querySelector('canvas, video')) faults.push('the screen is empty')
    for (const picture of shown.querySelectorAll('img')) {
      if (picture.complete && !picture.naturalWidth) faults.push(`a picture is missing: ${picture.src}`)
    }
    for (const icon of shown.querySelectorAll('svg use')) {
      const { width, height } = icon.getBoundingClientRect()
      if (icon.checkVisibility() && !width && !height) faults.push(`an icon is missing: ${icon.getAttribute('href')}`)
    }
    return faults
  })

const addresses = await allAddresses()
const share = 57
const shares = Array.from({ length: Math.ceil(addresses.length / share) }, (_, index) =>
  addresses.slice(index * share, (index + 1) * share)
)

for (const [state, prepare] of Object.entries(backEnds)) {
  shares.forEach((paths, index) => {
    test(`every page is sound while the back end ${state} (${index + 1})`, async ({ page, signIn }) => {
      test.setTimeout(180_000)
      const faults: string[] = []
      let path = ''
      let underWay = 0
      page.on('pageerror', (error) => faults.push(`${path}: ${error.message}`))
      page.on('console', (message) => {
        // The browser itself reports every HTTP 500.
        const expected = message.text().startsWith('Failed to load resource') && state === 'answers HTTP 500'
        if (message.type() === 'error' && !expected) faults.push(`${path}: ${message.text()}`)
      })
      page.on('request', () => (underWay += 1))
      page.on('requestfinished', () => (underWay -= 1))
      page.on('requestfailed', () => (underWay -= 1))

      await signIn('manager')
      prepare()
      for (path of paths) {
        const query = Object.entries(pageQueries[path] ?? {}).map(([key, value]) => {
          const text = typeof value === 'string' ? value : JSON.stringify(value)
          return `${key}=${encodeURIComponent(text)}`
        })
        await page.evaluate((hash) => (location.hash = hash), `/${path}?${query.join('&')}`)
        await page.waitForSelector(`.page.shown[data-page="${path}"]`)
        let found: string[] = []
        // A page may take a moment to come to rest: it is only at fault when it stays that way.
        for (let tries = 0; tries < 60; tries += 1) {
          await page.waitForTimeout(50)
          if (underWay > 0) continue
          found = await findFaults(page)
          if (!found.length) break
        }
        faults.push(...found.map((fault) => `${path}: ${fault}`))
        if (!(await page.locator('.page.shown.tab').count())) await page.goBack()
      }
      expect(faults).toEqual([])
    })
  })
}
