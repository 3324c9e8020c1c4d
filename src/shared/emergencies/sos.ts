import { computed, watch } from 'vue'
import { getMoment } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { firstPage } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import { findRecord, keysOf } from '@/core/records'
import { exchange, type FailedReply } from '@/core/requests'
import { createSending, done, nobody, type Doubt, type Found, type Good } from '@/core/sending'
import { isLogin, personalRef, personalStoredRef, token, userId } from '@/core/session'
import { isOnline } from '@/platform/network'
import { sleep } from '@/platform/sleep'
import type { SecurityEvent } from './events'
import { isOwnReport, placeOfEmergency, reportPath, reports } from './report'

/** The kind of emergency. */
interface Type {
  id: string
  name?: string
}

interface Call {
  type: Type
  /** The reports that were there before it */
  before?: readonly string[]
  /** It was sent, and nobody knows yet whether it has arrived. */
  doubt?: Doubt
  /** Why it isn't out yet. Missing while there is hope. */
  reason?: string
}

type Arrived = Good<typeof reportPath>
type ByKind<Value> = Readonly<Record<string, Value | undefined>>

/**
 * The user's calls for help until they are out, one for each kind of emergency, wherever in the app they are. They are
 * still there when that is opened again.
 */
const calls = personalStoredRef<ByKind<Call>>('callsForHelp', {})
/** When the user pressed last since the app was opened, by the clock: others stand still while the phone sleeps. */
const pressedAt = personalRef<ByKind<number>>({})
/** Until when each request that has no answer may still make a report, though its call may be out or given up by then */
const underWay = personalRef<readonly number[]>([])
/** When the last one went out, as MM-DD HH:MM. */
export const sosSentAt = personalRef<ByKind<string>>({})

/** So long a call goes out by itself. Later the user may be safe, or elsewhere, and is asked. */
const wantedFor = 15 * 60_000
/** So soon the user is told that it takes long. */
const hope = 5000
/** So long a call or a look may hang before another one goes out beside it. */
const hangsFor = 8000
const pause = 1000
/** So long a phone may hold a request through a dead spot, also one that the app has given up. */
const longestHold = 90_000
/** A look may take so long where all requests do. */
const longestLook = 15_000

const weakNet = '网络不给力，正在自动重发'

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
  if (isLogin() && pressedAt.value[id] && !call.reason) return 'sending'
  // What is refused again and again is on its way for moments only.
  const isRefused = call.reason && call.reason !== weakNet
  return call.doubt && !isRefused ? 'unsure' : 'lost'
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

/** What was asked of the list since the last call ended */
let looks: Promise<readonly string[] | undefined>[] = []

/** Reads what is there before anybody calls: whoever does won't wait for it. */
export function lookAround() {
  const isQuiet = underWay.value.every((until) => until < performance.now())
  // Else what an earlier call has yet to make would be taken for the next one.
  if (isQuiet) looks.push(reports.read(firstPage).then(keysOf))
}

/** Changes a call that is still wanted. */
function note(id: string, change: Partial<Call>) {
  const call = calls.value[id]
  if (call) calls.value = { ...calls.value, [id]: { ...call, ...change } }
}

/**
 * Notes what was there before the call. Without that everybody might be alerted twice, which is worth a moment. Each look
 * that began before tells, also one that is answered later.
 */
async function rememberBefore(id: string) {
  lookAround()
  const asked = looks
  const keep = (before?: readonly string[]) => {
    if (before && asked === looks && !calls.value[id]?.before) note(id, { before })
  }
  await Promise.race([sleep(pause), ...asked.map((look) => look.then(keep))])
}

/** It may have made a report, which is none of the next call. */
function end(id: string) {
  calls.value = { ...calls.value, [id]: undefined }
  looks = []
  lookAround()
}

/** Unless it has been given up */
function settle({ id, name = '' }: Type, { data }: Partial<Arrived> = {}) {
  if (!calls.value[id]) return
  const { createTime = getMoment() } = (data ?? {}) as Received<SecurityEvent>
  end(id)
  sosSentAt.value = { ...sosSentAt.value, [id]: createTime.slice(5, 16) }
  toast(`发布成功！\n${name}求救已发出`, 'success')
}

