import type { Plugin } from 'vite'

type Settings = Readonly<Record<string, string>>

const hasHost = (address = '') => /^https:\/\/[^/]/.test(address)

/** What can't work, in words. On phones nothing lies beside the app: there every address needs a host. */
export function faultsOf(settings: Settings, forPhones = false): string[] {
  const column = settings.VITE_DEBUG === 'true' ? '_DEBUG' : ''
  const backEnd = `VITE_BASE_URL${column}`
  /** To which the app adds the rest */
  const folders = [backEnd, `VITE_DATA_URL${column}`, 'VITE_WEB_URL', 'VITE_UPDATE_URL', 'VITE_CAMERA_URL']
  const needsHost = (name: string) => forPhones || (name === 'VITE_WEB_URL' && hasHost(settings[backEnd]))

  return [...folders, 'VITE_TILE_URL'].flatMap((name) => {
    const address = settings[name] ?? ''
    const begins = hasHost(address) || (!needsHost(name) && /^\/(?!\/)/.test(address))
    const ends = address.endsWith('/') || !folders.includes(name)
    return [
      ...(begins ? [] : [`${name}=${address} has to begin with https:// and a host`]),
      ...(ends ? [] : [`${name}=${address} has to end with /`])
    ]
  })
}

/** Ends a build that could only fail in the hands of those who get it. */
export const checkSettings = (): Plugin => ({
  name: 'check-settings',
  apply: 'build',
  configResolved({ env }) {
    const faults = faultsOf(env as Settings, /^(android|ios)$/.test(process.env.npm_lifecycle_event ?? ''))
    if (faults.length) throw new Error(`These settings can't work:\n${faults.join('\n')}`)
  }
})
