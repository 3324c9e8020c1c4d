import { inject, provide, shallowReactive, watch, type InjectionKey } from 'vue'
import { until, useTimeoutFn } from '@vueuse/core'
import * as phone from '@/platform/files'
import { useOnline } from '@/platform/network'
import { alivePages, inForeground, usePageId } from '@/platform/pages'
import { shrinkPhoto } from '@/platform/photos'
import { ownFiles } from './environment'
import { toastOnThisPage } from './feedback'
import { personalStoredRef, token, userId } from './session'
import { uploadFile } from './upload'

/** What was taken or chosen. It stays on the phone until the record that holds it was accepted. */
interface KeptFile {
  /** Stands for the file in forms, walks and messages until the back end has it. */
  address: string
  /** What it stays and goes with: a draft, a walk, a page. */
  place: string
  /** Its address at the back end */
  url?: string
}

/** How a file gets on that the back end doesn't have yet. */
interface Upload {
  share: number
  /** Why it wasn't sent, in words. Empty as long as it may be. */
  failure: string
  /** The file wasn't at fault: it is tried again without being asked for. */
  lost?: boolean
}

const scheme = 'kept:'
const retryPause = 20_000
const started = Date.now()

/** Each user's own, the oldest first. They wait while somebody else uses the phone. */
const kept = personalStoredRef<readonly KeptFile[]>('keptFiles', [])
const files = new Map<string, Promise<File | undefined>>()
const uploads = shallowReactive(new Map<string, Upload>())
const gone: Upload = { share: 0, failure: '文件已不在手机上' }

const find = (address: string) => kept.value.find((file) => file.address === address)
export const isKept = (address: string) => find(address) !== undefined

/** The address that a record can have: nothing while the back end doesn't have the file. */
export const sentAddress = (address: string) => (address.startsWith(scheme) ? find(address)?.url : address)

/** Nothing once the file has been sent. */
export function uploadOf(address: string): Readonly<Upload> | undefined {
  if (sentAddress(address)) return undefined
  return find(address) ? (uploads.get(address) ?? { share: 0, failure: '' }) : gone
}

const isWaiting = (address: string) => uploadOf(address)?.failure === ''

let lastReady: Promise<unknown> = Promise.resolve()

/** One after the other, and none is shown before: many large photos at once would fill the phone's memory. */
function shrink(address: string, original: File): Promise<File> {
  const ready = lastReady.then(async () => {
    const file = await shrinkPhoto(original)
    if (!isKept(address)) return file
    if (file !== original) await phone.writeFile(address, file)
    ownFiles.set(address, URL.createObjectURL(file))
    return file
  })
  lastReady = ready
  return ready
}

/**
 * Keeps a file on the phone and sends it in the background. Answers the address under which forms and records hold it
 * from now on, and under which it can be shown.
 */
export async function keepFile(file: File, place: string): Promise<string> {
  const ending = /\.\w+$/.exec(file.name)?.[0] ?? ''
  const address = `${scheme}${crypto.randomUUID()}${ending}`
  await phone.writeFile(address, file)
  kept.value = [...kept.value, { address, place }]
  files.set(address, shrink(address, file))
  void sendAll()
  return address
}

function drop(dropped: readonly KeptFile[]) {
  if (dropped.length) kept.value = kept.value.filter((file) => !dropped.includes(file))
  for (const { address, url } of dropped) {
    if (!url) URL.revokeObjectURL(ownFiles.get(address) ?? '')
    ownFiles.delete(address)
    files.delete(address)
    uploads.delete(address)
    void phone.deleteFile(address)
  }
}

export const dropFile = (address: string) => drop(kept.value.filter((file) => file.address === address))

/** For when the record of a place was accepted or given up. */
export const dropFiles = (place: string) => drop(kept.value.filter((file) => file.place === place))

/** For when a draft becomes a record that is still to be sent. */
export function moveFiles(addresses: readonly string[], place: string) {
  kept.value = kept.value.map((file) => (addresses.includes(file.address) ? { ...file, place } : file))
}

