import { computed, watch } from 'vue'
import { getMoment } from '@/core/dates'
import { confirm, toast } from '@/core/feedback'
import { pointOf } from '@/core/points'
import { isLogin, personalRef, personalStoredRef, token } from '@/core/session'
import { lookAround, pressed, reasonOf, reportUntilHeard, type Course, type Heard } from './untilHeard'

/** The kind of emergency. */
interface Type {
  id: string
  name?: string
}

interface Call extends Course {
  /** What is answered late of one call says nothing of the next. */
  id: string
  type: Type
}

type ByKind<Value> = Readonly<Record<string, Value | undefined>>

/**
 * The user's calls for help until they are out, one for each kind of emergency, wherever in the app they are. They are
 * still there when that is opened again.
 */
const calls = personalStoredRef<ByKind<Call>>('callsForHelp', {})
/** What the user has read of the last one that got out */
export const sosHeard = personalRef<ByKind<string>>({})

export function sosStateOf(id: string) {
  const call = calls.value[id]
  if (!call) return 'ready'
  // What breaks off goes out anew: it's always on its way, or about to be.
  if (isLogin() && call.pressedAt && !call.refusal) return call.isLate ? 'unsure' : 'sending'
  return call.doubt ? 'unsure' : 'lost'
}

/** What the user is told who has waited long enough, of each call */
export const sosNews = computed(() =>
  Object.values(calls.value).flatMap((call) => {
    const state = call && sosStateOf(call.type.id)
    if (!call || state === 'sending') return []
    const { type } = call
    const text = isLogin() ? reasonOf(call) : '请登录后继续求救'
    return state === 'unsure'
      ? { type, text, title: '求救可能没有发出', question: '求救可能已发出，无法撤回。停止重发吗？', giveUp: '停止重发' }
      : { type, text, title: '求救还没有发出', question: '求救还没有发出，确定放弃吗？', giveUp: '放弃求救' }
  })
)

function end({ id }: Type) {
  calls.value = { ...calls.value, [id]: undefined }
  // What it has made is none of the next one's.
  lookAround()
}

function settle(type: Type, event: Heard) {
  end(type)
  const { createTime = getMoment() } = event
  const text = pointOf(event) ? '求救已发出' : '求救已发出，但没有定位到您，请打电话说明位置'
  sosHeard.value = { ...sosHeard.value, [type.id]: `${createTime.slice(5, 16)} ${text}` }
  toast(`发布成功！\n${type.name ?? ''}${text}`, 'success')
}

const keep = (call: Call) => (calls.value = { ...calls.value, [call.type.id]: call })

/** Which calls are under way */
const pursued = new Set<string>()

async function pursue({ id, type }: Call) {
  if (pursued.has(id)) return
  pursued.add(id)
  const course = computed<Course | undefined>({
    get: () => [calls.value[type.id]].find((call) => call?.id === id),
    set: (course) => keep({ ...course, id, type })
  })
  const report = { eventType: 'SOS' as const, scenicSpotSecurityTypeId: type.id }
  await reportUntilHeard(report, type.name, course, (event) => settle(type, event))
  pursued.delete(id)
}

/** Earlier versions of the app gave a call no id, and kept until when it might arrive instead of when its user had pressed. */
function resume({ id = crypto.randomUUID(), doubt, ...call }: Call) {
  const pressedAt = typeof doubt === 'object' ? doubt.until : 0
  const resumed = { pressedAt, ...call, id, doubt: Boolean(doubt) }
  keep(resumed)
  void pursue(resumed)
}

watch(
  token,
  () => {
    if (!isLogin()) return
    lookAround()
    for (const call of Object.values(calls.value)) if (call) resume(call)
  },
  { immediate: true }
)

/** To press again until a call is out is the same call. */
export function callForHelp(type: Type) {
  const call = { id: crypto.randomUUID(), ...calls.value[type.id], ...pressed(), type }
  keep(call)
  void pursue(call)
}

export async function giveUpSos({ type, question, giveUp }: (typeof sosNews.value)[number]) {
  const agreed = await confirm({ content: question, cancelText: '继续求救', confirmText: giveUp, grave: true })
  // Meanwhile it may have got out.
  if (!calls.value[type.id]) return
  if (agreed) end(type)
  else if (agreed === false) callForHelp(type)
}
