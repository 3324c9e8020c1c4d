import { inject, provide, shallowReactive, watch, type InjectionKey } from 'vue'
import { until, useTimeoutFn } from '@vueuse/core'
import { isApp } from '@/platform/device'
import * as phone from '@/platform/files'
import { arrivals } from '@/platform/http'
import { useOnline } from '@/platform/network'
import { alivePages, inForeground, usePageId } from '@/platform/pages'
import { shrinkPhoto } from '@/platform/photos'
import { isNamed, storedRef } from '@/platform/storage'
import { fileAddress, ownFiles } from './environment'
import { confirm, toastOnThisPage } from './feedback'
import { spread } from './polling'
import { useSingleRun } from './singleRun'
import { personalStoredRef, token } from './session'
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
/** In milliseconds. It doubles with each failure of the back end. */
const retryPause = 20_000
const longestPause = 10 * 60_000
const month = 30 * 24 * 3_600_000

const storageKey = 'keptFiles'
/** Each user's own, the oldest first. They wait while somebody else uses the phone. */
const kept = personalStoredRef<readonly KeptFile[]>(storageKey, [])
const uploads = shallowReactive(new Map<string, Upload>())
/** What can be sent. The rest has yet to come from the phone's disk, or to be made small. */
const ready = new Map<string, File>()
const coming = new Set<string>()
/** Files for which the back end has failed, and until when they are left alone. */
const resting = new Map<string, { pause: number; end: number }>()

const waiting: Upload = { share: 0, failure: '' }
const unread: Upload = { share: 0, failure: '暂时读不出手机上的文件', lost: true }
const gone: Upload = { share: 0, failure: '文件已不在手机上，请重新添加' }

/** The addresses of those that were sent since the app was opened, for whoever still waits while a record takes them along */
const sent = new Map<string, string>()

const find = (address: string) => kept.value.find((file) => file.address === address)
export const isKept = (address: string) => find(address) !== undefined

/** The address that a record can have: nothing while the back end doesn't have the file. */
export const sentAddress = (address: string) =>
  address.startsWith(scheme) ? (find(address)?.url ?? sent.get(address)) : address

/** Nothing once the file has been sent. */
export function uploadOf(address: string): Readonly<Upload> | undefined {
  if (sentAddress(address)) return undefined
  return find(address) ? (uploads.get(address) ?? waiting) : gone
}

const isWaiting = (address: string) => uploadOf(address)?.failure === ''

/** The app was closed before it was sent, and the phone had no room for it. */
export const isGone = (address: string) => uploads.get(address) === gone

let lastShrunk: Promise<unknown> = Promise.resolve()

/** One after the other, and none is shown before: many large photos at once would fill the phone's memory. */
function shrink(original: File): Promise<File> {
  const small = lastShrunk.then(() => shrinkPhoto(original))
  lastShrunk = small
  return small
}

function take(address: string, file: File) {
  coming.delete(address)
  if (!isKept(address)) return
  ownFiles.set(address, URL.createObjectURL(file))
  ready.set(address, file)
  void sendAll()
}

const { run: tellOfNoRoom } = useSingleRun(() =>
  confirm({ content: '手机上存不下新的照片和文件，上传完成前请不要关闭应用', showCancel: false })
)

/** Uploads without waiting until the file is stored. Only the warning that the storage is full waits for that. */
async function write(address: string, original: File) {
  const written = phone.writeFile(address, original)
  const file = await shrink(original)
  take(address, file)
  if (((await written) && file === original) || !isKept(address) || (await phone.writeFile(address, file))) return
  // On a good net the file is uploaded before the warning would be read.
  await until(() => isWaiting(address)).toBe(false, { timeout: 5000 })
  if (isKept(address) && uploadOf(address)) void tellOfNoRoom()
}

/**
 * Keeps a file on the phone and sends it in the background. Answers the address under which forms and records hold it
 * from now on, and under which it can be shown.
 */
export function keepFile(file: File, place: string): string {
  const ending = /\.\w+$/.exec(file.name)?.[0] ?? ''
  const address = `${scheme}${crypto.randomUUID()}${ending}`
  coming.add(address)
  kept.value = [...kept.value, { address, place }]
  void write(address, file)
  return address
}

/** Files of accepted records that needn't be fetched to be seen. More of them would fill the phone's memory. */
const mostAtHand = 20
const atHand: string[] = []

function letGo(address: string) {
  URL.revokeObjectURL(ownFiles.get(address) ?? '')
  ownFiles.delete(address)
}

function drop(dropped: readonly KeptFile[]) {
  if (dropped.length) kept.value = kept.value.filter((file) => !dropped.includes(file))
  for (const { address, url } of dropped) {
    if (url) {
      ownFiles.delete(address)
      atHand.push(url)
    } else {
      letGo(address)
    }
    ready.delete(address)
    uploads.delete(address)
    resting.delete(address)
    void phone.deleteFile(address)
  }
  atHand.splice(0, atHand.length - mostAtHand).forEach(letGo)
}

export const dropFile = (address: string) => drop(kept.value.filter((file) => file.address === address))

/** For when the record of a place was accepted or given up. */
export const dropFiles = (place: string) => drop(kept.value.filter((file) => file.place === place))

const draftKey: InjectionKey<() => string> = Symbol('draft')

/** Lets the files of a form's fields stay with its draft. Answers how to drop them: once it was sent or given up. */
export function useDraftFiles(draft: () => string) {
  provide(draftKey, draft)
  return () => dropFiles(draft())
}

const ofPages = 'page.'
/** A browser may show the app in other windows, too, whose pages nobody knows here. */
const ofThisRun = `${ofPages}${Date.now()}.`
const placeOfPage = (id: number) => `${ofThisRun}${id}`

