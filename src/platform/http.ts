import { isApp } from './device'

export type TransportFailure = 'timeout' | 'offline' | 'other'

export interface HttpReply {
  status: number
  headers: Record<string, string>
  body: unknown
}

export type HttpOutcome = { reply: HttpReply } | { failure: TransportFailure }

export interface HttpRequest {
  url: string
  method: 'GET' | 'POST'
  headers: Record<string, string>
  query?: object
  body?: string
  timeout: number
  signal?: AbortSignal
}

function queryText(query: object): string {
  const params = new URLSearchParams()
  for (const [key, value] of Object.entries(query)) {
    if (value !== undefined && value !== null) {
      params.append(key, typeof value === 'object' ? JSON.stringify(value) : String(value))
    }
  }
  return params.size ? `?${params}` : ''
}

/** To the app, null and missing are the same. In a list, rows that are null are left out and figures keep their place. */
function withoutNulls(_key: string, value: unknown): unknown {
  if (!Array.isArray(value)) return value ?? undefined
  return value.some((item) => typeof item === 'number') ? Array.from(value) : value.filter(() => true)
}

export function parsed(text: string): unknown {
  try {
    return JSON.parse(text, withoutNulls)
  } catch {
    return text
  }
}

export async function sendRequest(request: HttpRequest): Promise<HttpOutcome> {
  const { url, method, headers, query, body, timeout, signal } = request
  if (signal?.aborted) return { failure: 'other' }
  const end = new AbortController()
  const signals = [AbortSignal.timeout(timeout), signal]
  const abort = ({ target }: Event) => end.abort((target as AbortSignal).reason)
  signals.forEach((signal) => signal?.addEventListener('abort', abort))
  // In a packaged app the phone itself sends what is posted, and heeds no signal.
  const ended = new Promise<never>((_, reject) =>
    end.signal.addEventListener('abort', () => reject(end.signal.reason as DOMException))
  )
  try {
    const answer = fetch(url + queryText(query ?? {}), { method, headers, body, signal: end.signal })
    const response = await Promise.race([answer, ended])
    const text = await response.text()
    return {
      reply: { status: response.status, headers: Object.fromEntries(response.headers), body: parsed(text) }
    }
  } catch (error) {
    if (!(error instanceof DOMException)) return { failure: 'offline' }
    return { failure: error.name === 'TimeoutError' ? 'timeout' : 'other' }
  } finally {
    signals.forEach((signal) => signal?.removeEventListener('abort', abort))
  }
}

/** What the sender hears of a file on its way, and how to call it back. */
export interface Transfer {
  onProgress?: (share: number) => void
  signal?: AbortSignal
}

export interface FileUpload extends Transfer {
  url: string
  file: Blob
  fileName: string
  headers: Record<string, string>
  timeout: number
}

/** Sends one file as the form field "file". */
export function uploadFile(upload: FileUpload): Promise<HttpOutcome> {
  if (isApp()) return import('./phoneUpload').then(({ uploadFromPhone }) => uploadFromPhone(upload))
  const { url, file, fileName, headers, timeout, onProgress, signal } = upload
  return new Promise((resolve) => {
    if (signal?.aborted) return resolve({ failure: 'other' })
    const request = new XMLHttpRequest()
    const form = new FormData()
    form.append('file', file, fileName)
    request.open('POST', url)
    request.timeout = timeout
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({ loaded, total }) => onProgress?.(total ? loaded / total : 0)
    request.onload = () =>
      resolve({ reply: { status: request.status, headers: {}, body: parsed(request.responseText) } })
    request.ontimeout = () => resolve({ failure: 'timeout' })
    request.onerror = () => resolve({ failure: 'offline' })
    request.onabort = () => resolve({ failure: 'other' })
    signal?.addEventListener('abort', () => request.abort())
    request.send(form)
  })
}

export async function downloadFile(url: string, timeout: number): Promise<Blob | undefined> {
  try {
    const response = await fetch(url, { signal: AbortSignal.timeout(timeout) })
    return response.ok ? await response.blob() : undefined
  } catch {
    return undefined
  }
}
