import type { PageData, PageRequest } from '@/core/paging'
import type { CalendarDay } from '@/shared/duty/dayMarks'

export interface FeedbackRecord {
  id: string
  title: string
  content: string
  createTime: string
  /** Pictures, joined by commas. */
  image: string
}

/** A thing that the user has found, or misses. */
export interface ServicePost {
  id: string
  title: string
  description: string
  phone: string
  createTime: string
  image: string
}

/** A day on which the user is on duty, or isn't. */
interface ScheduleDay extends CalendarDay {
  id: string
}

interface ScheduleDetail {
  name: string
  list: { name: string; showTime: string }[]
}

/** A recorded video call. */
interface CallReplay {
  participants: string
  createTime: string
  duration: string
  hlsUrl: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/myCenterApi/feedbackList': Get<PageRequest, PageData<FeedbackRecord>>
    'api/app/user/myCenterApi/getFeedback': Get<{ id: string }, FeedbackRecord>
    /** Takes the id as bare text. */
    'api/app/user/myCenterApi/feedbackDelete': Once<Post<string, null>>
    'api/app/user/myCenterApi/feedbackType': Get<Nothing, { id: string; name: string }[]>
    'api/app/user/myCenterApi/save': Makes<
      'api/app/user/myCenterApi/feedbackList',
      Post<{ content: string; image: string; title: string; typeId: string }, null>
    >
    'api/app/myCenter/myService/list': Get<PageRequest & { type: 'FOUND' | 'LOST' }, PageData<ServicePost>>
    'api/app/myCenter/myService/revoke': Once<Get<{ id: string }, null>>
    /** Without a person, the user's own days. */
    'api/app/user/myCenterApi/myScheduling': Get<{ yearMonth: string; userId: string }, ScheduleDay[]>
    'api/app/user/myCenterApi/schedulingInfo': Get<{ id: string; day: string }, ScheduleDetail>
    'api/app/user/myCenterApi/channelInfoList': Get<PageRequest, PageData<CallReplay>>
  }
}
