import { isApp } from './device'
import { inTime, parsed, type FileUpload, type HttpOutcome, type Transfer } from './http'

function uploadFromPage({ url, file, fileName, headers, timeout, onProgress, signal }: FileUpload): Promise<HttpOutcome> {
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

/** Sends one file as the form field "file". */
export function postFile(upload: FileUpload): Promise<HttpOutcome> {
  if (!isApp()) return uploadFromPage(upload)
  return inTime(upload, async (end) => (await import('./phoneUpload')).uploadFromPhone(upload, end))
}

/** Fetches a file, however long it takes: it is given up when nothing more of it has come for so many milliseconds. */
export async function downloadFile(
  url: string,
  patience: number,
  { onProgress, signal }: Transfer = {}
): Promise<Blob | undefined> {
  const end = new AbortController()
  const giveUp = () => end.abort()
  let silence = setTimeout(giveUp, patience)
  signal?.addEventListener('abort', giveUp)
  try {
    const response = await fetch(url, { signal: end.signal })
    if (!response.ok) return undefined
    const size = Number(response.headers.get('Content-Length'))
    let loaded = 0
    const counted = new TransformStream<Uint8Array, Uint8Array>({
      transform(part, rest) {
        clearTimeout(silence)
        silence = setTimeout(giveUp, patience)
        loaded += part.length
        if (size) onProgress?.(Math.min(loaded / size, 1))
        rest.enqueue(part)
      }
    })
    return await new Response(response.body?.pipeThrough(counted), { headers: response.headers }).blob()
  } catch {
    return undefined
  } finally {
    clearTimeout(silence)
    signal?.removeEventListener('abort', giveUp)
  }
}