/** Where the files of a form belong. Without a draft nobody wants them any more once its page has gone. */
export function useFilePlace(): () => string {
  const page = placeOfPage(usePageId())
  return inject(draftKey, () => page)
}

function dropThoseOfClosedPages() {
  const open = alivePages.map(({ id }) => placeOfPage(id))
  const known = isApp() ? ofPages : ofThisRun
  drop(kept.value.filter(({ place }) => place.startsWith(known) && !open.includes(place)))
}

/** How often it was called for another try */
let calls = 0

/** Backs off from a file at which the back end fails, whatever other requests get through. */
function rest(address: string) {
  const pause = Math.min(2 * (resting.get(address)?.pause ?? retryPause / 2), longestPause)
  resting.set(address, { pause, end: performance.now() + pause })
}

const isResting = (address: string) => performance.now() < (resting.get(address)?.end ?? 0)

async function send(address: string, file: File) {
  const before = calls
  const upload: Upload = shallowReactive({ share: 0, failure: '' })
  uploads.set(address, upload)
  const stop = new AbortController()
  const isWanted = () => Boolean(token.value && isKept(address) && !sentAddress(address))
  const unfollow = watch(isWanted, (wanted) => wanted || stop.abort(), { immediate: true, flush: 'sync' })
  const reply = await uploadFile(file, { signal: stop.signal, onProgress: (share) => (upload.share = share) })
  unfollow()
  if (!isKept(address)) return
  if (!reply.error && reply.url) {
    const { url } = reply
    sent.set(address, url)
    ownFiles.set(url, ownFiles.get(address)!)
    ready.delete(address)
    resting.delete(address)
    kept.value = kept.value.map((file) => (file.address === address ? { ...file, url } : file))
  } else {
    upload.lost = reply.error && (reply.lost || reply.reported)
    if (reply.error && reply.lost && reply.detail) rest(address)
    // The connection may have come back while this was hanging.
    upload.failure = upload.lost && calls > before && !isResting(address) ? '' : reply.msg || '上传失败'
  }
}

/** In bytes. Larger files queue for themselves. */
const large = 2 ** 22
const underWay = { small: false, large: false }

function nextFile(size: keyof typeof underWay) {
  const fits = (file?: File) => file && file.size > large === (size === 'large')
  return token.value ? kept.value.find(({ address }) => isWaiting(address) && fits(ready.get(address))) : undefined
}

async function sendEach(size: keyof typeof underWay) {
  if (underWay[size]) return
  underWay[size] = true
  for (let next = nextFile(size); next; next = nextFile(size)) await send(next.address, ready.get(next.address)!)
  underWay[size] = false
}

/** One small file at a time for the whole app, and one large one, as a weak net gets none of several through. */
async function sendAll() {
  await sendEach('small')
  if (!underWay.small) await sendEach('large')
  if (kept.value.some(({ address }) => uploads.get(address)?.lost)) tryLater()
}

async function read({ address, url }: KeptFile) {
  coming.add(address)
  const file = await phone.readFile(address)
  if (file && !url) return take(address, await shrink(file))
  if (url) {
    const shown = file ? URL.createObjectURL(file) : fileAddress(url)
    ownFiles.set(address, shown).set(url, shown)
  } else {
    uploads.set(address, (await phone.isGone(address)) ? gone : unread)
    void sendAll()
  }
  coming.delete(address)
}

/** Finds what an earlier run of the app has left, or another window, but for what belongs to a page there. */
function readAll() {
  for (const file of kept.value) {
    const isOfOtherPage = file.place.startsWith(ofPages) && !file.place.startsWith(ofThisRun)
    if (!isOfOtherPage && !ownFiles.has(file.address) && !coming.has(file.address)) void read(file)
  }
}

/** Tries at once what a lost connection has held up, and those for which somebody waits whatever has. */
export function resumeUploads(awaited: readonly string[] = []) {
  calls += 1
  for (const [address, { lost }] of uploads) {
    if (lost && (awaited.includes(address) || !isResting(address))) uploads.delete(address)
  }
  readAll()
  void sendAll()
}

const { start: tryLater } = useTimeoutFn(resumeUploads, () => spread(retryPause), { immediate: false })

/** Deletes old files to which nothing stored on the phone refers any more, as after their draft has expired. */
export async function dropForgottenFiles() {
  const old = await phone.filesBefore(Date.now() - month)
  const forgotten = old.filter((name) => !isNamed(name, storageKey))
  forgotten.forEach(phone.deleteFile)
  const everybodys = storedRef<Record<string, readonly KeptFile[]>>(storageKey)
  const lists = Object.entries(everybodys.value ?? {})
  everybodys.value = Object.fromEntries(
    lists.map(([user, files]) => [user, files.filter(({ address }) => !forgotten.includes(address))])
  )
}

watch(alivePages, dropThoseOfClosedPages, { immediate: true })
watch([token, inForeground, useOnline(), arrivals], () => resumeUploads(), { immediate: true })

/** Waits until these have been sent or have failed, which the user is told once. What had failed is tried again. */
export async function sendFiles(addresses: readonly string[]) {
  const tell = toastOnThisPage()
  for (const address of addresses) if (uploads.get(address)?.failure) uploads.delete(address)
  readAll()
  void sendAll()
  await until(() => addresses.some(isWaiting)).toBe(false)
  const reasons = addresses.filter(isKept).flatMap((address) => uploadOf(address)?.failure ?? [])
  const count = reasons.length > 1 ? `${reasons.length}个文件上传失败\n` : ''
  if (reasons.length) tell(count + [...new Set(reasons)].join('\n'))
}
