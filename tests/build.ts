import { rmSync } from 'node:fs'
import { build } from 'vite'

/** Phones take no package from the app's own address, at which the tests have everything else. */
export const packageHost = 'packages.example.com'

/** Builds the app for this run of the browser tests, with the page of the building blocks. */
export default async function buildApp() {
  process.env.NODE_ENV = 'production'
  process.env.VITE_PACKAGE_HOST = packageHost
  const outDir = `${process.env.TEST_FOLDER}/app`
  await build({ mode: 'test', logLevel: 'error', build: { outDir, emptyOutDir: true } })
  return () => rmSync(outDir, { recursive: true })
}
