/*
 * Generates a fleet of vehicles with twelve days of trips and answers requests for the fleet list
 * and the vehicle map. The vehicles are built from the plates and the trips from the vehicles,
 * with a vehicle's number deciding most of its made-up details. Position, status and daily
 * distance aren't stored but worked out from the trips at each request. That is why the trips of
 * one plate have to stay oldest first: the last one says where the vehicle is and whether it is
 * still driving. All handlers but vehicleType check the user's right before they read anything.
 */
import type { MappedVehicle } from '../../src/areas/vehicles/fleet/api'
import { getDistance, getLength } from '../../src/core/points.ts'
import { chance, oneOf } from '../chance.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { addressAt } from '../map/geocoding.ts'
import { gather, groupIcon } from '../map/groups.ts'
import { places, roads, toGround, toPosition, type Position } from '../map/places.ts'
import { along } from '../map/ways.ts'
import { dayAt, inDays, momentText } from '../moments.ts'
import { people, personNamed, personOf, type Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { newId, pageOf, records } from '../records.ts'

interface Vehicle {
  plate: string
  typeId: string
  /** Missing while nobody has it */
  driverId?: string
  /** What the odometer says, in kilometres */
  mileage: number
  /** Where it stands when it hasn't been out */
  parkedAt: Position
  /**
   * The index in plates. It picks the type, the parking place, the photo and the details in the
   * get answer, so moving a plate within the list changes all of these.
   */
  number: number
}

const vehicleTypes = ['电瓶观光车', '中巴观光车', '要客车', '巡逻车'].map((name, index) => ({
  id: `${index + 1}`,
  name
}))
/**
 * An unknown id gives an empty name instead of an error.
 */
const typeName = (typeId: string) => vehicleTypes.find(({ id }) => id === typeId)?.name ?? ''

const plates = [
  '皖JD20486',
  '皖JD21573',
  '皖JD23856',
  '皖JD26019',
  '皖J20318',
  '皖J21764',
  '皖J25B07',
  '皖J28K66',
  '皖JD27742',
  '皖J29912',
  '皖JF20135',
  '皖J23690'
]
/**
 * Matched to plates by index. The gap at index 4 and the end of the list after index 5 leave those
 * vehicles without a driver, and therefore without trips.
 */
const drivers = ['毛军', '邱林', '秦川', '江涛', undefined, '康胜利']

export const vehicles = records(() =>
  plates.map((plate, number): Vehicle => {
    const driver = drivers[number]
    // Every third number, starting at 0, stands in the south car park. Vehicle 7 goes to the north
    // one, 9 * 3 = 27 further east and 120 * 1 = 120 further north than its reference point, so
    // that vehicles don't all share one spot.
    const [east, north] = toGround(number % 3 ? places.northCarPark : places.southCarPark)
    return {
      plate,
      typeId: vehicleTypes[number < 4 ? 0 : number % 4]!.id,
      driverId: driver && personNamed(driver).id,
      mileage: 20_000 + Math.round(chance(number, 1) * 900),
      parkedAt: toPosition([east + 9 * (number % 4), north + 120 * Math.floor(number / 6)]),
      number
    }
  })
)

/**
 * Refuses an unknown plate, so callers can use the result without checking it.
 */
export function vehicleWith(plate: string): Vehicle {
  const vehicle = vehicles.find((candidate) => candidate.plate === plate)
  if (!vehicle) throw new Refusal('未找到该车辆')
  return vehicle
}

export const vehicleTypeOf = (plate: string) => typeName(vehicleWith(plate).typeId)

/** What a photo shows is the vehicle that the driver has, or one that nobody has. */
export const plateSeenBy = (user: Person) =>
  (vehicles.find(({ driverId }) => driverId === user.id) ?? vehicles.find(({ driverId }) => !driverId))!.plate

interface TripPoint extends Position {
  time: Date
}

export interface Trip {
  id: string
  plate: string
  userId: string
  peopleNum: number
  /**
   * Same text form as inDays gives; drivenOn and the trip log compare it as a string.
   */
  day: string
  leaveSiteId: string
  leaveTime: Date
  arriveSiteId?: string
  /**
   * Missing while the vehicle is on its way: summaryOf takes that as RUN.
   */
  arriveTime?: Date
  /**
   * In driving order, since the last point is taken as the vehicle's position.
   */
  track: TripPoint[]
}

/**
 * The order sets the ids of the sites, from 1 for the north gate to 6 for the south gate. The
 * rounds below refer to these ids, so a new site belongs at the end.
 */
const { northGate, visitorCentre, pier, lakeSquare, cableStation, southGate } = places

/** Where trips begin and end, with how near a vehicle has to be, in metres. */
export const sites = [northGate, visitorCentre, pier, lakeSquare, cableStation, southGate].map((place, index) => ({
  ...place,
  id: `${index + 1}`,
  siteScope: 120
}))

/**
 * A falling range is the same road driven the other way: 0.28 to 0.95 leads from site 2 to site 5,
 * and 0.95 to 0.28 leads back.
 */
const rounds = [
  { road: roads.main, range: [0.28, 0.95], from: '2', to: '5' },
  { road: roads.main, range: [0.95, 0.28], from: '5', to: '2' },
  { road: roads.lakeLoop, range: [0.05, 0.62], from: '3', to: '4' },
  { road: roads.south, range: [0.95, 0.2], from: '5', to: '6' }
] satisfies { road: unknown; range: [number, number]; from: string; to: string }[]

function pastTrip(plate: string, userId: string, days: number, time: string, luck: number): Trip {
  // The chance has to stay below 1, or the index runs past the end. With 0.6 it is floor(0.6 * 4)
  // = 2, the lake loop from site 3 to site 4.
  const { road, range, from, to } = rounds[Math.floor(chance(days, luck) * rounds.length)]!
  const leaveTime = dayAt(-days, time)
  // The points are 3 seconds apart, and the time of the last one becomes the arrival. A track of
  // 41 points ends 40 * 3 = 120 seconds after leaving.
  const track = along(road, range, 20, 1.5).map((position, index) => ({
    ...position,
    time: new Date(leaveTime.getTime() + 3000 * index)
  }))
  // The extra 3 draws a number apart from the one that chose the round. A chance of 0.6 gives 3 +
  // floor(6.6) = 9 people.
  const peopleNum = 3 + Math.floor(chance(days, luck, 3) * 11)
  const trip = { id: newId(), plate, userId, peopleNum, day: inDays(-days), leaveSiteId: from, leaveTime }
  return { ...trip, arriveSiteId: to, arriveTime: track.at(-1)!.time, track }
}

/** Oldest first. */
export const trips = records(() =>
  Array.from({ length: 12 }, (_, index) => 12 - index).flatMap((days) =>
    vehicles.flatMap(({ plate, driverId, number }) =>
      driverId
        ? ['09:10', '13:40', '15:20'].map((time, round) => pastTrip(plate, driverId, days, time, number * 3 + round))
        : []
    )
  )
)

const rounded = (value: number) => Math.round(value * 10) / 10

export const kilometresOf = ({ track }: Trip) => rounded(getLength(track) / 1000)
/**
 * Adds up the rounded trips, so a day agrees with the figures of its trips: two of 1.24 km count
 * as 1.2 + 1.2 = 2.4, not 2.5. Rounding the sum again removes floating-point remainders.
 */
const drivenOn = (plate: string, day: string) =>
  rounded(trips.filter((trip) => trip.plate === plate && trip.day === day).reduce((sum, trip) => sum + kilometresOf(trip), 0))

/**
 * Relies on the order of trips: a new trip has to be added at the end to count as the last.
 */
const lastTripOf = (plate: string) => trips.findLast((trip) => trip.plate === plate)
/**
 * Falls back to the parking place when there is no trip or its track has no point yet.
 */
const positionOf = ({ plate, parkedAt }: Vehicle): Position => lastTripOf(plate)?.track.at(-1) ?? parkedAt

/** The ways one after the other, with how far the vehicle had come by each point. */
function trackOf(driven: readonly Trip[]) {
  let metres = 0
  return driven.flatMap(({ track }) =>
    track.map((point, index) => {
      // The first point of each trip adds nothing, so a gap between the end of one trip and the
      // start of the next isn't counted as driven.
      metres += index ? getDistance(track[index - 1]!, point) : 0
      const { latitude: lat, longitude: lon, time } = point
      // Cuts the date off the time and turns metres into kilometres with two decimals: 1234 m
      // becomes round(123.4) / 100 = 1.23.
      return { lat, lon, time: momentText(time).slice(11), mileage: Math.round(metres / 10) / 100 }
    })
  )
}

function summaryOf(vehicle: Vehicle) {
  const { plate, driverId, mileage } = vehicle
  const driver = driverId ? personOf(driverId) : undefined
  const trip = lastTripOf(plate)
  // A vehicle that has never been out has no trip and counts as parked.
  const runs = trip !== undefined && !trip.arriveTime
  return {
    plate,
    avatar: driver?.avatar ?? '',
    userName: driver?.name ?? '',
    status: runs ? ('RUN' as const) : ('STOP' as const),
    statusCommon: runs ? '行驶中' : '停放中',
    mileage,
    address: addressAt(positionOf(vehicle)),
    vehicleTypeName: vehicleTypeOf(plate)
  }
}

function mapped({ plate, number, mileage, driverId }: Vehicle): MappedVehicle {
  const vehicle = {
    image: photoAt(800 + number),
    plate,
    vehicleTypeName: vehicleTypeOf(plate),
    totalMileage: mileage,
    dayMileage: drivenOn(plate, inDays(0))
  }
  // Without a driver the personal fields are left out altogether, not sent empty as in summaryOf.
  if (!driverId) return vehicle
  const { name: userName, avatar, phoneNumber } = personOf(driverId)
  // Ages run from 28 to 52 and stay the same for a person: id 30 gives 28 + 5 = 33. This needs ids
  // that read as whole numbers.
  return { ...vehicle, userName, avatar, phoneNumber, age: 28 + (Number(driverId) % 25) }
}

const allowFleet = (user: Person) => allow(mayUse(user, 'CHELIANGGUANLI'))
const allowMap = (user: Person) => allow(mayUse(user, 'CHELIANGDITU'))

export const fleetOperations = handlers({
  'api/app/vehicle/vehicleManageApi/list'({ data, user }) {
    allowFleet(user)
    return pageOf(vehicles.map(summaryOf), data)
  },
  'api/app/vehicle/vehicleManageApi/get'({ data, user }) {
    allowFleet(user)
    // The dates below follow from the number. Vehicle 7 was bought 900 + 280 = 1180 days ago and
    // is due for scrapping in 2700 - 280 = 2420 days, so each vehicle's life spans 3600 days.
    const { plate, number, mileage } = vehicleWith(data.plate)
    return {
      image: photoAt(800 + number),
      plate,
      mileage,
      brand: oneOf(['远通', '恒行', '华旅'], number),
      model: `YL-${14 + 2 * (number % 4)}`,
      buyTime: inDays(-900 - 40 * number),
      scrapTime: inDays(2700 - 40 * number),
      managerName: people.find(({ postName }) => postName === '车队队长')!.name,
      maintenanceTimeComment: '6个月',
      maintenanceMileageComment: '5000公里',
      insuranceAmount: '100万元',
      insuranceExpirationTime: inDays(60 + 20 * number),
      lastInspectionTime: inDays(-30 - 9 * number),
      inspectionCycle: '12个月',
      extinguisherReplaceTime: inDays(200 - 12 * number)
    }
  },
  'api/app/vehicle/vehicleManageApi/getMileage'({ data, user }) {
    allowFleet(user)
    return summaryOf(vehicleWith(data.plate))
  },
  'api/app/vehicle/vehicleManageApi/vehicleDayMileage'({ data, user }) {
    allowFleet(user)
    const { plate } = vehicleWith(data.plate)
    // The Set keeps the days in trip order, oldest first, and reverse puts the latest on top. A
    // day without trips gets no row.
    const days = [...new Set(trips.filter((trip) => trip.plate === plate).map(({ day }) => day))].reverse()
    return pageOf(
      days.map((day) => ({ day, mileage: drivenOn(plate, day), plate })),
      data
    )
  },
  'api/app/vehicle/vehicleManageApi/getVehicleTripLog'({ data, user }) {
    allowFleet(user)
    // Doesn't go through vehicleWith, so an unknown plate gives an empty track instead of a
    // refusal.
    return trackOf(trips.filter(({ plate, day }) => plate === data.plate && day === data.day))
  },
  'api/app/vehicle/vehiclePositionApi/getVehicleTripLog'({ data, user }) {
    allowMap(user)
    // The map shows just the last trip, whatever its day, while the fleet's log joins all trips of
    // one day.
    const trip = lastTripOf(data.plate)
    return trackOf(trip ? [trip] : [])
  },
  'api/app/vehicle/vehiclePositionApi/vehicleType': () => vehicleTypes,
  'api/app/vehicle/vehiclePositionApi/getMapData'({ data, user }) {
    allowMap(user)
    // The search text is put in capitals because the letters in the plates are capitals. Without a
    // type id, vehicles of all types pass.
    const shown = vehicles.filter(
      ({ plate, typeId }) =>
        plate.includes(data.searchText.toUpperCase()) && (!data.vehicleTypeId || typeId === data.vehicleTypeId)
    )
    const groups = gather(
      shown.map((vehicle) => ({ ...positionOf(vehicle), vehicle })),
      80
    )
    return {
      vehicleNum: shown.length,
      totalMileage: shown.reduce((sum, { mileage }) => sum + mileage, 0),
      dataList: groups.map((group) => {
        // A group is drawn at the position of its first vehicle.
        const { latitude, longitude } = group[0]!
        const data = group.map(({ vehicle }) => mapped(vehicle))
        const place = { latitude, longitude, icon: groupIcon(group.length, '#3370ff'), count: group.length }
        // A vehicle on its own has its fields directly in the entry; several come as a list under
        // data. Whoever reads the answer has to handle both forms.
        return data.length === 1 ? { ...place, ...data[0] } : { ...place, data }
      })
    }
  }
})
