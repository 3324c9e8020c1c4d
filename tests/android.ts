import { readFileSync } from 'node:fs'
import type { Page } from '@playwright/test'

const bridge = readFileSync('node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js', 'utf8')

interface Call {
  callbackId: string
  pluginId: string
  methodName: string
  options: Record<string, string>
}

type Plugin = Record<string, (options: Record<string, string>) => unknown>

/** Runs in the page, before anything else, in place of the phone's side. */
function makeUpPhone(android: 9 | 14) {
  const files = new Map<string, Uint8Array<ArrayBuffer>[]>()
  const listeners = new Map<string, string>()
  const phone = { opened: [] as string[], allowsStorage: android === 14, tell }
  const failure = (code: string) => Object.assign(new Error(), { code })

  const plugins: Record<string, Plugin> = {
    App: { exitApp: () => {}, minimizeApp: () => {} },
    CapacitorHttp: {
      request: async ({ url }) => {
        const { type, status } = await fetch(url!, { method: 'HEAD', redirect: 'manual' })
        return { status: type === 'opaqueredirect' ? 302 : status }
      }
    },
    Device: { getId: () => ({ identifier: 'phone' }), getInfo: () => ({ manufacturer: 'HUAWEI', model: 'P30' }) },
    Documents: { open: ({ uri }) => phone.opened.push(decodeURI(uri!.split('/').at(-1)!)) },
    Filesystem: {
      writeFile: ({ path }) => files.set(path!, []),
      appendFile: ({ path, data }) => files.get(path!)!.push(Uint8Array.from(atob(data!), (letter) => letter.charCodeAt(0))),
      getUri: ({ path }) => ({ uri: `file:///cache/${encodeURI(path!)}` }),
      rmdir: () => {}
    },
    FileTransfer: {
      async uploadFile({ url, path, headers, mimeType }) {
        if (!phone.allowsStorage) throw failure('OS-PLUG-FLTR-0006')
        // It looks for the name as it is given.
        const parts = files.get(path!.replace('file:///cache/', ''))
        if (!parts) throw failure('OS-PLUG-FLTR-0007')
        const body = new FormData()
        body.append('file', new File(parts, path!.split('/').at(-1)!, { type: mimeType }))
        const response = await fetch(url!, { method: 'POST', headers: headers as unknown as HeadersInit, body })
        return { responseCode: String(response.status), response: await response.text() }
      }
    },
    Network: { getStatus: () => ({ connected: true }) },
    SplashScreen: { hide: () => {} },
    ScreenOrientation: { lock: () => {} },
    SystemBars: { setStyle: () => {} }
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
      if (methodName === 'addListener') listeners.set(`${pluginId}.${options.eventName}`, callbackId)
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
    Capacitor: { Plugins: {}, PluginHeaders: Object.entries(plugins).map(headerOf) },
    phone
  })
}

/**
 * Lets the page run as the packaged app does on an Android phone: on Capacitor's own bridge, to made-up plugins. Android
 * 9 asks the user before the app may use the phone's storage, 14 doesn't.
 */
export async function becomeAndroidApp(page: Page, android: 9 | 14 = 14) {
  await page.addInitScript(makeUpPhone, android)
  await page.addInitScript(bridge)

  return {
    /** Another app or a web page opens this one. */
    openLink: (url: string) => page.evaluate((url) => window.phone.tell('App.appUrlOpen', { url }), url),
    allowStorage: () => page.evaluate(() => void (window.phone.allowsStorage = true)),
    /** The names of the files that were handed to other apps. */
    openedFiles: () => page.evaluate(() => window.phone.opened)
  }
}

declare global {
  interface Window {
    phone: { opened: string[]; allowsStorage: boolean; tell: (event: string, data: object) => void }
  }
}
