import type { MapPoint } from '@/core/points'
import type { PageData, PageRequest } from '@/core/paging'
import type { PlateReading, UploadedFile } from '@/shared/vehicles/plates'

/** Something to look at before driving off, or several of them under a heading. */
export interface DriveCheckItem {
  vehicleCheckItemId: string
  vehicleCheckItemName: string
  itemType: 'ITEM' | 'MODULE'
  children?: DriveCheckItem[]
}

/** What is known of the vehicle with a plate. */
interface KnownVehicle {
  vehicleTypeName: string
  /** When it last came back */
  stopMileage: number
  /** With which it drives off now */
  driveMileage: number
}

export interface DriveCheck extends KnownVehicle {
  id: string
  day: string
  plate: string
  plateImage: string
  mileageImage: string
}

/** The vehicle that a driver is about to take. */
export interface ConfirmedVehicle {
  cells: string[]
  carType?: string
  driveMileage: string
  stopMileage?: number
  mileageImage: string
  plateImage: string
}

interface SavedCheck extends MapPoint, Pick<ConfirmedVehicle, 'driveMileage' | 'stopMileage' | 'mileageImage' | 'plateImage'> {
  items: { vehicleCheckItemId: string; pass: true }[]
  plate: string
  address: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleDriveCheckLogApi/checkItem': Get<{ checkType: 'DRIVE' }, DriveCheckItem[]>
    'api/app/vehicle/vehicleDriveCheckLogApi/saveCheckItem': Makes<
      'api/app/vehicle/vehicleDriveCheckLogApi/list',
      Post<SavedCheck, null>
    >
    'api/app/vehicle/vehicleDriveCheckLogApi/licensePlate': Get<{ plate: string }, KnownVehicle>
    'api/app/vehicle/vehicleDriveCheckLogApi/photographPlate': Post<UploadedFile, PlateReading>
    'api/app/vehicle/vehicleDriveCheckLogApi/get': Get<{ id: string }, DriveCheck>
    'api/app/vehicle/vehicleDriveCheckLogApi/list': Get<PageRequest, PageData<DriveCheck>>
  }
}
