/*
 * Starts the development server and prints its address, the accounts and their password; Vite is
 * imported dynamically because it may be missing until the packages are installed.
 */
import { installPackages } from './install.mjs'

installPackages()
const { createServer } = await import('vite')
const server = await createServer()
await server.listen()
const { accounts, password } = await server.ssrLoadModule('/backend/people/people.ts')

console.log(`
  Halvren  ${server.resolvedUrls.local[0]}
`)
for (const [role, { phoneNumber, name, postName }] of Object.entries(accounts)) {
  console.log(`  ${role.padEnd(9)} ${phoneNumber}  ${name} (${postName})`)
}
console.log(`  password  ${password}
`)
