import { computed, watch } from 'vue'
import { getMoment } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import type { Received, Takes } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { alreadyIn, findRecord, type RecordDoubt } from '@/core/records'
import { exchange } from '@/core/requests'
import type { Found } from '@/core/sending'
import { isLogin, lastSeen, personalRef, personalStoredRef, token, userId } from '@/core/session'
import { isOnline, useOnline } from '@/platform/network'
import type { SecurityEvent } from './events'
import { isOwnReport, placeOfEmergency, reportPath, reports } from './report'

type Report = Takes<typeof reportPath>

/** The kind of emergency. */
interface Type {
  id: string
  name?: string
}

interface Call {
  type: Type
  /** It was sent, and nobody knows yet whether it has arrived. */
  doubt?: RecordDoubt
  /** Why it isn't out yet. Missing while there is hope. */
  reason?: string
}

type ByKind<Value> = Readonly<Record<string, Value | undefined>>

/**
 * The user's calls for help until they are out, one for each kind of emergency, wherever in the app they are. They are
 * still there when that is opened again.
 */
const calls = personalStoredRef<ByKind<Call>>('callsForHelp', {})
/** When the user pressed last since the app was opened, by the clock: others stand still while the phone sleeps. */
const pressedAt = personalRef<ByKind<number>>({})
/** When the last one went out, as MM-DD HH:MM. */
export const sosSentAt = personalRef<ByKind<string>>({})
/** The reports that were there before anybody called */
const before = lastSeen<readonly string[]>('reports')

/** So long a call goes out by itself. Later the user may be safe, or elsewhere, and is asked. */
const wantedFor = 15 * 60_000
/** So soon the user is told that it takes long, and may press again. */
const hope = 5000
/** Whoever needs help isn't held up for longer by one request that got lost, but for where all of them take long. */
const patience = 5000
const pause = 1000
/** A look may take so long where all requests do. */
const longestLook = 15_000

const weakNet = '网络不给力，正在重发'

/** Once it has waited for too long, it does so until the user presses again. */
function isWanted(id: string) {
  const pressed = pressedAt.value[id]
  if (!pressed) return false
  if (Date.now() - pressed < wantedFor) return true
  pressedAt.value = { ...pressedAt.value, [id]: undefined }
  return false
}

export function sosStateOf(id: string) {
  const call = calls.value[id]
  if (!call) return 'ready'
  if (pressedAt.value[id] && !call.reason) return 'sending'
  return call.doubt ? 'unsure' : 'lost'
}

/** What the user is told who has waited long enough, of each call */
export const sosNews = computed(() =>
  Object.values(calls.value).flatMap((call) => {
    const state = call && sosStateOf(call.type.id)
    if (!call || state === 'sending') return []
    const { type, reason } = call
    const text = !isLogin() ? '请登录后继续求救' : pressedAt.value[type.id] ? reason : '如仍需要，请重新发送'
    return state === 'unsure'
      ? { type, text, title: '求救可能没有发出', question: '求救可能已发出，无法撤回。停止重发吗？', giveUp: '停止重发' }
      : { type, text, title: '求救还没有发出', question: '求救还没有发出，确定放弃吗？', giveUp: '放弃求救' }
  })
)

/** Reads what is there before anybody calls: whoever does won't wait for it. */
export async function lookAround() {
  reports.known = { question: firstPage, rows: reports.read(firstPage) }
  await reports.known.rows
  before.value = (await alreadyIn(reports)) ?? before.value
}

const note = (type: Type, change: Partial<Call>) =>
  (calls.value = { ...calls.value, [type.id]: { ...calls.value[type.id], type, ...change } })

/** What is under way for each kind */
const attempts = new Map<string, AbortController>()

function stop(id: string) {
  attempts.get(id)?.abort()
  attempts.delete(id)
}

/** It may have made a report, which is none of the next call. */
function end({ id }: Type) {
  stop(id)
  calls.value = { ...calls.value, [id]: undefined }
  before.value = undefined
  void lookAround()
}

function settle(type: Type, time = getMoment()) {
  end(type)
  sosSentAt.value = { ...sosSentAt.value, [type.id]: time.slice(5, 16) }
  toast(`发布成功！\n${type.name ?? ''}求救已发出`, 'success')
}

