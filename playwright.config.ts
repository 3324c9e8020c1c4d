import { defineConfig } from '@playwright/test'
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { findChromium } from './scripts/chromium.mjs'
import { readingAt } from './tests/place.ts'

const timezoneId = 'Asia/Shanghai'
// The back end runs in the tests' own process: its today is the browser's today.
process.env.TZ = timezoneId
process.env.CHROMIUM ??= findChromium()
// Each run has a build and results of its own, so that several can go side by side.
process.env.TEST_FOLDER ??= mkdtempSync(`${tmpdir()}/halvren-`)

export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.spec.ts',
  globalSetup: './tests/build.ts',
  outputDir: `${process.env.TEST_FOLDER}/results`,
  fullyParallel: true,
  workers: process.env.CI ? 6 : 4,
  forbidOnly: Boolean(process.env.CI),
  // A busy machine can make a test miss its moment. One that passes only then is reported as flaky.
  retries: 1,
  reporter: 'list',
  timeout: 120_000,
  // What isn't there by then won't come.
  expect: { timeout: 20_000 },
  projects: [
    { name: 'app', testIgnore: '**/measures.spec.ts' },
    // How quick the app is shows on a machine that does nothing else.
    { name: 'measures', testMatch: '**/measures.spec.ts', workers: 1 }
  ],
  use: {
    actionTimeout: 20_000,
    viewport: { width: 390, height: 844 },
    deviceScaleFactor: 2,
    isMobile: true,
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId,
    permissions: ['geolocation'],
    // At the visitor centre.
    geolocation: readingAt(30.148, 118.17),
    launchOptions: { executablePath: process.env.CHROMIUM },
    screenshot: 'only-on-failure'
  }
})
