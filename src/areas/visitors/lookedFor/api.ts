import type { PageData, PageRequest } from '@/core/paging'
import type { Place } from '@/core/points'

/** Whom the cameras are to look for. */
interface FaceSearchRequest {
  facePicUrl?: string
  idCard: string | null
  userName: string | null
  sex: string
  withGlass: string
  ageGroup: string
}

interface FaceSearchRecord {
  id: string
  facePicUrl: string
  createTime: string
  resultNumber: number
  /** Who searches */
  userName: string
}

/** A camera has seen somebody who may be the one. */
export interface FaceSighting extends Place {
  id: string
  captureTime: string
  facePicUrl: string
  cameraName: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/tourist/searchPerson/save': Makes<
      'api/app/tourist/searchPerson/getUserRecordList',
      Post<FaceSearchRequest, { id: string }>
    >
    'api/app/tourist/searchPerson/getUserRecordList': Get<PageRequest, null, PageData<FaceSearchRecord>>
    'api/app/tourist/searchPerson/getResultList': Get<{ id: string }, FaceSighting[]>
  }
}
