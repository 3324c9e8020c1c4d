import type { MapPoint } from '@/core/points'
import type { UserRef } from '@/shared/people/people'

export type MeetingStatus = 'NEW' | 'AUDIT' | 'ING' | 'END' | 'REJECT'

/** Who is expected and has come, who hasn't, and who has come without being expected. */
export type AttendeeGroup = 'arrive' | 'arrived' | 'notArrive' | 'tempArrive'

export type Attendance = Record<AttendeeGroup, number>

interface Meeting extends Attendance {
  id: string
  title: string
  status: MeetingStatus
  statusComment: string
  startTime: string
  /** In minutes. */
  useTime: number
  /** The user is one of the hosts. */
  myHost: boolean
}

export interface MeetingRow extends Meeting {
  comperesName: string[]
}

export interface MeetingRecord extends Meeting {
  meetingDate: string
  meetingWeek: string
  /** A picture to sign in by. */
  qrCode: string
  comperes?: UserRef[]
  users: UserRef[]
  userNumber: number
  address: string
  content: string
  requireContent: string
}

export interface MeetingForm {
  id?: string
  title: string
  /** YYYY-MM-DD HH:MM */
  startTime: string
  /** As it was typed. */
  useTime: string
  address: string
  comperesIds: string[]
  usersIds: string[]
  content: string
  requireContent: string
}

/** Where somebody signs in, if their phone knows. */
interface MeetingSignIn extends Partial<MapPoint> {
  meetingId: string
  address?: string
}

declare module '@/core/operations' {
  interface Operations {
    /** The days of the month that have meetings, YYYY-MM-DD. */
    'api/app/meeting/meetingApi/monthMeeting': Get<{ month: string }, string[]>
    'api/app/meeting/meetingApi/commonList': Get<{ meetingDate: string; myType: 'MYJOIN' | 'MYHOST' }, MeetingRow[]>
    'api/app/meeting/meetingApi/get': Get<{ id: string }, MeetingRecord>
    'api/app/meeting/meetingApi/meetingSignIn': Once<Post<MeetingSignIn, null, { msg: string }>>
    'api/app/meeting/meetingApi/clickTypeViewUser': Get<{ meetingId: string; type: AttendeeGroup }, UserRef[]>
    'api/app/meeting/meetingApi/saveCommonMeeting': Makes<'api/app/meeting/meetingApi/commonList', Post<MeetingForm, null>>
  }
}
