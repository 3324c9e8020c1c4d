/*
 * Answers what drivers report: the daily check of a vehicle, their trips, mileage readings and
 * handovers. The check comes first in a day, since checkOf refuses a trip without it and gives the
 * trip its plate. A trip is then opened on leaving, collects points of its track and is closed on
 * arriving; speeds and totals are worked out from the trips when asked for. Checks, reports and
 * handovers each move the vehicle's own mileage on, which readMileage compares the next reading
 * with. The save operations make their checks before they change anything, so a refusal leaves
 * vehicles and lists as they were.
 */
import type { DriveCheckItem, DriveCheck } from '../../src/areas/vehicles/driveChecks/api'
import type { MileageReport } from '../../src/areas/vehicles/mileageReports/api'
import type { VehicleHandover } from '../../src/areas/vehicles/handovers/api'
import { dayText } from '../../src/core/dates.ts'
import { getDistance, getLength } from '../../src/core/points.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { inDays, momentText } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { kilometresOf, plateSeenBy, sites, trips, vehicles, vehicleTypeOf, vehicleWith, type Trip } from './fleet.ts'

/**
 * Rows of all drivers share one array, and userId tells whose they are.
 */
type Own<Row> = Row & { userId: string }

const item = (vehicleCheckItemId: string, vehicleCheckItemName: string): DriveCheckItem => ({
  vehicleCheckItemId,
  vehicleCheckItemName,
  itemType: 'ITEM'
})

/**
 * Ids are numbered by module: the children of the first get 10, 11 and 12, those of the second 20
 * and 21, those of the third 30 and 31. An eleventh child in a module would take the first id of
 * the next.
 */
const checkItems: DriveCheckItem[] = [
  item('1', '证照齐全，随车携带'),
  item('2', '车身整洁，无新增损伤'),
  ...Object.entries({
    行车安全: ['制动与手刹有效', '转向灵活无异响', '轮胎气压与花纹正常'],
    灯光与仪表: ['大灯、转向灯、刹车灯正常', '仪表无报警'],
    乘客设施: ['安全带与扶手牢固', '灭火器在有效期内']
  }).map(([name, children], module): DriveCheckItem => ({
    ...item(`m${module + 1}`, name),
    itemType: 'MODULE',
    children: children.map((child, index) => item(`${10 * (module + 1) + index}`, child))
  }))
]

/**
 * What has to be ticked off: plain items and the children of modules, but not the modules
 * themselves, whose ids m1 to m3 don't occur here.
 */
const itemIds = checkItems.flatMap((entry) => entry.children ?? [entry]).map(({ vehicleCheckItemId }) => vehicleCheckItemId)

/**
 * A function and not a fixed list, since handovers change driverId.
 */
const driven = () => vehicles.filter(({ driverId }) => driverId)

/** Newest first, as all that drivers report. */
const checks = records(() =>
  driven().flatMap(({ plate, driverId, mileage, number }) =>
    [1, 2, 3].map((days): Own<DriveCheck> => ({
      id: newId(),
      userId: driverId!,
      day: inDays(-days),
      plate,
      vehicleTypeName: vehicleTypeOf(plate),
      driveMileage: mileage - 16 * days,
      stopMileage: mileage - 16 * days,
      plateImage: photoAt(820 + number),
      mileageImage: photoAt(840 + number + days)
    }))
  )
)

/**
 * A report keeps its reading as text, unlike a check, which keeps a number. For a vehicle at 5000
 * the seeds read 5000, 4984 and 4968.
 */
const mileageReports = records(() =>
  driven().flatMap(({ plate, driverId, mileage }) =>
    [0, 1, 2].map((days): Own<MileageReport> => ({
      id: newId(),
      userId: driverId!,
      plate,
      driveMileage: String(mileage - 16 * days),
      vehicleTypeName: vehicleTypeOf(plate)
    }))
  )
)

/**
 * The ids are 1 for 接车, 2 for 还车 and 3 for 换车. Saving a handover goes by the name, so renaming 还车
 * here has to be done there too.
 */
const handoverTypes = ['接车', '还车', '换车'].map((name, index) => ({ id: `${index + 1}`, name }))

const handovers = records(() =>
  driven().map(({ plate, driverId, mileage, number }): Own<VehicleHandover> => ({
    id: newId(),
    userId: driverId!,
    plate,
    plateImage: photoAt(820 + number),
    day: inDays(-40 - number),
    mileage: String(mileage - 600),
    reportTypeComment: '接车',
    vehicleTypeName: vehicleTypeOf(plate),
    mileageImage: photoAt(860 + number)
  }))
)

