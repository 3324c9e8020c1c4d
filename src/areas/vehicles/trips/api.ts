import type { MapPoint } from '@/core/points'

/** The vehicle that the driver has checked today, and what they have done with it. */
interface DrivingDay {
  plate: string
  vehicleTypeName: string
  driveMileage: number
  tripLogNum: number
  totalMileage: number
  totalPeople: number
  averageUseTime: string
}

/** Where trips begin and end. */
export interface TripSite {
  id: string
  name: string
  distance: number
  /** How near a vehicle has to be to have arrived, in the same unit */
  siteScope: number | string
}

export interface FinishedTrip {
  /** In minutes */
  userTime: number
  /** In kilometres */
  mileage: number
  averageSpeed: number
}

export interface TripRecord {
  id: string
  peopleNum: number
  day: string
  leaveSiteName: string
  /** YYYY-MM-DD HH:MM:SS */
  leaveTime: string
  /** Missing while the trip goes on */
  arriveSiteName?: string
  arriveTime?: string
  userTime?: number
  mileage: number
}

interface TripDay {
  tripLogNum: number
  totalMileage: number
  /** In hours */
  totalTime: number
  totalPeople: number
  averagePeople: number
  averageSpeed: number
  averageTrip: number
  list: TripRecord[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleTripLogApi/validityCheckLog': Get<Nothing, DrivingDay>
    'api/app/vehicle/vehicleTripLogApi/vehicleSiteList': Get<MapPoint & { searchText: string }, TripSite[]>
    'api/app/vehicle/vehicleTripLogApi/saveLeaveVehicleTripLog': Makes<
      'api/app/vehicle/vehicleTripLogApi/vehicleTripLogRecord',
      Post<{ leaveMileage?: number; leaveSiteId: string; plate?: string; peopleNum: string }, { id: string }>
    >
    'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet': Post<MapPoint & { vehicleTripLogId: string }, null>
    'api/app/vehicle/vehicleTripLogApi/saveArriveVehicleTripLog': Once<Post<{ arriveSiteId: string; id: string }, FinishedTrip>>
    'api/app/vehicle/vehicleTripLogApi/vehicleTripLogRecord': Get<{ day: string }, TripDay>
  }
}
