import type { DayOf, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'

/** Arriving at a post or leaving it, which alternate, or being out on an errand. */
export type SignDetails =
  | { signType: 'ARRIVEPOST' | 'LEAVEPOST'; scenicPostId: string; image: '' }
  | { signType: 'GOOUT'; signTypeId: string; description: string; image: string }

export type SignLog = SignDetails & {
  address: string
  day: string
  latitude: number
  longitude: number
  time: string
}

export interface Arrival {
  scenicPostId: string
  scenicPostName: string
  day: string
  time: string
}

export interface NearbyPost {
  id: string
  scenicPostName: string
  postUserNum: number
  /** In metres from the user. */
  actualDistance: number
  /** In metres across the ground of the post. */
  distance: number
  latitude: number
  longitude: number
}

export interface SignRecord {
  id: string
  time: string
  clockInTypeStr: string
  scenicPostName?: string
  address: string
  description?: string
  imageList: string[]
}

export interface ClockInSign extends Place {
  showName: string
  time: string
  address: string
  /** Addresses of photos, joined by commas. */
  image: string
  /** Whose record it is. */
  userName?: string
  deptName?: string
}

declare module '@/core/operations' {
  interface Operations {
    /** Answers nothing when the user has left the last post. */
    'api/app/work/signLogApi/getLastSignLog': Get<Nothing, Arrival | null>
    'api/app/work/signLogApi/scenicPostList': Get<{ latitude: number; longitude: number }, NearbyPost[]>
    'api/app/work/signLogApi/allSignType': Get<Nothing, { id: string; name: string }[]>
    'api/app/work/signLogApi/savePostSignLog': Makes<'api/app/work/signLogApi/signLogList', Post<SignLog, null>>
    'api/app/work/signLogApi/signLogList': Get<PageRequest & { type: 'POST' | 'OTHER' }, DayOf<SignRecord>[]>
    'api/app/work/signLogApi/getSignLog': Get<{ id: string }, SignRecord & Place>
    'api/app/statistics/statisticsCommonApi/getClockInSign': Get<{ id: string; clickType: string }, ClockInSign>
  }
}