async function look({ id, name }: Type): Promise<Found<Arrived>> {
  const sent = { request: undefined, question: firstPage, before: calls.value[id]?.before }
  const isIt = (event: Received<SecurityEvent>) => isOwnReport(event, 'SOS', name)
  const found = await findRecord(reports, sent, isIt, { timeout: longestLook, repeated: hangsFor })
  // Where nothing proves that it has arrived, the call goes on.
  return found === 'untold' ? 'missing' : typeof found === 'object' ? done<typeof reportPath>(found) : found
}

/** Goes on until the call is out or not wanted any more. Where it may have arrived, it looks first. */
async function pursue(type: Type) {
  const { id } = type
  const sender = userId.value
  const goesOn = () => isLogin() && userId.value === sender && calls.value[id] !== undefined
  const doubt = computed({ get: () => calls.value[id]?.doubt, set: (doubt) => note(id, { doubt }) })
  let patience = hangsFor / 2

  async function post(place: Partial<MapPoint>) {
    const report = { eventType: 'SOS', scenicSpotSecurityTypeId: id, ...place }
    const until = performance.now() + longestHold
    underWay.value = [...underWay.value, until]
    const reply = (await exchange('POST', reportPath, report, { sender })) as Arrived | FailedReply
    if (userId.value !== sender) return reply
    if (!reply.error || !reply.late) underWay.value = underWay.value.filter((other) => other !== until)
    // By then the next one may be on its way.
    if (!reply.error) settle(type)
    else note(id, reply.lost ? { reason: weakNet } : { reason: `正在自动重发（${reply.msg}）`, doubt: undefined })
    return reply
  }

  while (goesOn()) {
    const began = performance.now()
    const { recall, send } = createSending<typeof reportPath, Doubt>(doubt, () => look(type), {
      ...nobody,
      patience,
      urgent: true
    })
    let known = !doubt.value || (await recall())
    if (known === true) {
      if (!isWanted(id)) return note(id, { doubt: undefined })
      const place = await placeOfEmergency()
      if (!goesOn()) return
      if (await isOnline()) known = (await send({ id: crypto.randomUUID() }, () => post(place))) ?? false
      // Phones may be wrong about having no net: it is tried all the same.
      else await post(place)
      // A back end that takes long isn't called more and more.
      if (performance.now() - began > 2 * patience) patience *= 2
    }
    if (typeof known === 'object') settle(type, known)
    await sleep(began + pause - performance.now())
  }
}

/** Whose calls are under way, and which */
const pursued = new Set<string>()

/** To press again until a call is out or given up is the same call, and holds up nothing. */
function keepCalling(type: Type) {
  const key = `${userId.value} ${type.id}`
  if (pursued.has(key)) return
  pursued.add(key)
  void pursue(type).finally(() => pursued.delete(key))
}

watch(
  token,
  () => {
    if (!isLogin()) return
    lookAround()
    for (const call of Object.values(calls.value)) if (call) keepCalling(call.type)
  },
  { immediate: true }
)

export async function callForHelp(type: Type) {
  const { id } = type
  const now = Date.now()
  const isNew = !calls.value[id]
  pressedAt.value = { ...pressedAt.value, [id]: now }
  calls.value = { ...calls.value, [id]: { ...calls.value[id], type, reason: undefined } }
  setTimeout(() => {
    if (!calls.value[id]?.reason && pressedAt.value[id] === now) note(id, { reason: weakNet })
  }, hope)
  if (isNew) await rememberBefore(id)
  keepCalling(type)
}

export async function giveUpSos({ type, question, giveUp }: (typeof sosNews.value)[number]) {
  const agreed = await confirm({ content: question, cancelText: '继续求救', confirmText: giveUp, grave: true })
  // Meanwhile it may have got out.
  if (!calls.value[type.id]) return
  if (agreed) end(type.id)
  else if (agreed === false) void callForHelp(type)
}
