import { watch } from 'vue'
import { isApp } from './device'
import { answers, inTime, parsed, type FileUpload, type HttpReply, type Transfer } from './http'

function sendFromPage({ url, file, fileName, headers, onProgress }: FileUpload, end: AbortSignal): Promise<HttpReply> {
  return new Promise((resolve, reject) => {
    const request = new XMLHttpRequest()
    const form = new FormData()
    form.append('file', file, fileName)
    request.open('POST', url)
    for (const [name, value] of Object.entries(headers)) request.setRequestHeader(name, value)
    request.upload.onprogress = ({ loaded, total }) => onProgress?.(total ? loaded / total : 0)
    request.onload = () => resolve({ status: request.status, headers: {}, body: parsed(request.responseText) })
    request.onerror = () => reject(new Error('No connection'))
    end.addEventListener('abort', () => request.abort())
    request.send(form)
  })
}

/** In bytes for each millisecond. What is slower won't bring a large file through. */
const slowest = 32
/** In milliseconds, beside the time that the file takes. What is silent for longer has probably lost its connection. */
const longestAnswering = 10_000

/**
 * A phone waits for minutes where a connection has died, as in a dead spot. Once something else is answered, what is late by
 * then is sent anew, each time with twice the patience, as the net may only be slow. Whichever arrives first counts.
 */
async function sendAgainIfLate(
  send: () => Promise<HttpReply>,
  isLate: (patience: number) => boolean,
  patience = 1
): Promise<HttpReply> {
  const first = send()
  let unwatch = () => {}
  const netIsBack = new Promise<undefined>((resolve) => {
    unwatch = watch(answers, () => isLate(patience) && resolve(undefined), { flush: 'sync' })
  })
  const reply = await Promise.race([first, netIsBack]).finally(unwatch)
  return reply ?? Promise.any([first, sendAgainIfLate(send, isLate, 2 * patience)])
}

/** Sends one file as the form field "file". It is given up when nothing more of it has gone for its patience. */
export function postFile({ onProgress, timeout, signal, ...upload }: FileUpload) {
  // Whoever sends may take a file from the app long before it has gone, and a phone may tell nothing until it has.
  const longest = Math.ceil(2 * upload.patience + upload.file.size / slowest)
  const patience = isApp() ? longest : upload.patience
  return inTime({ timeout, patience, signal }, async (end, getOn) => {
    const send = isApp() ? (await import('./phoneUpload')).sendFromPhone : sendFromPage
    let gotOn = performance.now()
    const due = longestAnswering + upload.file.size / slowest
    const isLate = (patience: number) => performance.now() - gotOn > patience * due
    const follow = (share: number) => {
      gotOn = performance.now()
      getOn(share < 1 ? patience : longest)
      onProgress?.(share)
    }
    const sendOnce = () => send({ ...upload, timeout: longest, onProgress: follow }, end)
    return isApp() ? sendAgainIfLate(sendOnce, isLate) : sendOnce()
  })
}

/** In milliseconds. A phone may hand over a file as a whole, and tells nothing before. */
const longestFetch = 5 * 60_000

/** Fetches a file, however long it takes: it is given up when nothing more of it has come for its patience. */
export async function downloadFile(url: string, { onProgress, patience, ...limits }: Transfer): Promise<Blob | undefined> {
  const outcome = await inTime({ ...limits, patience: isApp() ? longestFetch : patience }, async (signal, getOn) => {
    // Phones find no address with a blank, and older iPhones none in Chinese.
    const response = await fetch(new URL(url, location.href).href, { signal })
    if (!response.ok) return undefined
    const size = Number(response.headers.get('Content-Length'))
    let loaded = 0
    const counted = new TransformStream<Uint8Array, Uint8Array>({
      transform(part, rest) {
        getOn(patience)
        loaded += part.length
        if (size) onProgress?.(Math.min(loaded / size, 1))
        rest.enqueue(part)
      }
    })
    return new Response(response.body?.pipeThrough(counted), { headers: response.headers }).blob()
  })
  return 'reply' in outcome ? outcome.reply : undefined
}
