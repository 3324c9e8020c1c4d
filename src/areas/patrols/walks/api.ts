import type { PageData, PageRequest } from '@/core/paging'
import type { MapPoint, Place } from '@/core/points'
import type { UserRef } from '@/shared/people/people'
import type { PhotoPoint } from '@/shared/walks/photoPoints'

/** Patrols without a line to follow: for dangers, or for the state of the roads. */
export type PatrolType = 'SAFETY' | 'ROAD'

interface LineToWalk {
  id: string
  name: string
  /** In kilometres */
  lineLength: string
  pointNum: number
  /** How often the user has walked it. */
  logNum: number
}

/** What kind of patrol it was, or what was found on one. */
export interface InspectionType {
  id: string
  name: string
}

/** The report of a line that was walked. */
interface LineReport {
  inspectionLineId: string
  inspectionTypeId: string
  pointList: PhotoPoint[]
  /** In kilometres */
  mileage: string | number
  steps: number
  userIds: string[]
  startTime: string
  endTime: string
  remark: string
}

export interface PatrolMedia extends Place {
  type: 'image' | 'video'
  url: string
  /** The picture that stands for a video */
  coverUrl?: string
}

/** Where something was found on a patrol, or just a photo of a line. */
export interface PatrolPoint extends MapPoint {
  image: string
  /** Address of the picture that marks it on the map */
  icon?: string
  address?: string
  remark?: string
  createTime?: string
  /** 1 for photos, 2 for videos */
  imageType?: number
  pointDets?: { seq: number; inspectionTypeName: string }[]
  imageVoList?: PatrolMedia[]
}

/** One log of a line that was walked, or of a patrol without one. */
export interface PatrolLog {
  id: string
  startTime: string
  endTime: string
  /** In kilometres */
  mileage: string | number
  userList?: UserRef[]
  pointList?: PatrolPoint[]
  /** What only those have that follow a line */
  inspectionLineName?: string
  inspectionTypeName?: string
  pointNum?: number
  remark?: string
  points?: string
  /** What only those have that don't */
  title?: string
  /** In minutes */
  useTime?: number
  userNames?: string
  /** Address of the written report, once there is one */
  inspectionReport?: string
  lonLatPointList?: string[]
}

interface OpenPatrol {
  id: string
  pointList: Pick<PatrolPoint, 'latitude' | 'longitude' | 'icon'>[]
}

export interface FoundPoint extends MapPoint {
  inspectionLogId: string
  image: string
  remark: string
  /** One type for what was photographed on the spot, several for what was filled in. */
  inspectionTypeId?: string
  typeIds?: string[]
  address?: string
}

export interface PatrolSummary {
  id: string
  createTime: string
  endTime: string
  useTime: number
  mileage: string
  inspectionNum: number
}

interface PatrolEnd extends Partial<Omit<PatrolSummary, 'createTime'>> {
  type: PatrolType
  steps: number
  /** The track, each position as longitude,latitude */
  lonLatPointList: string[]
  userIds: string[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/inspectionLogApi/inspectionLineList': Get<PageRequest, PageData<LineToWalk>>
    'api/app/work/inspectionLogApi/getInspectionLine': Get<{ id: string }, { points: string }>
    /** Without a type those of patrols along a line. */
    'api/app/work/inspectionLogApi/inspectionTypeList': Get<{ type?: PatrolType }, InspectionType[]>
    'api/app/work/inspectionLogApi/save': Makes<'api/app/work/inspectionLogApi/list', Post<LineReport, null>>
    'api/app/work/inspectionLogApi/list': Get<PageRequest & { type?: PatrolType }, PageData<PatrolLog>>
    'api/app/work/inspectionLogApi/get': Get<{ id: string }, PatrolLog>
    /** The user's own patrol that has begun and not ended. */
    'api/app/work/inspectionLogApi/checkSafetyInspectionLog': Get<{ type: PatrolType }, OpenPatrol | null>
    'api/app/work/inspectionLogApi/saveStart': Once<Post<{ type: PatrolType }, { id: string }>>
    'api/app/work/inspectionLogApi/delete': Once<Post<{ id: string }, null>>
    'api/app/work/inspectionLogApi/saveInspectionLogPoint': Makes<
      'api/app/work/inspectionLogApi/checkSafetyInspectionLog',
      Post<FoundPoint, { icon: string }>
    >
    'api/app/work/inspectionLogApi/endSearchInspectionLog': Get<{ inspectionLogId: string; steps: number }, PatrolSummary>
    'api/app/work/inspectionLogApi/saveEnd': Once<Post<PatrolEnd, null>>
    'api/app/work/inspectionLogApi/createReport': Get<{ id: string }, null>
  }
}
