import { Capacitor, CapacitorHttp } from '@capacitor/core'
import { ref } from 'vue'
import { asNumber } from './figures'
import { isApp, isIphoneApp } from './device'

export type TransportFailure = 'timeout' | 'offline' | 'other'

export interface HttpReply {
  status: number
  headers: Record<string, string>
  body: unknown
}

type Outcome<Reply> = { reply: Reply } | { failure: TransportFailure }
export type HttpOutcome = Outcome<HttpReply>

interface HttpRequest {
  url: string
  method: 'GET' | 'POST'
  headers: Record<string, string>
  query?: object
  body?: string
  timeout: number
  signal?: AbortSignal
}

/** Lists are written with commas, and records as JSON. */
function queryText(query: object): string {
  const params = new URLSearchParams()
  for (const [key, value] of Object.entries(query)) {
    if (value !== undefined && value !== null) {
      const isRecord = typeof value === 'object' && !Array.isArray(value)
      params.append(key, isRecord ? JSON.stringify(value) : String(value))
    }
  }
  const text = params.toString()
  return text && `?${text}`
}

/** Names of what is text, and of what is counted */
const texts = /(^i|I)ds?$|^phone/
const counts = /^total|(num|number|count|total|times|score|steps)$/i

const asText = (value: unknown) => (typeof value === 'number' ? String(value) : value)

/**
 * To the app, ids and phone numbers are text and counts are numbers, however they are sent, and null and missing are the
 * same. In a list, rows that are null are left out and figures keep their place.
 */
function tidy(key: string, value: unknown): unknown {
  const read = texts.test(key) ? asText : counts.test(key) ? asNumber : undefined
  if (!Array.isArray(value)) return (read ? read(value) : value) ?? undefined
  const items: unknown[] = read ? value.map(read) : value
  return items.some((item) => typeof item === 'number') ? Array.from(items) : items.filter(() => true)
}

/** Texts, which may hold anything, and numbers */
const textsAndNumbers = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

/** Ids may have more digits than a number can hold. */
const withLongIds = (text: string) =>
  /\d{16}/.test(text) ? text.replace(textsAndNumbers, (found) => (/^-?\d{16,}$/.test(found) ? `"${found}"` : found)) : text

declare global {
  interface Window {
    /** Where an Android phone hands over what its plugins answer */
    androidBridge?: { onmessage: (message: { data: string }) => void }
  }
}

// In a packaged app the phone reads what answers a POST. Android tells it as text, in which long ids are still whole.
if (window.androidBridge) {
  const { fromNative } = Capacitor as unknown as { fromNative: (answer: unknown) => void }
  window.androidBridge.onmessage = ({ data }) => fromNative(JSON.parse(withLongIds(data)))
}

export function parsed(text: string): unknown {
  try {
    return JSON.parse(withLongIds(text), tidy)
  } catch {
    return text
  }
}

interface Limits {
  /** Milliseconds for all of it */
  timeout?: number
  /** Milliseconds without progress after which it is aborted */
  patience?: number
  /** Aborts it. */
  signal?: AbortSignal
}

/**
 * Runs the work until it is done, times out or is aborted, and tells how it failed. The work reports its progress with
 * `getOn`. In a packaged app the phone itself sends POSTs, and ignores the signal.
 */
export async function inTime<Reply>(
  { timeout, patience, signal }: Limits,
  work: (end: AbortSignal, getOn: (patience?: number) => void) => Promise<Reply>
): Promise<Outcome<Reply>> {
  if (signal?.aborted) return { failure: 'other' }
  const end = new AbortController()
  const signals = [timeout === undefined ? undefined : AbortSignal.timeout(timeout), signal]
  const abort = ({ target }: Event) => end.abort((target as AbortSignal).reason)
  signals.forEach((signal) => signal?.addEventListener('abort', abort))
  let silence: ReturnType<typeof setTimeout> | undefined
  const getOn = (longest = patience) => {
    clearTimeout(silence)
    if (longest !== undefined) silence = setTimeout(() => end.abort(new DOMException('', 'TimeoutError')), longest)
  }
  getOn()
  const ended = new Promise<never>((_, reject) =>
    end.signal.addEventListener('abort', () => reject(end.signal.reason as DOMException))
  )
  try {
    return { reply: await Promise.race([work(end.signal, getOn), ended]) }
  } catch (error) {
    if (!(error instanceof DOMException)) return { failure: 'offline' }
    return { failure: error.name === 'TimeoutError' ? 'timeout' : 'other' }
  } finally {
    clearTimeout(silence)
    signals.forEach((signal) => signal?.removeEventListener('abort', abort))
  }
}

/** How often something posted has got through. Then the net is there, whatever the phone says of it. */
export const arrivals = ref(0)
/** How often anything was answered */
export const answers = ref(0)

interface Content extends Omit<HttpReply, 'body'> {
  text: string
}

async function ask(url: string, options: RequestInit): Promise<Content> {
  // Browsers that may keep an answer hold the same question back for 20 s while an earlier one hangs.
  const response = await fetch(url, { ...options, cache: 'no-store' })
  return { status: response.status, headers: Object.fromEntries(response.headers), text: await response.text() }
}

/**
 * In milliseconds. In a dead spot a new connection fails for good by then, and brings nothing when nobody waits for it any
 * more. One that is still open from before may.
 */
const longestConnecting = 10_000

/** Capacitor's `fetch` sends it, too, but tells the phone no limits. Those of an iPhone have but one, for all of it. */
async function postThroughPhone({ url, headers, body, timeout }: HttpRequest): Promise<Content> {
  // Android ignores a limit that is a fraction.
  const readTimeout = Math.ceil(timeout)
  const connectTimeout = isIphoneApp() ? readTimeout : Math.min(readTimeout, longestConnecting)
  const reply = await CapacitorHttp.request({ url, method: 'POST', headers, data: body, connectTimeout, readTimeout })
  return { ...reply, text: typeof reply.data === 'string' ? reply.data : JSON.stringify(reply.data) }
}

export const sendRequest = (request: HttpRequest) =>
  inTime(request, async (signal) => {
    const { url, method, headers, query = {}, body } = request
    const { text, ...reply } =
      method === 'POST' && isApp()
        ? await postThroughPhone(request)
        : await ask(url + queryText(query), { method, headers, body, signal })
    answers.value += 1
    if (method === 'POST') arrivals.value += 1
    return { ...reply, body: parsed(text) }
  })

/** Options of an upload or download */
export interface Transfer extends Limits {
  onProgress?: (share: number) => void
}

export interface FileUpload extends Transfer {
  url: string
  file: Blob
  fileName: string
  headers: Record<string, string>
  patience: number
}
