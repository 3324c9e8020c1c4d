import { spawn } from 'node:child_process'
import { findChromium } from './chromium.mjs'
import { installPackages } from './install.mjs'

installPackages()
const browser = findChromium()
const env = { ...process.env, ...(browser && { CHROMIUM: browser }) }

function run(name, ...command) {
  const started = Date.now()
  return new Promise((resolve) => {
    const child = spawn('npx', ['--no-install', ...command], { env })
    let output = ''
    child.stdout.on('data', (text) => (output += text))
    child.stderr.on('data', (text) => (output += text))
    child.on('close', (code) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(0)
      console.log(`${code ? '✗' : '✓'} ${name} (${seconds} s)`)
      if (code || / flaky$/m.test(output)) console.log(output)
      resolve({ name, passed: code === 0, output })
    })
  })
}

async function browserTests() {
  const builds = await Promise.all([
    run('build', 'vite', 'build'),
    run('build with blocks', 'vite', 'build', '--mode', 'blocks', '--outDir', 'dist-blocks')
  ])
  if (builds.some(({ passed }) => !passed)) return builds
  return [...builds, await run('browser tests', 'playwright', 'test')]
}

const results = (
  await Promise.all([
    run('lint', 'eslint', '.'),
    run('types', 'vue-tsc', '--noEmit'),
    run('logic tests', 'vitest', 'run'),
    browserTests()
  ])
).flat()

const failed = results.filter(({ passed }) => !passed)
console.log(`\n${results.length - failed.length} passed, ${failed.length} failed`)
process.exitCode = failed.length ? 1 : 0
