/*
 * Types how mileage is reported: a photo can be read for its plate, a report is saved with its
 * place and picture, and the list comes page by page.
 */
import type { MapPoint } from '@/core/points'
import type { PageData, PageRequest } from '@/core/paging'
import type { PlateReading, UploadedFile } from '@/shared/vehicles/plates'

export interface MileageReport {
  id: string
  plate: string
  /**
   * Text, like the `mileage` that is saved, so convert it before calculating.
   */
  driveMileage: string
  vehicleTypeName: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleMileageReportApi/photographPlate': Post<UploadedFile, PlateReading>
    'api/app/vehicle/vehicleMileageReportApi/saveMileageReport': Makes<
      'api/app/vehicle/vehicleMileageReportApi/list',
      Post<MapPoint & { plate: string; mileage: string; image: string; address: string }, null>
    >
    'api/app/vehicle/vehicleMileageReportApi/list': Get<PageRequest, PageData<MileageReport>>
  }
}
