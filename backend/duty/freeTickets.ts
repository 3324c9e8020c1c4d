/*
 * Records how many people were let in free at each gate, and answers requests to enter, change,
 * delete and count them. Ticket kinds and gates are fixed lists; a record holds only their ids, so
 * names are looked up when a row is shown. Both lists and sums read through admissionsOf, which
 * picks by day, gate and spot. The writing operations check the user's right first and then change
 * the one shared list in place, new records at its head, which keeps it newest first.
 */
import type { AdmissionQuestion } from '../../src/areas/duty/freeTickets/api'
import { dayText } from '../../src/core/dates.ts'
import { chance, oneOf } from '../chance.ts'
import { scenicSpots, spotName } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { dayAt, getNow, momentText } from '../moments.ts'
import { people, personOf, type Person } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

/**
 * Ids count from 1 by position, so 老人 is '2'. A name put in the middle would shift the ids of
 * those after it.
 */
export const types = ['儿童', '老人', '军人', '残疾人', '记者'].map((name, index) => ({ id: `${index + 1}`, name }))
/**
 * A gate's id is its spot's id with 1 or 2 appended: a spot with id 7 has gates 71 and 72.
 */
export const gates = scenicSpots.flatMap(({ id: scenicSpotId, name }) =>
  ['一号门', '二号门'].map((gate, index) => ({
    gateId: `${scenicSpotId}${index + 1}`,
    gateName: `${name}${gate}`,
    scenicSpotId
  }))
)

interface Admission {
  id: string
  gateId: string
  typeId: string
  userId: string
  number: number
  createTime: string
}

const gatekeepers = people.filter(({ postName }) => ['安保员', '检票员'].includes(postName))

/** Who has let how many in for nothing, the last two weeks. Newest first. */
const admissions = records(() => {
  // Taken once, so that all records are held against the same moment; those of today that would
  // lie in the future are dropped below.
  const now = momentText(getNow())
  return Array.from({ length: 14 }, (_, day) =>
    Array.from({ length: 40 }, (_, index): Admission => {
      // With chance running from 0 to just below 1, hours fall between 8 and 17: 0.55 gives 8 + 5
      // = 13.
      const [hour, minute] = [8 + Math.floor(chance(day, index) * 10), Math.floor(chance(day, index, 4) * 60)]
      return {
        id: newId(),
        gateId: oneOf(gates, day, index, 2).gateId,
        typeId: oneOf(types, day, index, 1).id,
        userId: oneOf(gatekeepers, day, index, 5).id,
        number: 1 + Math.floor(chance(day, index, 3) * 6),
        createTime: momentText(dayAt(-day, `${hour}:${minute}`))
      }
    })
  )
    .flat()
    .filter(({ createTime }) => createTime <= now)
    .sort((one, other) => other.createTime.localeCompare(one.createTime))
})

/**
 * Either right is enough for entering and correcting counts; the statistics list asks for the
 * second one alone.
 */
const allowCounting = (user: Person) => allow(mayUse(user, 'DANGBANRIZHI') || mayUse(user, 'MIANPIAOTONGJI'))

export const sumOf = (some: Admission[]) => some.reduce((sum, { number }) => sum + number, 0)

/** Those of some days, and of one gate or spot where one is named. */
export function admissionsOf({ startTime, endTime, gateIds, scenicSpotId }: Omit<AdmissionQuestion, 'freeTypeId'>) {
  // An empty gateIds or scenicSpotId sets no limit. When both are given both must hold, so a gate
  // outside the named spot leaves nothing.
  const wantedGates = gates.filter(
    (gate) => (!gateIds || gateIds.split(',').includes(gate.gateId)) && (!scenicSpotId || gate.scenicSpotId === scenicSpotId)
  )
  return admissions.filter(({ createTime, gateId }) => {
    // The first ten characters are the day. Days compare as text because year, month and day stand
    // in that order, and both ends of the range count.
    const day = createTime.slice(0, 10)
    return startTime <= day && day <= endTime && wantedGates.some((gate) => gate.gateId === gateId)
  })
}

