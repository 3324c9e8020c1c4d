import { useTimeoutFn } from '@vueuse/core'
import { computed, watch } from 'vue'
import { getMoment } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import type { Received, Takes } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { alreadyIn, findRecord, readAhead, says, type Doubt } from '@/core/records'
import { exchange } from '@/core/requests'
import type { NotFound } from '@/core/sending'
import { isLogin, personalRef, personalStoredRef, token, userId } from '@/core/session'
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
  doubt?: Doubt
}

/** The user's call for help until it is out, wherever in the app they are. It is still there when that is opened again. */
const call = personalStoredRef<Call | undefined>('callForHelp', undefined)
/** What an earlier run of the app has left goes out only when the user says so. */
const isWanted = personalRef(false)
/** Why it isn't out yet. Empty while there is hope. */
const reason = personalRef('应用关闭前没有发出')
/** When the last one went out, as MM-DD HH:MM. */
export const sosSentAt = personalRef('')

const weakNet = '网络不给力，仍在发送'
/** So soon the user is told that it takes long, and may press again. */
const hope = 5000
const pause = 1000
/** Whoever needs help isn't held up for longer by one request that got lost … */
const shortest = 6000
/** … but for where all of them take long */
const longest = 15_000
let pressedAt = 0

export const sosState = computed(() => {
  if (!call.value) return 'ready'
  if (!reason.value) return 'sending'
  return call.value.doubt ? 'unsure' : 'lost'
})

/** What the user is told who has waited long enough */
export const sosNews = computed(() => {
  if (sosState.value === 'lost') return { title: '求救还没有发出', text: reason.value }
  if (sosState.value !== 'unsure') return undefined
  return { title: '求救还未得到确认', text: isWanted.value ? '没有收到回复，仍在尝试' : '应用关闭前没有收到回复' }
})

/** Reads what is there before anybody calls: whoever does won't wait for it. */
export async function lookAround() {
  if (await alreadyIn(reports)) return
  reports.known = undefined
  readAhead(reports)
}

function settle(time = getMoment()) {
  call.value = undefined
  reports.known = undefined
  void lookAround()
  sosSentAt.value = time.slice(5, 16)
  toast('发布成功！\n求救已发出', 'success')
  return true
}

/** Looks twice at once: on a weak net one answer that gets through is enough. */
async function look({ type, doubt }: Required<Call>, signal: AbortSignal): Promise<object | NotFound> {
  const isIt = (event: Received<SecurityEvent>, sent: Report) =>
    isOwnReport(event, sent) && says(event, { securityTypeComment: type.name })
  async function ask() {
    const found = await findRecord(reports, doubt, isIt, { signal, timeout: longest })
    if (found === 'unreachable') throw new Error(found)
    return found
  }
  return Promise.any([ask(), ask()]).catch(() => 'unreachable')
}

/** Looks first whether it has arrived, where it may have. Answers whether there is nothing left to try. */
async function send({ type, doubt }: Call, signal: AbortSignal): Promise<boolean> {
  const found = doubt ? await look({ type, doubt }, signal) : 'missing'
  if (signal.aborted || found === 'unreachable') return false
  if (typeof found === 'object') return settle((found as Received<SecurityEvent>).createTime)
  if (!isWanted.value) {
    if (found === 'missing') call.value = { type }
    return true
  }

  const request: Report = { eventType: 'SOS', scenicSpotSecurityTypeId: type.id, ...(await placeOfEmergency()) }
  const before = doubt?.before ?? (await alreadyIn(reports))
  const isConnected = await isOnline()
  if (signal.aborted) return false
  // Phones may be wrong about having no net: it is tried all the same.
  if (isConnected) call.value = { type, doubt: { request, question: firstPage, before } }
  // Where all requests take long, one that is called back each time never arrives.
  const timeout = Math.min(Math.max(performance.now() - pressedAt, shortest), longest)
  const reply = await exchange('POST', reportPath, request, { signal, timeout })
  if (signal.aborted) return false
  if (!reply.error) return settle()
  if (!reply.lost || !isConnected) {
    call.value = { type }
    reason.value = reply.lost ? weakNet : reply.msg || '请重新发送'
  }
  return !reply.lost
}

/** The try under way */
let attempt: AbortController | undefined

function stop() {
  attempt?.abort()
  attempt = undefined
}

async function sendNow() {
  if (!call.value || !isLogin()) return
  stop()
  const { signal } = (attempt = new AbortController())
  const began = performance.now()
  const isSettled = await send(call.value, signal)
  if (signal.aborted) return
  attempt = undefined
  if (!isSettled) setTimeout(() => attempt ?? sendNow(), Math.max(began + pause - performance.now(), 0))
}
const { start: hopeFor } = useTimeoutFn(() => (reason.value ||= weakNet), hope, { immediate: false })
watch([token, useOnline()], sendNow, { immediate: true })
// Nobody calls in the name of the next user.
watch(userId, stop, { flush: 'sync' })

/** Goes on until it is out or given up. To press again until then is the same call, and holds up nothing. */
export function callForHelp(type: Type = call.value?.type ?? { id: '' }) {
  if (call.value?.type.id !== type.id) {
    stop()
    call.value = { type }
  }
  isWanted.value = true
  reason.value = ''
  hopeFor()
  if (attempt) return
  pressedAt = performance.now()
  void sendNow()
}

export async function giveUpSos() {
  const content = `${sosState.value === 'unsure' ? '求救可能已经发出' : '求救还没有发出'}，确定放弃吗？`
  if (!(await confirm({ content, grave: true }))) return
  stop()
  call.value = undefined
}
