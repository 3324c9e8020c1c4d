import { test as base, expect, type Page } from '@playwright/test'
import { preview } from 'vite'
import { accounts, password } from '../backend/people/people.ts'
import { backend, handle } from '../backend/server.ts'

type Role = keyof typeof accounts

interface Fixtures {
  /** Signs in on a page, and answers once the first tab is there. */
  signIn: (role: Role, on?: Page) => Promise<void>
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
  baseURL: async ({ address }, use) => {
    backend.reset()
    await use(address)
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

/** Opens a page the way a link does. */
export async function open(page: Page, address: string) {
  await page.evaluate((hash) => (location.hash = hash), address)
  await expect(page.locator(`.page.shown[data-page="${address.split('?')[0]!.replace(/^\//, '')}"]`)).toBeVisible()
}

export { backend, expect }
