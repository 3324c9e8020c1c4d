/*
 * Runs npm ci unless the lock file that npm leaves inside node_modules is at least as new as the
 * project's own; a missing one counts as time 0.
 */
import { execSync } from 'node:child_process'
import { existsSync, lstatSync, statSync } from 'node:fs'

const written = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0)

/** Installs the packages where they are missing or older than the lock file. */
export function installPackages() {
  // Comes before the early returns, as callers use paths relative to the root afterwards.
  process.chdir(`${import.meta.dirname}/..`)
  if (written('node_modules/.package-lock.json') >= written('package-lock.json')) return
  if (lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()) {
    console.log('The packages are older than the lock file. node_modules is a link, so they are left as they are.')
    return
  }
  console.log('Installing packages …')
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' })
}
