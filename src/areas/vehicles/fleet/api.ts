import type { Received } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'

/** A vehicle with its driver and where it is. */
export interface VehicleSummary {
  plate: string
  /** Of the driver */
  avatar: string
  userName: string
  status: 'RUN' | 'STOP'
  statusCommon: string
  mileage: number
  address: string
}

interface VehicleRecord {
  image: string
  plate: string
  mileage: number
  brand: string
  model: string
  buyTime: string
  scrapTime: string
  managerName: string
  maintenanceTimeComment: string
  maintenanceMileageComment: string
  insuranceAmount: string
  insuranceExpirationTime: string
  lastInspectionTime: string
  inspectionCycle: string
  extinguisherReplaceTime: string
}

interface VehicleDay {
  day: string
  mileage: number
  plate: string
}

/** Where a vehicle was, and how far it had come by then. */
interface TrackPoint {
  lat: number
  lon: number
  time: string
  mileage: number
}

/** A vehicle on the map. */
export interface MappedVehicle {
  image: string
  plate: string
  vehicleTypeName: string
  totalMileage: number
  dayMileage: number
  userName?: string
  age?: number
  phoneNumber?: string
  avatar?: string
}

/** The same with its gaps */
export type ShownVehicle = Received<Partial<MappedVehicle>>

/** One vehicle, or several that stand together. */
export interface VehicleGroup extends Partial<MappedVehicle> {
  latitude: number
  longitude: number
  icon: string
  count: number
  data?: MappedVehicle[]
}

interface VehicleMap {
  vehicleNum: number
  totalMileage: number
  dataList: VehicleGroup[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleManageApi/list': Get<PageRequest, PageData<VehicleSummary & { vehicleTypeName: string }>>
    'api/app/vehicle/vehicleManageApi/get': Get<{ plate: string }, VehicleRecord>
    'api/app/vehicle/vehicleManageApi/getMileage': Get<{ plate: string }, VehicleSummary>
    'api/app/vehicle/vehicleManageApi/vehicleDayMileage': Get<PageRequest & { plate: string }, PageData<VehicleDay>>
    'api/app/vehicle/vehicleManageApi/getVehicleTripLog': Get<{ plate: string; day: string }, TrackPoint[]>
    /** On the way now, or last. */
    'api/app/vehicle/vehiclePositionApi/getVehicleTripLog': Get<{ plate: string }, TrackPoint[]>
    'api/app/vehicle/vehiclePositionApi/vehicleType': Get<Nothing, { id: string; name: string }[]>
    'api/app/vehicle/vehiclePositionApi/getMapData': Get<{ searchText: string; vehicleTypeId: string }, VehicleMap>
  }
}
