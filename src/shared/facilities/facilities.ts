import type { Place } from '@/core/points'
import type { MaintenanceType } from '@/shared/maintenance/maintenance'

export interface ScenicSpot {
  id: string
  name: string
}

/** A facility chosen in a form. */
export interface FacilityRef {
  id: string
  name?: string
  address?: string
  scenicSpotId?: string
}

/** A facility found by the code that sticks to it. */
export interface ScannedFacility extends Place {
  id: string
  name: string
  address: string
  scenicSpotId: string
  typeId: string
  typeName: string
  codeType: MaintenanceType
  ip?: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/facilities/facilitiesApi/findByQrCode': Get<{ qrCode: string }, null, ScannedFacility>
    /** `withAll` puts an entry in front that stands for them all. */
    'api/app/common/commonApi/scenicSpotTree': Get<{ withAll?: 1 }, ScenicSpot[]>
    'api/app/inspect/gateCheckAreaApi/scenicSpotTree': Get<Nothing, ScenicSpot[]>
    'api/app/work/scenicPostApi/scenicSpotTree': Get<Nothing, ScenicSpot[]>
  }
}
