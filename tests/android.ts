import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'

const bridge = readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8')

interface Options extends Record<string, unknown> {
  url: string
  path: string
  data?: string
  headers?: Record<string, string>
}

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Options
}

type Plugin = Record<string, (options: Options) => unknown>

/** What browsers know of JSON, and TypeScript doesn't yet. */
interface ExactJson {
  parse: (text: string, read: (key: string, value: unknown, written: { source: string }) => unknown) => unknown
  rawJSON: (text: string) => object
}

/** Runs in the page, before anything else, in place of the phone's side. */
function makeUpPhone(android: 9 | 14) {
  const files = new Map<string, Uint8Array<ArrayBuffer>[]>()
  const listeners = new Map<string, string>()
  const phone = {
    opened: [] as string[],
    ended: false,
    allowsStorage: android === 14,
    bars: {} as Record<string, unknown>,
    tell
  }
  const failure = (code: string, data?: object) => Object.assign(new Error(), { code, ...data })
  // Capacitor's bridge puts its own in its place.
  const fetch = window.fetch.bind(window)

  /** It reads the answer, and writes it anew with all digits of its numbers. */
  function readJson(text: string) {
    const json = JSON as unknown as ExactJson
    return json.parse(text, (_, value, { source }) => (typeof value === 'number' ? json.rawJSON(source) : value))
  }

  const plugins: Record<string, Plugin> = {
    App: { exitApp: () => (phone.ended = true), minimizeApp: () => {} },
    CapacitorHttp: {
      async request({ url, method, headers, data, disableRedirects }) {
        const redirect = disableRedirects ? 'manual' : 'follow'
        // It sends nothing to an address without a host.
        const response = await fetch(new URL(url), { method: String(method), headers, body: data, redirect })
        const text = await response.text()
        return {
          status: response.type === 'opaqueredirect' ? 302 : response.status,
          headers: Object.fromEntries(response.headers),
          data: response.headers.get('Content-Type')?.includes('application/json') ? readJson(text) : text
        }
      }
    },
    Device: { getId: () => ({ identifier: 'phone' }), getInfo: () => ({ manufacturer: 'HUAWEI', model: 'P30' }) },
    Documents: { open: ({ uri }) => phone.opened.push(decodeURI(String(uri).split('/').at(-1)!)) },
    Filesystem: {
      writeFile: ({ path }) => files.set(path, []),
      appendFile: ({ path, data }) => files.get(path)!.push(Uint8Array.from(atob(data!), (letter) => letter.charCodeAt(0))),
      getUri: ({ path }) => ({ uri: `file:///cache/${encodeURI(path)}` }),
      rmdir: () => {}
    },
    FileTransfer: {
      async uploadFile({ url, path, headers, mimeType }) {
        if (!phone.allowsStorage) throw failure('OS-PLUG-FLTR-0006')
        // It looks for the name as it is given.
        const parts = files.get(path.replace('file:///cache/', ''))
        if (!parts) throw failure('OS-PLUG-FLTR-0007')
        const body = new FormData()
        body.append('file', new File(parts, path.split('/').at(-1)!, { type: String(mimeType) }))
        const response = await fetch(new URL(url), { method: 'POST', headers, body })
        const answer = await response.text()
        if (!response.ok) throw failure('OS-PLUG-FLTR-0010', { httpStatus: response.status, body: answer })
        return { responseCode: String(response.status), response: answer }
      }
    },
    Network: { getStatus: () => ({ connected: true }) },
    SplashScreen: { hide: () => {} },
    ScreenOrientation: { lock: () => {} },
    SystemBars: { setStyle: ({ bar, style }) => (phone.bars[String(bar)] = style) },
    SystemSettings: {
      checkPermissions: () => ({ camera: 'denied' }),
      open: ({ page }) => phone.opened.push(String(page))
    }
  }

  function tell(event: string, data: object) {
    answer({ callbackId: listeners.get(event) }, { success: true, save: true, data })
  }

  const answer = ({ callbackId, pluginId, methodName }: Partial<Call>, result: object) =>
    androidBridge.onmessage?.({ data: JSON.stringify({ callbackId, pluginId, methodName, ...result }) })

  const androidBridge = {
    onmessage: undefined as ((message: { data: string }) => void) | undefined,
    async postMessage(text: string) {
      const call = JSON.parse(text) as Call
      const { callbackId, pluginId, methodName, options } = call
      if (methodName === 'addListener') listeners.set(`${pluginId}.${String(options.eventName)}`, callbackId)
      try {
        answer(call, { success: true, data: await plugins[pluginId]?.[methodName]?.(options) })
      } catch (error) {
        answer(call, { success: false, error: { ...(error as object), data: error } })
      }
    }
  }
  const headerOf = ([name, plugin]: [string, Plugin]) => ({
    name,
    methods: [
      { name: 'addListener' },
      { name: 'removeListener' },
      ...Object.keys(plugin).map((name) => ({ name, rtype: 'promise' }))
    ]
  })
  Object.assign(window, {
    androidBridge,
    CapacitorHttpAndroidInterface: { isEnabled: () => true },
    // What lies beneath the page's own address is the app, and the rest of the host the back end.
    WEBVIEW_SERVER_URL: `${location.origin}/app`,
    Capacitor: { Plugins: {}, PluginHeaders: Object.entries(plugins).map(headerOf) },
    phone
  })
}

/** Runs in the page after the bridge: the phone fetches what is asked of another host. */
function askThroughPhone() {
  const ask = window.CapacitorWebFetch.bind(window)
  const addressOf = (resource: RequestInfo | URL) => new URL(new Request(resource).url)
  window.CapacitorWebFetch = (resource, options) => ask(addressOf(resource).searchParams.get('u') ?? resource, options)
}

/**
 * Lets the page run as the packaged app does on an Android phone: on Capacitor's own bridge, to made-up plugins. Android
 * 9 asks the user before the app may use the phone's storage, 14 doesn't.
 */
export async function becomeAndroidApp(page: Page, android: 9 | 14 = 14) {
  await page.addInitScript(makeUpPhone, android)
  await page.addInitScript(bridge)
  await page.addInitScript(askThroughPhone)

  return {
    /** Another app or a web page opens this one. */
    openLink: (url: string) => page.evaluate((url) => window.phone.tell('App.appUrlOpen', { url }), url),
    pressBack: () => page.evaluate(() => window.phone.tell('App.backButton', { canGoBack: true })),
    hasEnded: () => page.evaluate(() => window.phone.ended),
    allowStorage: () => page.evaluate(() => void (window.phone.allowsStorage = true)),
    /** What was opened beside the app: files by their names, and settings */
    opened: () => page.evaluate(() => window.phone.opened),
    /** Whether the phone writes in white at the top and at the bottom. */
    bars: () => page.evaluate(() => window.phone.bars)
  }
}

declare global {
  interface Window {
    /** The browser's own, where Capacitor's bridge has taken its place */
    CapacitorWebFetch: typeof fetch
    phone: {
      opened: string[]
      ended: boolean
      allowsStorage: boolean
      bars: Record<string, unknown>
      tell: (event: string, data: object) => void
    }
  }
}
