import { useTimeoutFn } from '@vueuse/core'
import { computed, watch } from 'vue'
import { getDate, getTime, readDate } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import { getResult, type RequestOptions } from '@/core/requests'
import { isLogin, personalRef, personalStoredRef, token, userPhoneNumber } from '@/core/session'
import { useOnline } from '@/platform/network'
import { reportEmergency } from './report'

/** The kind of emergency. */
interface Type {
  id: string
  name?: string
}

interface Call {
  type: Type
  /** When the user pressed the button. */
  since: number
  /** It was sent, and nobody has said yet that it didn't arrive. */
  unsure?: boolean
}

/** The user's call for help until it is out, wherever in the app they are. It is still there when that is opened again. */
const call = personalStoredRef<Call | undefined>('callForHelp', undefined)
/** Why it isn't out yet. Empty while there is hope. */
const reason = personalRef('应用关闭前没有发出')
/** When the last one went out, as MM-DD HH:MM. */
export const sosSentAt = personalRef('')

const weakNet = '网络不给力，仍在发送'
/** So soon the user is told that it takes long, and may press again. */
const hope = 5000
const pause = 1000
/** Whoever needs help isn't held up for longer by one request that got lost. */
const timeout = 6000
/** Clocks differ by less. */
const minute = 60_000
const started = Date.now()

export const sosFailure = computed(() => call.value && reason.value)
export const sosState = computed(() => (!call.value ? 'ready' : reason.value ? 'lost' : 'sending'))

/** When the call has arrived, if only the answer was lost. */
async function findArrival({ type, since }: Call, options: RequestOptions) {
  const path = 'api/app/securityManagement/scenicSpotSecurityEventApi/list'
  const reply = await getResult(path, { pageNumber: 1, pageSize: 10 }, { ...options, quiet: true })
  const arrived = reply?.data?.content?.find(({ eventType, securityTypeComment, phone, createTime = '' }) => {
    const time = readDate(createTime).getTime()
    const isNew = time > since - minute && time < Date.now() + minute
    const isOfType = !type.name || securityTypeComment === type.name
    return isNew && isOfType && eventType === 'SOS' && phone === userPhoneNumber.value
  })
  return arrived?.createTime
}

let attempt = new AbortController()

async function send(sent: Call) {
  nextTry.stop()
  attempt.abort()
  attempt = new AbortController()
  const { signal } = attempt
  const options = { timeout, signal }
  const arrival = sent.unsure && (await findArrival(sent, options))
  if (signal.aborted || call.value !== sent) return
  // What an earlier run of the app has left goes out only when the user says so.
  if (!arrival && sent.since < started) return
  call.value = { ...sent, unsure: true }
  const report = { eventType: 'SOS', scenicSpotSecurityTypeId: sent.type.id } as const
  const reply = arrival ? undefined : await reportEmergency(report, options)
  // Another is on its way, or none is wanted any more.
  if (signal.aborted) return
  if (!reply?.error) {
    call.value = undefined
    sosSentAt.value = (arrival || `${getDate()} ${getTime()}`).slice(5, 16)
    toast('发布成功！\n求救已发出', 'success')
    return
  }
  reason.value = reply.lost ? weakNet : reply.msg || '请重新发送'
  if (reply.lost) nextTry.start()
  else if (call.value) call.value = { ...sent, unsure: false }
}

function sendAgain() {
  if (call.value && isLogin()) void send(call.value)
}
const nextTry = useTimeoutFn(sendAgain, pause, { immediate: false })
const { start: hopeFor } = useTimeoutFn(() => (reason.value ||= weakNet), hope, { immediate: false })
watch([token, useOnline()], sendAgain, { immediate: true })

/** Goes on until it is out or given up. */
export function callForHelp(type: Type = call.value?.type ?? { id: '' }) {
  call.value = { type, since: Date.now() }
  reason.value = ''
  hopeFor()
  void send(call.value)
}

export async function giveUpSos() {
  if (!(await confirm({ content: '求救还没有发出，确定放弃吗？', grave: true }))) return
  attempt.abort()
  call.value = undefined
}