const draftKey: InjectionKey<() => string> = Symbol('draft')

/** Lets the files of a form's fields stay with its draft. Answers how to drop them: once it was sent or given up. */
export function useDraftFiles(draft: () => string) {
  provide(draftKey, draft)
  return () => dropFiles(draft())
}

const pages = 'page.'
const placeOfPage = (id: number) => `${pages}${started}.${id}`

/** Where the files of a form belong. Without a draft nobody wants them any more once its page has gone. */
export function useFilePlace(): () => string {
  const page = placeOfPage(usePageId())
  return inject(draftKey, () => page)
}

function dropThoseOfClosedPages() {
  const open = alivePages.map(({ id }) => placeOfPage(id))
  drop(kept.value.filter(({ place }) => place.startsWith(pages) && !open.includes(place)))
}

/** How often it was called for another try */
let calls = 0

async function send(address: string) {
  const before = calls
  const upload: Upload = shallowReactive({ share: 0, failure: '' })
  uploads.set(address, upload)
  const file = await files.get(address)
  if (!file) {
    upload.failure = gone.failure
    return
  }
  const stop = new AbortController()
  const isWanted = () => Boolean(token.value && find(address))
  const unfollow = watch(isWanted, (wanted) => wanted || stop.abort(), { immediate: true, flush: 'sync' })
  const reply = await uploadFile(file, { signal: stop.signal, onProgress: (share) => (upload.share = share) })
  unfollow()
  if (!reply.error && reply.url) {
    const { url } = reply
    ownFiles.set(url, ownFiles.get(address)!)
    kept.value = kept.value.map((file) => (file.address === address ? { ...file, url } : file))
  } else {
    upload.lost = reply.error && (reply.lost || reply.reported)
    // The connection may have come back while this was hanging.
    upload.failure = upload.lost && calls > before ? '' : reply.msg || '上传失败'
  }
}

let sending = false

/** One at a time for the whole app, as a weak net gets none of several through. */
async function sendAll() {
  if (sending) return
  sending = true
  for (let next = nextFile(); next; next = nextFile()) await send(next.address)
  sending = false
  if (kept.value.some(({ address }) => uploads.get(address)?.lost)) tryLater()
}

const nextFile = () => (token.value ? kept.value.find(({ address }) => isWaiting(address)) : undefined)

/** Tries at once what a lost connection has held up. */
export function resumeUploads() {
  calls += 1
  for (const upload of uploads.values()) if (upload.lost) upload.failure = ''
  void sendAll()
}

const { start: tryLater } = useTimeoutFn(resumeUploads, retryPause, { immediate: false })

/** Finds what an earlier run of the app has left. */
function restore() {
  dropThoseOfClosedPages()
  for (const { address, url } of kept.value) {
    if (files.has(address)) continue
    const reading = phone.readFile(address).then((file) => {
      if (!file || !url) return file && shrink(address, file)
      ownFiles.set(url, URL.createObjectURL(file))
      return file
    })
    files.set(address, reading)
  }
}

watch(alivePages, dropThoseOfClosedPages)
watch(userId, restore, { immediate: true, flush: 'sync' })
watch([token, inForeground, useOnline()], resumeUploads, { immediate: true })

/** Waits until these have been sent or have failed, which the user is told once. What had failed is tried again. */
export async function sendFiles(addresses: readonly string[]) {
  const tell = toastOnThisPage()
  for (const address of addresses) if (uploads.get(address)?.failure) uploads.delete(address)
  void sendAll()
  await until(() => addresses.some(isWaiting)).toBe(false)
  const reasons = addresses.filter(isKept).flatMap((address) => uploadOf(address)?.failure ?? [])
  const count = reasons.length > 1 ? `${reasons.length}个文件上传失败\n` : ''
  if (reasons.length) tell(count + [...new Set(reasons)].join('\n'))
}
