/*
 * Types the calls that list, fetch, record and switch patrol lines, by merging them into the
 * shared Operations interface under their addresses.
 */
import type { PageData, PageRequest } from '@/core/paging'
import type { PhotoPoint } from '@/shared/walks/photoPoints'

export type LineStatus = 'NORMAL' | 'DISABLED'

/** A line as it was recorded, for guards to walk. */
interface RecordedLine {
  name: string
  /** In kilometres */
  lineLength: string
  /** In hours */
  useTime: string
  /** How many guards walk it */
  userNum: string
  pointList: PhotoPoint[]
  points: string
}

/**
 * Rows of the list come without points, pointList and userNum, so whatever needs the track, the
 * photos or the number of guards has to fetch the line by its id.
 */
export interface PatrolLine extends RecordedLine {
  id: string
  image: string
  status: LineStatus
  statusComment: string
  createTime: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/inspectionLineApi/list': Get<PageRequest, PageData<Omit<PatrolLine, 'points' | 'pointList' | 'userNum'>>>
    'api/app/work/inspectionLineApi/get': Get<{ id: string }, PatrolLine>
    'api/app/work/inspectionLineApi/save': Makes<'api/app/work/inspectionLineApi/list', Post<RecordedLine, null>>
    'api/app/work/inspectionLineApi/setStatus': Post<{ id: string; status: LineStatus }, null>
  }
}
