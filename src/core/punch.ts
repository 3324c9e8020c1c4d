import { getDate, getTime } from './dates'
import { geocode } from './geocode'
import type { LocationFix } from './location'
import type { DayOf } from './paging'
import { getResult } from './requests'
import { isClockIn } from './session'
import { getTodaySteps } from './steps'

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

declare module './operations' {
  interface Operations {
    'api/app/work/clockInApi/getClockInType': Get<Nothing, ClockInState>
    'api/app/work/clockInApi/schedulingUserList': Get<Nothing, ClockInShift[]>
    'api/app/work/clockInApi/verifyClockInLog': Post<ClockInLog, ClockInVerdict>
    'api/app/work/clockInApi/saveClockInLog': Post<ClockInLog, null>
    'api/app/work/clockInApi/todayClockInLog': Get<Nothing, DayOf<ClockRecord>>
    'api/app/work/clockInApi/todayClockInLogList': Get<Nothing, ClockRecord[]>
  }
}

/** A punch about to be made. */
export interface Punch {
  clockInType: ClockInType
  schedulingId: string
  position: LocationFix
}

/** What is sent to be judged and again to be saved, with the day and time of that moment. */
async function clockInLog({ clockInType, schedulingId, position }: Punch): Promise<ClockInLog> {
  const { latitude, longitude } = position
  const todaySteps = await getTodaySteps()
  return { clockInType, day: getDate(), latitude, longitude, time: getTime(), todaySteps, schedulingId }
}

const questions: Partial<Record<ClockInVerdict, string>> = {
  BELATE: '确定迟到打卡？',
  EARLYOUT: '确定早退打卡？',
  ABSENTEEISM: '确定旷工打卡？'
}

export const punchText = ({ clockInType }: Punch) => (clockInType === 'IN' ? '上班打卡' : '下班打卡')

/** What to ask the user before the punch, by what the back end thinks of it. Records nothing. */
export async function judgePunch(punch: Punch): Promise<{ question: string; address: string } | undefined> {
  const address = await geocode(punch.position)
  if (address === undefined) return undefined
  const reply = await getResult('api/app/work/clockInApi/verifyClockInLog', await clockInLog(punch), 'POST')
  return reply && { question: questions[reply.data] ?? `确定${punchText(punch)}？`, address }
}

/** Answers whether the punch was saved. From then on the position is reported, or no longer. */
export async function savePunch(punch: Punch): Promise<boolean> {
  const saved = await getResult('api/app/work/clockInApi/saveClockInLog', await clockInLog(punch), 'POST', true)
  if (saved) isClockIn.value = punch.clockInType === 'IN'
  return Boolean(saved)
}
