/*
 * Types the four facility lists, which share one request and one kind of row, and adds their paths
 * to `Operations`.
 */
import type { Get } from '@/core/operations'
import type { PageRequest } from '@/core/paging'
import type { FacilityRef } from '@/shared/facilities/facilities'

export interface FacilityRow extends FacilityRef {
  typeName: string
  networkStatus?: 'ONLINE' | 'OFFLINE'
  image: string
  identificationCode: string
  merchantName: string
}

/**
 * The rows are a plain array. The three counts are typed apart from them, as the third argument.
 */
type FacilityList = Get<
  PageRequest & { searchFields?: string },
  FacilityRow[],
  { totalNum: number; onLineNum: number; offLineNum: number }
>

declare module '@/core/operations' {
  interface Operations {
    'api/app/facilities/facilitiesApi/basicFacilitiesList': FacilityList
    'api/app/facilities/facilitiesApi/cameraList': FacilityList
    'api/app/facilities/facilitiesApi/networkFacilitiesList': FacilityList
    'api/app/facilities/facilitiesApi/networkLineList': FacilityList
  }
}
