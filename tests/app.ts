import { test as base, expect, type Page } from '@playwright/test'
import { preview } from 'vite'
import { accounts, password } from '../backend/people/people.ts'
import { clock, dayAt } from '../backend/moments.ts'
import { backend, handle } from '../backend/server.ts'
import { watchWords } from './truth.ts'

type Role = keyof typeof accounts

interface Fixtures {
  /** Signs in on a page, and answers once the first tab is there. */
  signIn: (role: Role, on?: Page) => Promise<void>
}

/**
 * A test taps sooner than any person could, which the app would take for double taps. So its taps lie a second apart,
 * but for those of a `dblclick`.
 */
function spreadTaps() {
  let taps = 0
  const later = (event: Event) => Object.defineProperty(event, 'timeStamp', { value: event.timeStamp + taps * 1000 })
  const press = (event: Event) => {
    taps += 1
    later(event)
  }
  const click = (event: MouseEvent) => {
    if (event.detail > 1) taps -= 1
    later(event)
  }
  addEventListener('pointerdown', press, { capture: true })
  addEventListener('click', click, { capture: true })
}

/** Each worker serves the built app with a back end of its own, so that tests don't meet in its records. */
export const test = base.extend<Fixtures, { address: string }>({
  address: [
    // Playwright reads from the braces what a fixture needs.
    async ({}, use) => {
      const server = await preview({
        configFile: false,
        logLevel: 'error',
        build: { outDir: `${process.env.TEST_FOLDER}/app` },
        preview: { port: 0, host: '127.0.0.1' },
        plugins: [{ name: 'back-end', configurePreviewServer: ({ middlewares }) => void middlewares.use(handle) }]
      })
      const listening = server.httpServer.address()
      await use(`http://127.0.0.1:${typeof listening === 'object' ? listening?.port : ''}/`)
      await server.close()
    },
    { scope: 'worker' }
  ],
  baseURL: async ({ address }, use, { title }) => {
    // No two clocks are alike: that of the back end goes ahead in some tests, and behind in others.
    clock.ahead = title.length % 2 ? 180_000 : -180_000
    backend.reset()
    await use(address)
  },
  context: async ({ context }, use) => {
    await context.addInitScript(spreadTaps)
    const findUntrue = await watchWords(context)
    await use(context)
    expect(findUntrue(), 'what the app tells is so, and is done once').toEqual([])
  },
  signIn: async ({ page }, use) => {
    await use(async (role, on = page) => {
      await on.goto('/')
      await on.getByPlaceholder('请输入手机号').fill(accounts[role].phoneNumber)
      await on.getByPlaceholder('请输入密码').fill(password)
      await on.getByRole('button', { name: '登录' }).click()
      await expect(on.getByRole('navigation')).toBeVisible()
    })
  }
})

/** Opens a page the way a link does, and answers once it lies still. */
export async function open(page: Page, address: string) {
  // A window that lies behind another is hardly drawn.
  await page.bringToFront()
  // A page that is just closing takes the browser's address back with it.
  await page.waitForFunction(() => {
    const { page = '-' } = document.querySelector<HTMLElement>('.page.shown')?.dataset ?? {}
    return location.hash.includes(page)
  })
  await page.evaluate((hash) => (location.hash = hash), address)
  const opened = page.locator(`.page.shown[data-page="${address.split('?')[0]!.replace(/^\//, '')}"]`)
  await expect(opened).toBeVisible()
  await opened.evaluate((element) => Promise.allSettled(element.getAnimations().map(({ finished }) => finished)))
}

/** Makes it a time of today, on the phone and for the back end. */
export async function setTime(page: Page, time: string) {
  const moment = dayAt(0, time)
  clock.ahead = moment.getTime() - Date.now()
  await page.clock.setFixedTime(moment)
}

/** Puts the phone into a pocket, or takes it out again. */
export const putAside = (page: Page, hidden = true) =>
  page.evaluate((hidden) => {
    Object.defineProperty(document, 'hidden', { value: hidden, configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
  }, hidden)

export { backend, expect }
