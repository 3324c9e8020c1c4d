/*
 * Types what the staff map exchanges with the back end. One reply brings the posts and the
 * clusters of people with their places; details of a post, of a person or of a person's trail are
 * separate requests that take an `id`.
 */
import type { MapPoint } from '@/core/points'

export interface StaffBrief {
  userId: string
  userName: string
  status: 'ONLINE' | 'OFFLINE'
}

/** People who stand together. */
export interface StaffCluster extends MapPoint {
  count: number
  icon: string
  data: StaffBrief[]
}

/**
 * Posts carry little more than place and `id`, the key that `getPostById` takes for the rest.
 */
interface StaffMapData {
  posts: (MapPoint & { id: string })[]
  users: StaffCluster[]
  clockInCount: number
  signCount: number
}

interface PostInfo {
  name: string
  image: string
  postUserNum: number
  signTimes: string
  dutyTime: string
  signUserNames: string
}

interface StaffInfo {
  id: string
  name: string
  avatarUrl: string
  mainPostName: string
  phoneNumber: string
  todayWorkTime: string
  userWorkStatusComment: string
  todayWorkDuration: string
  todaySteps: number
  schedulingClass: string
  signPostName: string
  lastLocationTime: string
  lastLocationComment: string
  /** Only there when it is the signed-in user */
  myself?: boolean
}

/** Something that somebody did on their way. */
interface TrailMark extends MapPoint {
  userId: string
  name: string
  time: string
  firstImage: string
}

/**
 * `points` is a text that can be missing, so check it before reading; the places in `trails` and
 * `dataList` come as `MapPoint`s.
 */
interface StaffTrail {
  todayMileage: number
  todaySteps: number
  offLineDuration: string
  dataList: TrailMark[]
  /** Only there when there is a trail */
  points?: string
  trails: MapPoint[]
}

declare module '@/core/operations' {
  // `getMapData` is asked either by department and scenic spot or by a search text. The members
  // typed `undefined` make the compiler refuse a mixture of both.
  interface Operations {
    'api/app/base/mapApi/mapLocation': Get<Nothing, MapPoint>
    'api/app/work/userPositionApi/getMapData': Get<
      | { deptId: string; scenicSpotId: string; search?: undefined }
      | { search: string; deptId?: undefined; scenicSpotId?: undefined },
      StaffMapData
    >
    'api/app/work/userPositionApi/getPostById': Get<{ id: string }, PostInfo>
    'api/app/work/userPositionApi/getUserById': Get<{ id: string }, StaffInfo>
    'api/app/work/userPositionApi/getUserTrail': Get<{ id: string }, StaffTrail>
  }
}
