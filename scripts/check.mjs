/*
 * Runs the project's checks as child processes and prints one line for each, with the whole output
 * of those that fail or report a flaky test. Without an argument it takes the whole project, all
 * checks side by side, and measures speed afterwards. With the name of an area it takes the types
 * and that area's tests. The exit code is 1 as soon as one check has failed.
 */
import { spawn } from 'node:child_process'
import { existsSync, readdirSync } from 'node:fs'
import { installPackages } from './install.mjs'

// Also moves the process to the project's root, which the relative paths below and the spawned
// commands rely on.
installPackages()

const foldersIn = (folder) =>
  readdirSync(folder, { withFileTypes: true }).flatMap((entry) => (entry.isDirectory() ? entry.name : []))

/** `npm test -- vehicles` tries what belongs to one area, with few processes: others may be at work beside it. */
const [name] = process.argv.slice(2)
const hasPages = existsSync(`src/areas/${name}`)
const hasTests = existsSync(`tests/${name}`)
if (name && !hasPages && !hasTests) {
  const known = new Set(['src/areas', 'tests'].flatMap((folder) => foldersIn(folder)))
  console.log(`There is no ${name}. There are ${[...known].sort().join(', ')}.`)
  process.exit(1)
}
/**
 * AREA is set only for a name that has a folder of pages; spreading false adds nothing.
 */
const env = { ...process.env, ...(hasPages && { AREA: name }) }

const everything = [
  ['lint', 'eslint', '.'],
  ['format', 'prettier', '--check', '--log-level=warn', '.'],
  ['types', 'vue-tsc', '--noEmit'],
  ['logic tests', 'vitest', 'run'],
  ['browser tests', 'playwright', 'test', '--project=app']
]
/** How quick the app is shows once nothing else runs. */
const measures = ['measures', 'playwright', 'test', '--project=measures']
const pages = hasPages ? ['tests/pages.spec.ts'] : []
const ofArea = [
  ['types', 'vue-tsc', '--noEmit'],
  ['logic tests', 'vitest', 'run', '--passWithNoTests', `tests/${name}/`],
  ['browser tests', 'playwright', 'test', '--pass-with-no-tests', '--workers=2', `tests/${name}/`, ...pages]
]

function run([title, ...command]) {
  const started = Date.now()
  return new Promise((resolve) => {
    const child = spawn('npx', ['--no-install', ...command], { env })
    let output = ''
    child.stdout.on('data', (text) => (output += text))
    child.stderr.on('data', (text) => (output += text))
    child.on('close', (code) => {
      const seconds = ((Date.now() - started) / 1000).toFixed(0)
      console.log(`${code ? '✗' : '✓'} ${title} (${seconds} s)`)
      // A test that passes on its second try leaves the exit code at 0, so the summary's line,
      // such as "1 flaky", is looked for as well.
      if (code || / flaky$/m.test(output)) console.log(output)
      // A failing check resolves to false instead of rejecting, so Promise.all waits for the
      // others and they are all counted.
      resolve(code === 0)
    })
  })
}

const results = await Promise.all((name ? ofArea : everything).map(run))
if (!name) results.push(await run(measures))
const failed = results.filter((passed) => !passed).length
console.log(`\n${results.length - failed} passed, ${failed} failed`)
process.exitCode = failed ? 1 : 0
