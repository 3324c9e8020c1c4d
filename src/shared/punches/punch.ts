import { dayText, timeText } from '@/core/dates'
import { timeouts } from '@/core/environment'
import { toast } from '@/core/feedback'
import { geocode } from '@/core/geocode'
import { locate } from '@/core/location'
import type { Received } from '@/core/operations'
import type { DayOf } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import { getResult, myRequest, postResult, type RequestOptions } from '@/core/requests'
import { isClockIn, personalRef } from '@/core/session'
import { getTodaySteps } from '@/core/steps'
import { isOnline } from '@/platform/network'

/** What the next punch does: "IN" starts work, "OUT" ends it. */
export type ClockInType = 'IN' | 'OUT'

export type ClockInVerdict = 'SUCCESS' | 'BELATE' | 'EARLYOUT' | 'ABSENTEEISM'

export interface ClockInState {
  clockInType: ClockInType
  /** The shift that is running, while there is one. */
  schedulingId?: string
  showTitle?: string
}

export interface ClockInShift {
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
    'api/app/work/clockInApi/saveClockInLog': Post<ClockInLog, null>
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

const timeout = timeouts.whileStanding

/** When the user last clocked in or out on this phone. */
const punchedAt = personalRef(0)

/** A punch that has got no good answer. It may have been saved: nobody knows until the back end is asked. */
const unsure = personalRef<ClockInLog | undefined>(undefined)

/**
 * Asks the back end, which also has the last word on whether the user's way is reported, unless the user has punched
 * since it was asked.
 */
export async function findClockInState(options?: RequestOptions): Promise<Duty | undefined> {
  const lastPunch = punchedAt.value
  const doubt = unsure.value
  const reply = await getResult('api/app/work/clockInApi/getClockInType', {}, options)
  if (!reply?.data?.clockInType) return undefined
  const clockInType = reply.data.clockInType === 'IN' ? 'IN' : 'OUT'
  if (unsure.value === doubt) unsure.value = undefined
  if (punchedAt.value === lastPunch) isClockIn.value = clockInType === 'OUT'
  return { ...reply.data, clockInType }
}

/** Shifts that are known stay on offer while the back end refuses to name them. */
export async function findDuty(known?: Duty): Promise<{ data: Duty } | undefined> {
  const duty = await findClockInState()
  if (duty?.clockInType !== 'IN') return duty && { data: duty }
  const shifts = await myRequest('GET', 'api/app/work/clockInApi/schedulingUserList')
  if (!shifts.error) return { data: { ...duty, shifts: shifts.data ?? [] } }
  if (!shifts.reported) toast(shifts.msg)
  // Whoever is refused a shift may work all the same, but not while the answer only got lost.
  return shifts.code ? { data: { ...duty, shifts: known?.shifts } } : undefined
}

/** A punch about to be made. */
export interface Punch {
  clockInType: ClockInType
  schedulingId: string
}

async function clockInLog(punch: Punch, { latitude, longitude }: MapPoint): Promise<ClockInLog> {
  const todaySteps = (await getTodaySteps()) ?? 0
  const now = new Date()
  return { ...punch, day: dayText(now), time: timeText(now), latitude, longitude, todaySteps }
}

const questions: Partial<Record<ClockInVerdict, string>> = {
  BELATE: '确定迟到打卡？',
  EARLYOUT: '确定早退打卡？',
  ABSENTEEISM: '确定旷工打卡？'
}

export const punchText = ({ clockInType }: Punch) => (clockInType === 'IN' ? '上班打卡' : '下班打卡')

/** What to ask the user before the punch, by what the back end thinks of it. Records nothing. */
export async function judgePunch(punch: Punch): Promise<{ question: string; address: string } | undefined> {
  const position = await locate()
  if (!position) return undefined
  const address = await geocode(position)
  const log = await clockInLog(punch, position)
  const reply = await postResult('api/app/work/clockInApi/verifyClockInLog', log)
  return reply && { question: questions[reply.data ?? 'SUCCESS'] ?? `确定${punchText(punch)}？`, address }
}

/** Nothing while that can't be asked. */
async function isSaved({ clockInType, time }: ClockInLog): Promise<boolean | undefined> {
  const today = await getResult('api/app/work/clockInApi/todayClockInLogList', {}, { quiet: true, timeout })
  const isThis = (punch: Received<ClockRecord>) => punch.clockInType === clockInType && time.startsWith(punch.time ?? '-')
  return today && Boolean(today.data?.some(isThis))
}

function keepSaved({ clockInType }: Punch) {
  unsure.value = undefined
  punchedAt.value = Date.now()
  isClockIn.value = clockInType === 'IN'
}

/** Before the next punch, which would do the opposite: the last one, if it was saved after all. */
export async function findLostPunch(): Promise<ClockInLog | undefined> {
  const log = unsure.value
  const saved = log && (await isSaved(log))
  if (saved === false) unsure.value = undefined
  if (!saved) return undefined
  keepSaved(log)
  return log
}

const pause = 15_000

/** Answers whether the punch was saved. From then on the position is reported, or no longer. */
export async function savePunch(punch: Punch): Promise<boolean> {
  if (!(await isOnline())) {
    toast('网络无连接，请检查网络设置！')
    return false
  }
  if (Math.abs(Date.now() - punchedAt.value) < pause) {
    toast('15秒内不能再次打卡！')
    return false
  }
  const position = await locate()
  if (!position) return false
  const log = await clockInLog(punch, position)
  unsure.value = log
  const lookUp = async () => ((await isSaved(log)) ? {} : undefined)
  if (!(await postResult('api/app/work/clockInApi/saveClockInLog', log, { lookUp, timeout }))) return false
  keepSaved(punch)
  return true
}