/**
 * Gives a new array with the same rows in the same order, so newest first stays so and a changed
 * row is changed for everybody.
 */
const own = <Row extends { userId: string }>(rows: readonly Row[], user: Person) =>
  rows.filter(({ userId }) => userId === user.id)

/** The day's check, without which nobody drives. */
function checkOf(user: Person, now: Date): DriveCheck {
  // New checks are put in front, so after a second check on the same day, perhaps with another
  // vehicle, the later one counts.
  const check = own(checks, user).find(({ day }) => day === dayText(now))
  if (!check) throw new Refusal('对不起，您今天还未出车')
  return check
}

/** Nobody drives as many kilometres between two readings. */
const mostDriven = 1000

/** A reading that can be one. It may be less than the last, which somebody may have mistyped. */
function readMileage(plate: string, text: string): number {
  const { mileage: last } = vehicleWith(plate)
  const mileage = Number(text)
  // Written this way round so that NaN, from text that is no number, is refused as well. An empty
  // text becomes 0 and is refused too.
  if (!(mileage > 0)) throw new Refusal('请输入正确里程数！')
  // After a last reading of 5000, anything from 4000 to 6000 passes and 6001 is refused. The last
  // reading is the vehicle's current one, so this has to run before that is overwritten.
  if (Math.abs(mileage - last) > mostDriven) throw new Refusal(`与上次的${last}KM相差太多，请核对里程数`)
  return mileage
}

const siteNamed = (id?: string) => sites.find((site) => site.id === id)?.name
/**
 * Undefined while the trip is under way. A finished trip counts at least one minute: 20 seconds
 * round to 0 and become 1, 90 seconds become 2.
 */
const minutesOf = ({ leaveTime, arriveTime }: Trip) =>
  arriveTime && Math.max(Math.round((arriveTime.getTime() - leaveTime.getTime()) / 60_000), 1)

/**
 * Undefined counts as 0, so trips that are under way can stay in the list, and an empty list gives
 * 0.
 */
const sum = (numbers: readonly (number | undefined)[]) => numbers.reduce<number>((whole, number = 0) => whole + number, 0)
/**
 * To one decimal: 12.34 becomes 12.3.
 */
const rounded = (value: number) => Math.round(value * 10) / 10

/** In km/h, from when the trips began until they ended. */
function speedOf(driven: readonly Trip[]): number {
  // Trips without an arrival are dropped, as they have no duration yet.
  const over = driven.flatMap(({ leaveTime, arriveTime, track }) =>
    arriveTime ? { metres: getLength(track), time: arriveTime.getTime() - leaveTime.getTime() } : []
  )
  const time = sum(over.map(({ time }) => time))
  // Metres per millisecond times 3600 are kilometres per hour: 5000 metres in 600000 milliseconds
  // give 30. All metres are divided by all the time, so long trips weigh more than in a mean of
  // single speeds. Without any time the result is 0 and not a division by zero.
  return time ? rounded((sum(over.map(({ metres }) => metres)) / time) * 3600) : 0
}

function totalsOf(day: readonly Trip[]) {
  const minutes = sum(day.map(minutesOf))
  const totalMileage = rounded(sum(day.map(kilometresOf)))
  const totalPeople = sum(day.map(({ peopleNum }) => peopleNum))
  // Averages count every trip of the day, even those still under way, and a day without trips
  // gives 0. 25 minutes over 3 trips give 8.3.
  const each = (total: number) => (day.length ? rounded(total / day.length) : 0)
  return {
    tripLogNum: day.length,
    totalMileage,
    totalPeople,
    totalTime: rounded(minutes / 60),
    averagePeople: each(totalPeople),
    averageTrip: each(totalMileage),
    averageSpeed: speedOf(day),
    averageUseTime: `${each(minutes)}分钟`
  }
}

/**
 * The day is set on leaving, so a trip that runs past midnight belongs to the day it began.
 */
const tripsOn = (user: Person, day: string) => own(trips, user).filter((trip) => trip.day === day)

function ownTrip(user: Person, id: string): Trip {
  const trip = found(trips, id, '行程不存在')
  allow(trip.userId === user.id)
  return trip
}

