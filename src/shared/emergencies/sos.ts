import { createGlobalState, useTimeoutFn } from '@vueuse/core'
import { computed, watch } from 'vue'
import { getDate, getTime, readDate } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import { getResult } from '@/core/requests'
import { isLogin, personalRef, personalStoredRef, token, userPhoneNumber } from '@/core/session'
import { useOnline } from '@/platform/network'
import { reportEmergency } from './report'

interface Call {
  typeId: string
  /** When the user pressed the button. */
  since: number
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
const timeout = 15_000
/** Clocks differ by less. */
const minute = 60_000
const started = Date.now()

export const sosFailure = computed(() => call.value && reason.value)
export const sosState = computed(() => (!call.value ? 'ready' : reason.value ? 'lost' : 'sending'))

/** Whether the call has arrived, and only the answer was lost. */
async function hasArrived({ since }: Call) {
  const path = 'api/app/securityManagement/scenicSpotSecurityEventApi/list'
  const reply = await getResult(path, { pageNumber: 1, pageSize: 10 }, { quiet: true, timeout })
  return reply?.data?.content?.some(({ eventType, phone, createTime = '' }) => {
    const time = readDate(createTime).getTime()
    const isNew = time > since - minute && time < Date.now() + minute
    return isNew && eventType === 'SOS' && phone === userPhoneNumber.value
  })
}

let attempt = new AbortController()

async function send(sent: Call) {
  attempt.abort()
  attempt = new AbortController()
  const { signal } = attempt
  const report = { eventType: 'SOS', scenicSpotSecurityTypeId: sent.typeId } as const
  const reply = await reportEmergency(report, { timeout, signal })
  // Another is on its way, or none is wanted any more.
  if (reply.error && signal.aborted) return
  if (!reply.error || (reply.lost && (await hasArrived(sent)))) {
    call.value = undefined
    sosSentAt.value = `${getDate()} ${getTime()}`.slice(5, 16)
    toast('发布成功！\n求救已发出', 'success')
  } else if (call.value) {
    reason.value = reply.lost ? weakNet : reply.msg || '请重新发送'
    if (reply.lost) sendLater()
  }
}

/** What an earlier run of the app has left goes out only when the user says so. */
function sendAgain() {
  if (call.value && call.value.since > started && isLogin()) void send(call.value)
}
const { start: sendLater } = useTimeoutFn(sendAgain, pause, { immediate: false })
const { start: hopeFor } = useTimeoutFn(() => (reason.value ||= weakNet), hope, { immediate: false })
watch([token, createGlobalState(useOnline)()], sendAgain)

/** Goes on until it is out or given up. */
export function callForHelp(typeId = call.value?.typeId ?? '') {
  call.value = { typeId, since: Date.now() }
  reason.value = ''
  hopeFor()
  void send(call.value)
}

export async function giveUpSos() {
  if (!(await confirm({ content: '求救还没有发出，确定放弃吗？', grave: true }))) return
  attempt.abort()
  call.value = undefined
}
