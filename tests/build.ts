import { rmSync } from 'node:fs'
import { build } from 'vite'

/** Builds the app for this run of the browser tests, with the page of the building blocks. */
export default async function buildApp() {
  process.env.NODE_ENV = 'production'
  const outDir = `${process.env.TEST_FOLDER}/app`
  await build({ mode: 'test', logLevel: 'error', build: { outDir, emptyOutDir: true } })
  return () => rmSync(outDir, { recursive: true })
}