/** Looks twice at once: on a weak net one answer that gets through is enough. */
async function look({ name }: Type, doubt: RecordDoubt, signal: AbortSignal): Promise<Found<object>> {
  // Whoever calls may be elsewhere by the next try.
  const isIt = (event: Received<SecurityEvent>) => isOwnReport(event, { eventType: 'SOS', securityTypeComment: name })
  async function ask() {
    const found = await findRecord(reports, doubt, isIt, { signal, timeout: longestLook })
    if (!found) throw new Error('No connection')
    return found
  }
  return Promise.any([ask(), ask()]).catch(() => undefined)
}

const sleep = (time: number) => new Promise((resolve) => setTimeout(resolve, time))

async function post(type: Type, request: Report, signal: AbortSignal) {
  // Without it everybody might be alerted twice, which is worth a moment.
  if (!before.value) await Promise.race([lookAround(), sleep(pause)])
  const known = calls.value[type.id]?.doubt?.before ?? before.value
  const isConnected = await isOnline()
  if (signal.aborted) return
  // Phones may be wrong about having no net: it is tried all the same.
  if (isConnected) note(type, { doubt: { id: type.id, until: 0, request, question: firstPage, before: known } })
  const reply = await exchange('POST', reportPath, request, { signal })
  if (signal.aborted || (reply.error && reply.lost && isConnected)) return
  if (!reply.error) return settle(type)
  note(type, { doubt: undefined, reason: reply.lost ? weakNet : reply.msg || '请重新发送' })
  if (!reply.lost) stop(type.id)
}

/** Goes on until the call is out, refused, or not wanted any more. Where it may have arrived, it looks first. */
async function pursue(type: Type) {
  stop(type.id)
  const attempt = new AbortController()
  const { signal } = attempt
  attempts.set(type.id, attempt)
  let posting: AbortController | undefined
  signal.addEventListener('abort', () => posting?.abort())
  const start = performance.now()

  while (!signal.aborted && isLogin()) {
    const began = performance.now()
    const place = isWanted(type.id) && placeOfEmergency()
    const doubt = calls.value[type.id]?.doubt
    const found = doubt ? await look(type, doubt, signal) : 'missing'
    if (signal.aborted) return
    if (typeof found === 'object') return settle(type, (found as Received<SecurityEvent>).createTime)
    if (found) {
      const request: Report = { eventType: 'SOS', scenicSpotSecurityTypeId: type.id, ...(await place) }
      if (signal.aborted) return
      if (!isWanted(type.id)) {
        if (found === 'missing') note(type, { doubt: undefined })
        return stop(type.id)
      }
      // Until now it might still have arrived, where all requests take long.
      posting?.abort()
      posting = new AbortController()
      await Promise.race([post(type, request, posting.signal), sleep(Math.max(patience, performance.now() - start))])
    }
    await sleep(began + pause - performance.now())
  }
}

const stopAll = () => attempts.forEach((_, id) => stop(id))

function pursueAll() {
  if (!isLogin()) return
  stopAll()
  void lookAround()
  for (const call of Object.values(calls.value)) if (call) void pursue(call.type)
}
watch([token, useOnline()], pursueAll, { immediate: true })
// Nobody calls in the name of the next user.
watch(userId, stopAll, { flush: 'sync' })

/** Goes on until it is out or given up. To press again until then is the same call, and holds up nothing. */
export function callForHelp(type: Type) {
  const { id } = type
  const now = Date.now()
  pressedAt.value = { ...pressedAt.value, [id]: now }
  note(type, { reason: undefined })
  setTimeout(() => {
    const call = calls.value[id]
    if (call && !call.reason && pressedAt.value[id] === now) note(type, { reason: weakNet })
  }, hope)
  if (!attempts.has(id)) void pursue(type)
}

export async function giveUpSos({ type, question, giveUp }: (typeof sosNews.value)[number]) {
  const agreed = await confirm({ content: question, cancelText: '继续求救', confirmText: giveUp, grave: true })
  // Meanwhile it may have got out.
  if (!calls.value[type.id]) return
  if (agreed) end(type)
  else if (agreed === false) callForHelp(type)
}