export const drivingOperations = handlers({
  'api/app/vehicle/vehicleDriveCheckLogApi/checkItem': () => checkItems,
  'api/app/vehicle/vehicleDriveCheckLogApi/licensePlate'({ data }) {
    const { plate, mileage } = vehicleWith(data.plate)
    return { vehicleTypeName: vehicleTypeOf(plate), stopMileage: mileage, driveMileage: mileage }
  },
  'api/app/vehicle/vehicleDriveCheckLogApi/photographPlate': ({ data, user }) => ({
    plate: plateSeenBy(user),
    plateImage: data.url
  }),
  'api/app/vehicle/vehicleDriveCheckLogApi/saveCheckItem'({ data, user, now }) {
    allow(mayUse(user, 'CHUCHEJIANCHA'))
    const passed = data.items.map(({ vehicleCheckItemId }) => vehicleCheckItemId)
    // Compared by id, so the order of the items doesn't matter and ids of modules sent along are
    // ignored.
    if (!itemIds.every((id) => passed.includes(id))) throw new Refusal('还有检查项目没有完成')
    const vehicle = vehicleWith(data.plate)
    const driveMileage = readMileage(data.plate, data.driveMileage)
    const { plate, plateImage, mileageImage } = data
    if (!mileageImage) throw new Refusal('请上传车辆里程照片')
    const vehicleTypeName = vehicleTypeOf(plate)
    // Built before the vehicle gets its new reading, because stopMileage is the one before. From
    // 5000 to 5016, the check keeps 5000 as stopMileage and 5016 as driveMileage.
    const check = { plate, vehicleTypeName, driveMileage, stopMileage: vehicle.mileage, plateImage, mileageImage }
    checks.unshift({ id: newId(), userId: user.id, day: dayText(now), ...check })
    vehicle.mileage = driveMileage
    return null
  },
  'api/app/vehicle/vehicleDriveCheckLogApi/get'({ data, user }) {
    const check = found(checks, data.id)
    allow(check.userId === user.id)
    return check
  },
  'api/app/vehicle/vehicleDriveCheckLogApi/list': ({ data, user }) => pageOf(own(checks, user), data),

  'api/app/vehicle/vehicleTripLogApi/validityCheckLog'({ user, now }) {
    const { plate, vehicleTypeName, driveMileage } = checkOf(user, now)
    return { plate, vehicleTypeName, driveMileage, ...totalsOf(tripsOn(user, dayText(now))) }
  },
  'api/app/vehicle/vehicleTripLogApi/vehicleSiteList'({ data }) {
    const here = { latitude: Number(data.latitude), longitude: Number(data.longitude) }
    // An empty search text is part of every name and so brings all sites. Sorting works on the
    // mapped copy and leaves the order of sites alone.
    return sites
      .filter(({ name }) => name.includes(data.searchText))
      .map(({ id, name, siteScope, ...place }) => ({ id, name, siteScope, distance: Math.round(getDistance(place, here)) }))
      .sort((one, other) => one.distance - other.distance)
  },
  'api/app/vehicle/vehicleTripLogApi/saveLeaveVehicleTripLog'({ data, user, now }) {
    const { plate } = checkOf(user, now)
    const peopleNum = Number(data.peopleNum)
    // Number turns an empty text into 0, so that is caught first, while the text 0 passes as a
    // trip without guests. 2.5, -1 and words are refused.
    if (!data.peopleNum || !Number.isInteger(peopleNum) || peopleNum < 0) throw new Refusal('请输入游客人数')
    const { id: leaveSiteId } = found(sites, data.leaveSiteId, '请选择当前站点')
    // A trip without arriveTime is one under way. The plate comes from the day's check and not
    // from the request.
    const trip = { id: newId(), plate, userId: user.id, peopleNum, day: dayText(now), leaveSiteId, leaveTime: now, track: [] }
    trips.push(trip)
    return { id: trip.id }
  },
  'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet'({ data, user, now }) {
    const { latitude, longitude, vehicleTripLogId } = data
    // Where there was no connection, part of the track comes after the end.
    ownTrip(user, vehicleTripLogId).track.push({ latitude, longitude, time: now })
    return null
  },
  'api/app/vehicle/vehicleTripLogApi/saveArriveVehicleTripLog'({ data, user, now }) {
    const trip = ownTrip(user, data.id)
    // Keeps the first arrival, so that sending it again can't lengthen the trip.
    if (trip.arriveTime) throw new Refusal('行程已结束')
    const site = found(sites, data.arriveSiteId, '请选择到达站点')
    // Written into the stored trip before the reply is worked out, as minutesOf gives undefined
    // without an arrival time.
    Object.assign(trip, { arriveSiteId: site.id, arriveTime: now })
    return { userTime: minutesOf(trip)!, mileage: kilometresOf(trip), averageSpeed: speedOf([trip]) }
  },
  'api/app/vehicle/vehicleTripLogApi/vehicleTripLogRecord'({ data, user }) {
    const day = tripsOn(user, data.day)
    // New trips are added at the end, so this turns them newest first. It makes a copy, and the
    // arrival fields stay undefined for a trip under way.
    const list = day.toReversed().map((trip) => ({
      id: trip.id,
      peopleNum: trip.peopleNum,
      day: trip.day,
      leaveSiteName: siteNamed(trip.leaveSiteId) ?? '',
      leaveTime: momentText(trip.leaveTime),
      arriveSiteName: siteNamed(trip.arriveSiteId),
      arriveTime: trip.arriveTime && momentText(trip.arriveTime),
      userTime: minutesOf(trip),
      mileage: kilometresOf(trip)
    }))
    return { ...totalsOf(day), list }
  },

  'api/app/vehicle/vehicleMileageReportApi/photographPlate': ({ data, user }) => ({
    plate: plateSeenBy(user),
    plateImage: data.url
  }),
  'api/app/vehicle/vehicleMileageReportApi/saveMileageReport'({ data, user }) {
    allow(mayUse(user, 'LICHENGSHANGBAO'))
    if (!data.plate) throw new Refusal('请输入车牌号')
    const vehicle = vehicleWith(data.plate)
    // May refuse, as may the check for the photo, so the vehicle gets the reading after both. The
    // report itself keeps the text as it was sent.
    const mileage = readMileage(data.plate, data.mileage)
    if (!data.image) throw new Refusal('请上传车辆里程照片')
    vehicle.mileage = mileage
    const { plate, mileage: driveMileage } = data
    mileageReports.unshift({ id: newId(), userId: user.id, plate, driveMileage, vehicleTypeName: vehicleTypeOf(plate) })
    return null
  },
  'api/app/vehicle/vehicleMileageReportApi/list': ({ data, user }) => pageOf(own(mileageReports, user), data),

  'api/app/vehicle/vehicleReceiveReturnApi/reportType': () => handoverTypes,
  'api/app/vehicle/vehicleReceiveReturnApi/licensePlate'({ data }) {
    const { plate, mileage } = vehicleWith(data.plate)
    return { vehicleTypeName: vehicleTypeOf(plate), mileage }
  },
  'api/app/vehicle/vehicleReceiveReturnApi/photographPlate': ({ data, user }) => ({
    plate: plateSeenBy(user),
    plateImage: data.url
  }),
  'api/app/vehicle/vehicleReceiveReturnApi/save'({ data, user, now }) {
    allow(mayUse(user, 'JIECHEHAICHE'))
    const { name } = found(handoverTypes, data.reportType, '请选择报备类型')
    const vehicle = vehicleWith(data.plate)
    // The other two types both put the vehicle in the user's name, so just this one needs to be
    // told apart.
    const isReturn = name === '还车'
    // The next driver may have it by now.
    if (isReturn && vehicle.driverId !== user.id) throw new Refusal('该车辆不在您名下，无需还车')
    // readMileage may refuse and comes before the driver is changed, so a wrong reading leaves the
    // vehicle with whoever had it.
    vehicle.mileage = readMileage(data.plate, data.mileage)
    vehicle.driverId = isReturn ? undefined : user.id
    const { plate, mileage, mileageImage } = data
    // The picture of the plate goes by the vehicle's number, as in the seeds, and is not taken
    // from the request.
    const handover = { plate, mileage, mileageImage, plateImage: photoAt(820 + vehicle.number), reportTypeComment: name }
    handovers.unshift({ id: newId(), userId: user.id, day: dayText(now), vehicleTypeName: vehicleTypeOf(plate), ...handover })
    return null
  },
  'api/app/vehicle/vehicleReceiveReturnApi/list': ({ data, user }) => pageOf(own(handovers, user), data),
  'api/app/vehicle/vehicleReceiveReturnApi/get'({ data, user }) {
    // Searches the handovers of all drivers, so whose it is has to be checked afterwards.
    const handover = found(handovers, data.id)
    allow(handover.userId === user.id)
    return handover
  }
})
