import type { FreeTicketQuestion } from '../../src/areas/freeTicketFigures/api'
import { getDayList } from '../../src/core/dates.ts'
import { chance, oneOf } from '../chance.ts'
import { scenicSpots, spotName } from '../facilities/facilities.ts'
import { mayUse } from '../functions/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { records } from '../records.ts'

const types = ['儿童', '老人', '军人', '残疾人', '记者'].map((name, index) => ({ id: `${index + 1}`, name }))
const gates = scenicSpots.flatMap(({ id: scenicSpotId, name }) =>
  ['一号门', '二号门'].map((gate, index) => ({ gateId: `${scenicSpotId}${index + 1}`, gateName: `${name}${gate}`, scenicSpotId }))
)

/** Who has let how many in for nothing, the last two weeks. */
const admissions = records(() =>
  Array.from({ length: 14 }, (_, day) =>
    Array.from({ length: 40 }, (_, index) => ({
      day: inDays(-day),
      hour: 8 + Math.floor(chance(day, index) * 10),
      typeId: oneOf(types, day, index, 1).id,
      ...oneOf(gates, day, index, 2),
      number: 1 + Math.floor(chance(day, index, 3) * 6)
    }))
  ).flat()
)

type Admission = (typeof admissions)[number]

function wanted({ startTime, endTime, gateIds, scenicSpotId }: FreeTicketQuestion, user: Person): Admission[] {
  allow(mayUse(user, 'MIANPIAOTONGJI'))
  return admissions.filter(
    (one) =>
      startTime <= one.day &&
      one.day <= endTime &&
      (!scenicSpotId || one.scenicSpotId === scenicSpotId) &&
      (!gateIds || gateIds.split(',').includes(one.gateId))
  )
}

const sumOf = (some: Admission[]) => some.reduce((sum, { number }) => sum + number, 0)

export const freeTicketFigures = handlers({
  'api/app/statistics/onDutyLogApi/freeTypeStatistics'({ data, user }) {
    const some = wanted(data, user)
    const freeTypeList = types.map((type) => ({ ...type, number: sumOf(some.filter(({ typeId }) => typeId === type.id)) }))
    return { totalNumber: sumOf(some), freeTypeList }
  },
  'api/app/statistics/onDutyLogApi/freeTypeWeekTrend'({ data, user }) {
    const legends = getDayList(inDays(-6), inDays(0))
    const some = wanted({ ...data, startTime: legends[0]!, endTime: legends.at(-1)! }, user)
    return { legends, data: legends.map((day) => sumOf(some.filter((one) => one.day === day))) }
  },
  'api/app/statistics/onDutyLogApi/freeTypeTimeSlot'({ data, user }) {
    const some = wanted(data, user)
    const hours = [8, 10, 12, 14, 16]
    return {
      legends: hours.map((hour) => `${hour}-${hour + 2}点`),
      data: hours.map((from) => sumOf(some.filter(({ hour }) => from <= hour && hour < from + 2)))
    }
  },
  'api/app/statistics/onDutyLogApi/selectArea': () => [
    { scenicSpotId: '', scenicSpotName: '全部', children: [] },
    ...scenicSpots.map(({ id: scenicSpotId, name: scenicSpotName }) => ({
      ...{ scenicSpotId, scenicSpotName },
      children: gates
        .filter((gate) => gate.scenicSpotId === scenicSpotId)
        .map((gate) => ({ ...gate, scenicSpotName: spotName(scenicSpotId) }))
    }))
  ]
})
