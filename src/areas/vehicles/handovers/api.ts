/*
 * Types the requests for taking over and handing back vehicles, and merges them into the shared
 * `Operations`. A form can get its choices from `reportType`, and a vehicle's type and mileage by
 * plate from `licensePlate`. `save` names the path of the list it adds to, so the two have to be
 * renamed together.
 */
import type { MapPoint } from '@/core/points'
import type { PageData, PageRequest } from '@/core/paging'
import type { PlateReading, UploadedFile } from '@/shared/vehicles/plates'

/** A vehicle has been taken over or handed back. */
export interface VehicleHandover {
  id: string
  plate: string
  plateImage: string
  day: string
  mileage: string
  reportTypeComment: string
  vehicleTypeName: string
  mileageImage: string
}

/**
 * The type goes out as an id from `reportType`, but comes back as text in `reportTypeComment`.
 */
interface SavedHandover extends MapPoint {
  address: string
  mileage: string
  mileageImage: string
  plate: string
  /** Id of the type */
  reportType: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleReceiveReturnApi/reportType': Get<Nothing, { id: string; name: string }[]>
    'api/app/vehicle/vehicleReceiveReturnApi/licensePlate': Get<{ plate: string }, { vehicleTypeName: string; mileage: number }>
    'api/app/vehicle/vehicleReceiveReturnApi/photographPlate': Post<UploadedFile, PlateReading>
    'api/app/vehicle/vehicleReceiveReturnApi/save': Makes<
      'api/app/vehicle/vehicleReceiveReturnApi/list',
      Post<SavedHandover, null>
    >
    'api/app/vehicle/vehicleReceiveReturnApi/list': Get<PageRequest, PageData<VehicleHandover>>
    'api/app/vehicle/vehicleReceiveReturnApi/get': Get<{ id: string }, VehicleHandover>
  }
}
