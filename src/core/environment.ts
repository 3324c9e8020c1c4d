import { shallowReactive } from 'vue'
import { isApp } from '@/platform/device'
import { version } from '../../package.json'

export type ApiType = 'base' | 'dataApi'

const settings = import.meta.env

const modeList: Record<ApiType, { debug: string; prod: string }> = {
  base: { debug: settings.VITE_BASE_URL_DEBUG, prod: settings.VITE_BASE_URL },
  dataApi: { debug: settings.VITE_DATA_URL_DEBUG, prod: settings.VITE_DATA_URL }
}

const isDebug = settings.VITE_DEBUG === 'true'

/** With its host, without which a phone sends nothing. */
export function getDomain(type: ApiType = 'base'): string {
  return new URL(modeList[type][isDebug ? 'debug' : 'prod'], location.href).href
}

export const envConfig = {
  runContext: settings.VITE_RUN_CONTEXT,
  version,
  isDebug,
  domain: getDomain(),
  dataAuthCode: settings.VITE_DATA_AUTH_CODE
}

/** Nothing where the text is no address. What isn't whole belongs to the base. */
export function readAddress(text: string, base = location.href): URL | undefined {
  try {
    return new URL(text, base)
  } catch {
    return undefined
  }
}

export const updates = {
  server: new URL(settings.VITE_UPDATE_URL, location.href).href,
  packageHost: settings.VITE_PACKAGE_HOST,
  appStorePage: settings.VITE_APP_STORE_URL,
  fixedVersionLogin: settings.VITE_FIXED_VERSION_LOGIN
}

/** Where the app runs in browsers, for links that are sent to others. */
export const webAddress = new URL(settings.VITE_WEB_URL, location.href).href

export const timeouts = { request: 30_000, upload: 60_000, download: 60_000 }

/** Where files lie that needn't be fetched to be seen: they come from this phone. */
export const ownFiles = shallowReactive(new Map<string, string>())

/** Where a file lies that a record names. The back end names its own without the server. Programs and the like don't open. */
export function fileAddress(file: string): string {
  const own = ownFiles.get(file)
  if (own) return own
  if (file.startsWith('/')) return envConfig.domain + file.slice(1)
  return /^(?!(https?|blob|data):)[a-z][\w+.-]*:/i.test(file) ? '' : file
}

/** Whether a link leads to others: the app's own pages, and what the phone hands out beside them, aren't for them to open. */
export function leadsOutside(link: string): boolean {
  const address = readAddress(link)
  if (!address) return false
  const { protocol, host, hostname } = address
  // A packaged app opens whatever its host has in place of itself, on any port.
  const isOwn = isApp() ? hostname === location.hostname : host === location.host
  return ['tel:', 'mailto:'].includes(protocol) || (['http:', 'https:'].includes(protocol) && !isOwn)
}
