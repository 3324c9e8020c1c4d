import { execSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'

const written = (file) => (existsSync(file) ? statSync(file).mtimeMs : 0)

/** Installs the packages where they are missing or older than the lock file. */
export function installPackages() {
  process.chdir(`${import.meta.dirname}/..`)
  if (written('node_modules/.package-lock.json') >= written('package-lock.json')) return
  console.log('Installing packages …')
  execSync('npm ci --no-audit --no-fund --loglevel=error', { stdio: 'inherit' })
}
