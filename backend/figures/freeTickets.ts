/*
 * Answers the statistics requests about free admissions: totals by type, the trend of a week, the
 * spread over the hours, and the gates of each scenic spot. The three that count go through one
 * function that checks the user's right before it fetches the admissions, then group the same rows
 * by type, day or hour.
 */
import type { FreeTicketQuestion } from '../../src/areas/figures/freeTickets/api'
import { getDayList } from '../../src/core/dates.ts'
import { scenicSpots, spotName } from '../facilities/facilities.ts'
import { admissionsOf, gates, sumOf, types } from '../duty/freeTickets.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import type { Person } from '../people/people.ts'

function wanted(question: FreeTicketQuestion, user: Person) {
  allow(mayUse(user, 'MIANPIAOTONGJI'))
  return admissionsOf(question)
}

export const freeTicketFigures = handlers({
  'api/app/statistics/onDutyLogApi/freeTypeStatistics'({ data, user }) {
    const some = wanted(data, user)
    // Every type gets an entry, even one that no admission belongs to.
    const freeTypeList = types.map((type) => ({ ...type, number: sumOf(some.filter(({ typeId }) => typeId === type.id)) }))
    return { totalNumber: sumOf(some), freeTypeList }
  },
  'api/app/statistics/onDutyLogApi/freeTypeWeekTrend'({ data, user }) {
    const legends = getDayList(inDays(-6), inDays(0))
    // The week is spread in last and so replaces any period in the question, while its other
    // conditions stay.
    const some = wanted({ ...data, startTime: legends[0]!, endTime: legends.at(-1)! }, user)
    return { legends, data: legends.map((day) => sumOf(some.filter(({ createTime }) => createTime.startsWith(day)))) }
  },
  'api/app/statistics/onDutyLogApi/freeTypeTimeSlot'({ data, user }) {
    const some = wanted(data, user)
    const hours = [8, 10, 12, 14, 16]
    // Characters 11 and 12 are the hour in a text such as '2024-05-17 09:59:00'. That gives 9 and
    // falls into 8-10, whereas 10:00 belongs to 10-12. Admissions before 8 or from 18 on are in no
    // slot.
    const hourOf = (createTime: string) => Number(createTime.slice(11, 13))
    return {
      legends: hours.map((hour) => `${hour}-${hour + 2}点`),
      data: hours.map((from) =>
        sumOf(some.filter(({ createTime }) => from <= hourOf(createTime) && hourOf(createTime) < from + 2))
      )
    }
  },
  'api/app/statistics/onDutyLogApi/selectArea': () =>
    scenicSpots.map(({ id: scenicSpotId, name: scenicSpotName }) => ({
      scenicSpotId,
      scenicSpotName,
      children: gates
        .filter((gate) => gate.scenicSpotId === scenicSpotId)
        .map((gate) => ({ ...gate, scenicSpotName: spotName(scenicSpotId) }))
    }))
})
