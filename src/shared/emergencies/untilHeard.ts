import type { Ref } from 'vue'
import type { Received, Takes } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { findRecord, keysOf } from '@/core/records'
import { exchange } from '@/core/requests'
import { isLogin, userId } from '@/core/session'
import { sleep } from '@/platform/sleep'
import type { SecurityEvent } from './events'
import { isOwnReport, placeOfEmergency, reportPath, reports } from './report'

/** How far a report has got that isn't known to have arrived. It outlives the app. */
export interface Course {
  /** When the user pressed last, by the clock: others stand still while the phone sleeps. 0 once nobody wants it. */
  pressedAt?: number
  /** The reports that were there before */
  before?: readonly string[]
  /** It was sent, and nobody knows yet whether it has arrived. */
  doubt?: boolean | { until: number }
  /** Why it wasn't taken the last time */
  refusal?: string
  /** Its user has waited long enough to be told. */
  isLate?: boolean
}

/** What a press changes, be it the first or another */
export const pressed = (): Course => ({ pressedAt: Date.now(), refusal: undefined, isLate: false })

export function reasonOf({ pressedAt, refusal }: Course) {
  if (!pressedAt) return '如仍需要，请重新发送'
  return refusal ? `正在自动重发（${refusal}）` : '网络不给力，正在自动重发'
}

/** What others see of it, as far as that is known */
export type Heard = Received<Partial<SecurityEvent>>

/** In milliseconds. So long it goes out by itself: later the user may be safe, or elsewhere, and is asked. */
const wantedFor = 15 * 60_000
const hope = 5000
/** So long an answer may take before somebody looks, and so long the first look may hold up the next try. */
const patience = 7000
const longestPatience = 60_000
/** So long something may still arrive after the connection broke. */
const longestWay = 3000
const pause = 1000
/** What a phone couldn't send in a dead spot it sends all at once. */
const mostUnderWay = 2
const beat = 100

let seen: Promise<readonly string[] | undefined> | undefined

/** Reads what is there before the user reports something. What is new after that may be it. */
export function lookAround() {
  seen = reports.read(firstPage).then(keysOf)
}

/**
 * Reports an emergency at once, and then anew until an answer or the list shows that it has arrived, its course has ended or
 * nobody wants it any more. What is there to avoid doubles holds up the next try for some seconds, each time for longer, and
 * never for good.
 */
export async function reportUntilHeard(
  report: Takes<typeof reportPath>,
  kind: string | undefined,
  course: Ref<Course | undefined>,
  settle: (event: Heard) => void
) {
  const sender = userId.value
  const isOpen = () => userId.value === sender && course.value !== undefined
  const note = (change: Course) => void (isOpen() && (course.value = { ...course.value, ...change }))
  const hear = (event: Heard) => void (isOpen() && settle(event))

  let sentAt = performance.now()
  /** The press that the last try has followed */
  let followed = course.value?.pressedAt
  let underWay = 0
  /** How many tries there were since anything was heard of the back end */
  let unheard = 0
  /** Whoever looks from then on sees whether the last try has arrived. */
  let lookFrom = 0
  /** By then the next one goes out, whatever could be seen. */
  let dueAt = 0
  let isLooking = false

  function allow(time: number) {
    lookFrom = performance.now() + time
    dueAt = lookFrom + Math.min(unheard * patience, longestPatience)
  }

  async function send({ pressedAt, doubt, refusal }: Course) {
    const began = (sentAt = performance.now())
    followed = pressedAt
    unheard += 1
    allow(patience)
    // What is refused again and again is on its way for moments only.
    if (!refusal) note({ doubt: true })
    const place = await placeOfEmergency()
    if (!isOpen()) return
    underWay += 1
    const reply = await exchange('POST', reportPath, { ...report, ...place }, { sender })
    underWay -= 1
    if (!reply.error) return hear(place)
    note(reply.lost ? { doubt: true, refusal: undefined } : { doubt, refusal: reply.msg })
    if (began !== sentAt || reply.late) return
    if (reply.lost) return allow(longestWay)
    unheard = 0
    dueAt = performance.now() + pause
  }

  async function look({ pressedAt, before }: Course) {
    const began = performance.now()
    isLooking = true
    // Where nothing could be seen before, what is there now has to do: rather one report too many than none.
    if (pressedAt && !before) {
      const there = keysOf(await reports.read(firstPage, { repeated: true }))
      // What was asked before the call may have been answered since.
      before = course.value?.before ?? there
      note({ before })
    }
    const isIt = (event: Received<SecurityEvent>) => isOwnReport(event, report.eventType, kind)
    const found = await findRecord(await reports.read(firstPage, { repeated: true }), { request: undefined, before }, isIt)
    if (typeof found === 'object') return hear(found)
    if (found === 'missing' && began >= lookFrom) {
      // What is under way may be just arriving, as after a dead spot.
      dueAt = Math.min(dueAt, performance.now() + (underWay ? longestWay : 0))
      if (!underWay) note({ doubt: false })
      unheard = 0
    }
    // Whether an old one has arrived isn't urgent any more.
    await sleep(pressedAt ? pause : longestPatience)
    isLooking = false
  }

  if (course.value?.doubt) {
    unheard = 1
    allow(0)
  } else void seen?.then((before) => before && note({ before }))
  while (isLogin() && isOpen()) {
    const { pressedAt = 0, doubt, isLate } = course.value!
    const sincePress = Math.abs(Date.now() - pressedAt)
    const isWanted = sincePress < wantedFor
    if (!isWanted && pressedAt) note({ pressedAt: 0 })
    if (!isWanted && !doubt) return
    if (sincePress > hope && !isLate) note({ isLate: true })
    const isDue = performance.now() >= dueAt && underWay < mostUnderWay
    const isPressed = pressedAt !== followed && performance.now() - sentAt > patience
    if (isWanted && (isDue || isPressed)) void send(course.value!)
    else if (doubt && performance.now() >= lookFrom && !isLooking) void look(course.value!)
    await sleep(beat)
  }
}
