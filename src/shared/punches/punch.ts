import { dayText, timeText } from '@/core/dates'
import { toast } from '@/core/feedback'
import { geocode } from '@/core/geocode'
import { locate, recentLocation } from '@/core/location'
import type { Received } from '@/core/operations'
import type { DayOf } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import { getResult, myRequest, postResult, type RequestOptions } from '@/core/requests'
import { isClockIn, personalRef } from '@/core/session'
import { getTodaySteps } from '@/core/steps'
import { masked } from '@/core/waiting'
import { isOnline } from '@/platform/network'
import { createTurns } from './turns'

/** What the next punch does: "IN" starts work, "OUT" ends it. */
export type ClockInType = 'IN' | 'OUT'

export type ClockInVerdict = 'SUCCESS' | 'BELATE' | 'EARLYOUT' | 'ABSENTEEISM'

interface ClockInState {
  clockInType: ClockInType
  /** The shift that is running, while there is one. */
  schedulingId?: string
  showTitle?: string
}

interface ClockInShift {
  schedulingId: string
  showTitle: string
}

export interface ClockInLog {
  clockInType: ClockInType
  day: string
  latitude: number
  longitude: number
  time: string
  todaySteps: number
  schedulingId: string
}

export interface ClockRecord {
  id: string
  clockInType: ClockInType
  clockInTypeStr: string
  time: string
  status: string
  statusComment: string
  address: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/clockInApi/getClockInType': Get<Nothing, ClockInState>
    'api/app/work/clockInApi/schedulingUserList': Get<Nothing, ClockInShift[]>
    'api/app/work/clockInApi/verifyClockInLog': Post<ClockInLog, ClockInVerdict>
    'api/app/work/clockInApi/saveClockInLog': Once<Post<ClockInLog, null>>
    'api/app/work/clockInApi/todayClockInLog': Get<Nothing, DayOf<ClockRecord>>
    'api/app/work/clockInApi/todayClockInLogList': Get<Nothing, ClockRecord[]>
  }
}

/** What the user can do next: end the work they are at, or begin it on one of the shifts. */
export interface Duty extends Received<ClockInState> {
  clockInType: ClockInType
  /** Missing where the back end refuses to name them. */
  shifts?: Received<ClockInShift[]>
}

/** When the user last clocked in or out on this phone. */
const punchedAt = personalRef(0)

export const punchText = ({ clockInType }: Punch) => (clockInType === 'IN' ? '上班打卡' : '下班打卡')

function keepSaved({ clockInType }: Punch) {
  punchedAt.value = Date.now()
  isClockIn.value = clockInType === 'IN'
}

/** Whoever has clocked in can only clock out next, and the other way round. */
const punches = createTurns('punchInDoubt', {
  path: 'api/app/work/clockInApi/saveClockInLog',
  ask: findClockInState,
  isAfter: (next: Pick<Duty, 'clockInType'>, { clockInType }) => next.clockInType !== clockInType,
  tell(punch) {
    keepSaved(punch)
    toast(`${punchText(punch)}成功 ${punch.time.slice(0, 5)}`, 'success')
  }
})

/** Before the next punch: one of the last minutes whose answer got lost, or else whether another may be made. */
export const recallPunch = punches.recall

/**
 * Asks the back end, which also has the last word on whether the user's way is reported, unless the user has punched
 * since it was asked. Of a punch whose answer got lost the user hears as soon as it turns out to be saved.
 */
export async function findClockInState(options?: RequestOptions): Promise<Duty | undefined> {
  const lastPunch = punchedAt.value
  const reply = await getResult('api/app/work/clockInApi/getClockInType', {}, options)
  if (!reply?.data?.clockInType) return undefined
  const clockInType = reply.data.clockInType === 'IN' ? 'IN' : 'OUT'
  if (punchedAt.value === lastPunch) {
    isClockIn.value = clockInType === 'OUT'
    punches.settle({ clockInType })
  }
  return { ...reply.data, clockInType }
}

/** Shifts that are known stay on offer while the back end refuses to name them. */
export async function findDuty(known?: Duty, options?: RequestOptions): Promise<{ data: Duty } | undefined> {
  const duty = await findClockInState(options)
  if (duty?.clockInType !== 'IN') return duty && { data: duty }
  const shifts = await myRequest('GET', 'api/app/work/clockInApi/schedulingUserList', {}, options)
  if (!shifts.error) return { data: { ...duty, shifts: shifts.data ?? [] } }
  if (!shifts.reported) toast(shifts.msg)
  // Whoever is refused a shift may work all the same, but not while the answer only got lost.
  return !shifts.lost && !shifts.reported ? { data: { ...duty, shifts: known?.shifts } } : undefined
}

/** A punch about to be made. */
export interface Punch {
  clockInType: ClockInType
  schedulingId: string
}

async function clockInLog(punch: Punch, { latitude, longitude }: MapPoint, moment: Date): Promise<ClockInLog> {
  const todaySteps = (await getTodaySteps()) ?? 0
  return { ...punch, day: dayText(moment), time: timeText(moment), latitude, longitude, todaySteps }
}

const questions: Partial<Record<ClockInVerdict, string>> = {
  BELATE: '确定迟到打卡？',
  EARLYOUT: '确定早退打卡？',
  ABSENTEEISM: '确定旷工打卡？'
}

/** What to ask the user before the punch, by what the back end thinks of it. Records nothing. */
export async function judgePunch(punch: Punch, position: MapPoint) {
  const log = await clockInLog(punch, position, new Date())
  const [address, reply] = await Promise.all([geocode(position), postResult('api/app/work/clockInApi/verifyClockInLog', log)])
  return reply && { question: questions[reply.data ?? 'SUCCESS'] ?? `确定${punchText(punch)}？`, address }
}

const pause = 15_000
const minute = 60_000

/**
 * Saves a punch as it was confirmed. Answers whether that went well. From then on the position is reported, or no longer.
 */
export async function savePunch(punch: Punch, confirmed: Date): Promise<boolean> {
  if (!(await isOnline())) {
    toast('网络无连接，请检查网络设置！')
    return false
  }
  if (Math.abs(Date.now() - punchedAt.value) < pause) {
    toast('15秒内不能再次打卡！')
    return false
  }
  const position = recentLocation(minute) ?? (await masked(locate(), { text: '正在定位' }))
  if (!position) return false
  if (!(await punches.send(await clockInLog(punch, position, confirmed)))) return false
  keepSaved(punch)
  return true
}
