/*
 * Plays a whole trip against the back end without a browser, from the vehicle check through
 * departure and two points to arrival, and checks the speed of a very short one. The steps build
 * on each other: the departure gives the id that the points and the arrival carry.
 */
import { expect, test } from 'vitest'
import { clock } from '../../backend/moments.ts'
import { backend } from '../../backend/server.ts'

test('a trip of half a minute was as fast as the map has shown', async () => {
  const start = { latitude: 30.148, longitude: 118.17 }
  // Some items are groups. Below, a group gives way to its children and an item without children
  // stands for itself, so each one is passed.
  const checked = await backend.ask('毛军', 'api/app/vehicle/vehicleDriveCheckLogApi/checkItem', { checkType: 'DRIVE' })
  await backend.ask('毛军', 'api/app/vehicle/vehicleDriveCheckLogApi/saveCheckItem', {
    ...start,
    items: checked.flatMap((item) => item.children ?? [item]).map((item) => ({ ...item, pass: true as const })),
    plate: '皖JD20486',
    plateImage: 'plate.jpg',
    driveMileage: '20500',
    mileageImage: 'mileage.jpg',
    address: ''
  })
  const leaving = { leaveSiteId: '1', peopleNum: '3' }
  const { id } = await backend.ask('毛军', 'api/app/vehicle/vehicleTripLogApi/saveLeaveVehicleTripLog', leaving)
  // 400 m to the north
  for (const point of [start, { ...start, latitude: 30.1516 }]) {
    const reached = { ...point, vehicleTripLogId: id }
    await backend.ask('毛军', 'api/app/vehicle/vehicleTripLogApi/saveVehicleTripLogDet', reached)
  }
  // Half a minute for 0.4 km is 0.4 / (30 / 3600) = 48 km/h. The time is told as 1 whole minute,
  // from which the speed would come out as 24.
  clock.ahead += 30_000
  const arriving = { id, arriveSiteId: '2' }
  const trip = await backend.ask('毛军', 'api/app/vehicle/vehicleTripLogApi/saveArriveVehicleTripLog', arriving)
  expect(trip).toMatchObject({ userTime: 1, mileage: 0.4 })
  expect(Math.round(trip.averageSpeed)).toBe(48)
})