/**
 * One day is a range that starts and ends on it; the empty spot leaves the choice to the gate.
 */
const ofDay = (day: string, gateIds: string) => admissionsOf({ startTime: day, endTime: day, gateIds, scenicSpotId: '' })

/**
 * The lookup of the kind takes it for found, so an id that records still carry must not vanish
 * from types.
 */
const shown = ({ id, userId, typeId, number, createTime }: Admission) => ({
  id,
  number,
  createTime,
  createUserName: personOf(userId).name,
  freeTypeName: types.find((type) => type.id === typeId)!.name
})

/**
 * Refuses 0, 1.5 and NaN alike, since none of them is a whole number from 1 up.
 */
const allowNumber = (number: number) => allow(Number.isInteger(number) && number >= 1, '人数必须是大于0的整数')

export const freeTicketOperations = handlers({
  'api/app/handover/onDutyLogApi/selectArea': () =>
    scenicSpots.map(({ id, name }) => ({
      spotName: name ?? '',
      children: gates
        .filter(({ scenicSpotId }) => scenicSpotId === id)
        .map(({ gateId, gateName }) => ({ entranceAndExitId: gateId, entranceAndExitName: gateName }))
    })),
  'api/app/handover/onDutyLogApi/freeTypeList'({ data: { gateId }, now }) {
    const today = ofDay(dayText(now), gateId)
    // Starts from the kinds, not the records, so a kind without admissions still appears, with 0.
    return types.map((type) => ({ ...type, number: sumOf(today.filter(({ typeId }) => typeId === type.id)) }))
  },
  'api/app/handover/onDutyLogApi/save'({ data, user, now }) {
    allowCounting(user)
    // Kinds left at 0 are dropped before the check: 2, 0 and 1 make two records, while 1.5 gets
    // through here and is refused next.
    const counted = data.filter(({ number }) => number > 0)
    // All numbers are checked before any is stored, so one bad number leaves the list unchanged.
    for (const { number } of counted) allowNumber(number)
    const made = counted.map(({ gateId, freeTypeId: typeId, number }) => ({ gateId, typeId, number }))
    // The counter and the time come from the request's user and clock, not from the data sent.
    admissions.unshift(...made.map((one) => ({ ...one, id: newId(), userId: user.id, createTime: momentText(now) })))
    return null
  },
  'api/app/handover/onDutyLogApi/list': ({ data }) => ofDay(data.day, data.gateId).map(shown),
  'api/app/statistics/onDutyLogApi/freeTypeList'({ data, user }) {
    allow(mayUse(user, 'MIANPIAOTONGJI'))
    const { startTime, endTime, gateIds, scenicSpotId, freeTypeId } = data
    // The heading names a gate only if gateIds is exactly one id. Several ids joined by commas
    // match no gate, so the spot's name is used, or 全部 without one.
    return {
      resultList: admissionsOf(data)
        .filter(({ typeId }) => typeId === freeTypeId)
        .map(shown),
      scenicSpotName: gates.find(({ gateId }) => gateId === gateIds)?.gateName ?? (spotName(scenicSpotId) || '全部'),
      time: startTime === endTime ? startTime : `${startTime}至${endTime}`
    }
  },
  'api/app/handover/onDutyLogApi/update'({ data, user }) {
    allowCounting(user)
    // Text that isn't a number becomes NaN and an empty one 0, and both fail the check before the
    // record is touched.
    const number = Number(data.number)
    allowNumber(number)
    found(admissions, data.id).number = number
    return null
  },
  'api/app/handover/onDutyLogApi/delete'({ data, user }) {
    allowCounting(user)
    // The record is looked up by found first, because an index of -1 would make splice remove the
    // last one.
    admissions.splice(admissions.indexOf(found(admissions, data.id)), 1)
    return null
  }
})
