/*
 * Opens the app in the tests' phone-like browser, signs in as the given role, goes to an address
 * and takes a picture there and after each step. The app comes from a Vite server started here,
 * and the back end's module is loaded through that same server, so the flags can change what it
 * answers. Pictures are numbered: 0.png is the address itself, 1.png follows the first step.
 */
import { rmSync } from 'node:fs'
import { installPackages } from './install.mjs'

installPackages()
/**
 * Packages are imported only now, since a static import would be resolved before the installation
 * has run.
 */
const { chromium } = await import('@playwright/test')
const { createServer, runnerImport } = await import('vite')
/**
 * Loading the configuration also sets TEST_FOLDER where it is missing, so the folder is read after
 * this.
 */
const { module } = await runnerImport('./playwright.config.ts')
const { use } = module.default
const folder = process.env.TEST_FOLDER

/** The steps are taps on what is named, and fields to fill: 姓名=王敏 */
const words = process.argv.slice(2)
const [role, address, ...steps] = words.filter((word) => !word.startsWith('--'))

const cacheDir = `${folder}/vite`
/**
 * Port 0 takes any free port; with a cache of its own too, several runs can go side by side.
 */
const server = await createServer({ cacheDir, logLevel: 'error', server: { port: 0, watch: null, hmr: false } })
await server.listen()
const { accounts, password } = await server.ssrLoadModule('/backend/people/people.ts')
const { backend } = await server.ssrLoadModule('/backend/server.ts')

const browser = await chromium.launch(use.launchOptions)
const page = await browser.newPage(use)
page.on('pageerror', (error) => console.log(error.stack))
page.on('console', (message) => message.type() === 'error' && console.log(message.text()))

await page.goto(server.resolvedUrls.local[0])
await page.getByPlaceholder('请输入手机号').fill(accounts[role].phoneNumber)
await page.getByPlaceholder('请输入密码').fill(password)
await page.getByRole('button', { name: '登录' }).tap()
await page.getByRole('navigation').waitFor()
page.setDefaultTimeout(5000)

// The flags act only after signing in, which therefore still gets its usual answers.
if (words.includes('--empty')) backend.forgetRecords()
if (words.includes('--gaps')) backend.forgetValues()
if (words.includes('--refuse')) backend.behave('all', { refuse: '系统繁忙' })

const shown = page.locator('.page.shown')

async function takePicture(number) {
  await page.waitForTimeout(1000)
  const busy = shown.locator('[aria-busy=true]').first()
  // A page that stays busy is reported and pictured all the same, so that one can see what it
  // waits for.
  await busy.waitFor({ state: 'detached' }).catch(() => console.log('Something is still loading'))
  await page.screenshot({ path: `${folder}/${number}.png` })
  console.log(`${folder}/${number}.png`)
}

// Until then the app writes the address of the first tab.
await page.waitForFunction(() => location.hash.includes(document.querySelector('.page.shown')?.dataset.page ?? '-'))
await page.evaluate((hash) => (location.hash = hash), address)
await takePicture(0)
for (const [index, step] of steps.entries()) {
  const [name, text] = step.split('=')
  // A step without "=" is a tap; "姓名=" has an empty text, not an undefined one, and so empties the
  // field.
  if (text === undefined) await shown.getByText(name).or(shown.getByLabel(name)).first().tap()
  else await shown.getByPlaceholder(name).or(shown.getByLabel(name)).first().fill(text)
  await takePicture(index + 1)
}

await browser.close()
await server.close()
rmSync(cacheDir, { recursive: true })
