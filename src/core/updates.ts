import { isAndroidApp, isApp } from '@/platform/device'
import { sendRequest } from '@/platform/http'
import { envConfig, readAddress, timeouts, updates } from './environment'
import { openPage } from './navigation'
import type { Received } from './operations'
import { userInfo } from './session'

/** What the update server tells of the newest version. */
interface VersionInfo {
  /** Address of its package. */
  url: string
  /** Numbers with dots between them. */
  versionName: string
  description: string
}

/** Whether a version comes after another, number by number: 1.1.0 does after 1.0.22. */
export function isNewer(version: string, than: string): boolean {
  const others = than.split('.').map(Number)
  for (const [place, number] of version.split('.').map(Number).entries()) {
    const other = others[place] ?? 0
    if (number !== other) return number > other
  }
  return false
}

/** Nothing where it can't be read. */
export async function readVersionFile(): Promise<Received<VersionInfo> | undefined> {
  const outcome = await sendRequest({
    url: `${updates.server}hvrn_app/version.json`,
    method: 'GET',
    headers: {},
    timeout: timeouts.request
  })
  if ('failure' in outcome || outcome.reply.status !== 200) return undefined
  const { body } = outcome.reply
  if (typeof body !== 'object' || body === null) return undefined
  const info = body as Received<VersionInfo>
  // This account stays with the version that it has.
  return userInfo.value?.loginName === updates.fixedVersionLogin ? { ...info, versionName: envConfig.version } : info
}

/** When the app starts: offers a newer version, where a package can be installed. Whoever has begun something comes first. */
export async function checkUpdate() {
  if (!isAndroidApp()) return
  let touched = false
  addEventListener('pointerdown', () => (touched = true), { once: true, capture: true })
  const { versionName = '', url = '', description = '' } = (await readVersionFile()) ?? {}
  if (touched || !isNewer(versionName, envConfig.version)) return
  openPage('/pages/mine/mineList/systemVersion/update/update', { url, description })
}

/**
 * Where the package lies, if it may come from there: over https from the host in the settings, else from the update server.
 * Who has signed it is for the phone's installer to check.
 */
export function packageAddress(url: string): string | undefined {
  const { server, packageHost } = updates
  const address = readAddress(url, server)
  const source = readAddress(packageHost ? `https://${packageHost.replace('https://', '')}` : server)
  // In a packaged app that is the phone, which hands out whatever an address of its own names.
  const isFromPhone = isApp() && address?.host === location.host
  return address && address.origin === source?.origin && !isFromPhone ? address.href : undefined
}
