/*
 * Answers a department's sign-in statistics from the recorded sign-ins. The handlers that show
 * outings get them from one helper, which checks the user's permission, keeps the GOOUT sign-ins
 * of the department's people within a range of days and sorts them. From that one list they then
 * count per type, rank people by number of outings, or build rows and page them.
 */
import type { RankedSigner, RankingPeriod } from '../../src/areas/figures/signIns/api'
import { dayText } from '../../src/core/dates.ts'
import { rangeOf } from '../../src/core/periods.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { personOf, type Person } from '../people/people.ts'
import { pageOf } from '../records.ts'
import { recordOfSignIn, signIns, signTypes } from '../duty/signIn.ts'

/** What a department's people have been out for, the latest first. */
function outingsOf(user: Person, deptId: string, from: string, to = from) {
  // The check comes first, so the callers needn't repeat it.
  allow(mayUse(user, 'QIANDAOTONGJI'))
  // Days are compared as text, which needs them written year first and zero-padded; both ends
  // count. The filter makes a new array, so sorting leaves the shared signIns in their own order.
  return signIns
    .filter(
      ({ signType, userId, day }) => signType === 'GOOUT' && personOf(userId).deptId === deptId && from <= day && day <= to
    )
    .sort((one, other) => (other.day + other.time).localeCompare(one.day + one.time))
}

type Outings = ReturnType<typeof outingsOf>

function rank(outings: Outings, user: Person): RankedSigner[] {
  // The Set keeps one entry per person in order of their latest outing, and the sort is stable, so
  // that order settles ties. Places come from the index: counts of 5, 3 and 3 get 1, 2 and 3,
  // never a shared place.
  return [...new Set(outings.map(({ userId }) => userId))]
    .map((id) => ({ id, number: outings.filter(({ userId }) => userId === id).length }))
    .sort((one, other) => other.number - one.number)
    .map(({ id, number }, index) => {
      const { name, avatar } = personOf(id)
      return { id, sort: index + 1, avatar, name, number, isMy: id === user.id }
    })
}

const isOf = (typeId: string) => (signIn: Outings[number]) => signIn.signType === 'GOOUT' && signIn.signTypeId === typeId

const periods: Record<RankingPeriod, 'day' | 'week' | 'month' | 'year'> = {
  TODAY: 'day',
  WEEK: 'week',
  MONTH: 'month',
  YEAR: 'year'
}

export const signInFigures = handlers({
  'api/app/statistics/signLogApi/signLogStaitstics'({ data: { deptId, day }, user }) {
    const outings = outingsOf(user, deptId, day)
    return {
      signLogNum: outings.length,
      signLogTypeList: signTypes.map(({ id, name }) => ({ name, number: outings.filter(isOf(id)).length })),
      signLogUserList: rank(outings, user)
    }
  },
  'api/app/statistics/signLogApi/signLogGooutList'({ data, user }) {
    const rows = outingsOf(user, data.deptId, data.day).map((outing) => {
      const { id, time, clockInTypeStr, address } = recordOfSignIn(outing)
      const { name: userName, avatar } = personOf(outing.userId)
      return { id, avatar, userName, time, clockInTypeStr, address }
    })
    return pageOf(rows, data)
  },
  'api/app/statistics/signLogApi/signType': () => signTypes.map(({ id, name }) => ({ text: name, value: id })),
  'api/app/statistics/signLogApi/signLogTypeStaitstics': ({ data: { deptId, day, signTypeId }, user }) =>
    outingsOf(user, deptId, day)
      .filter(isOf(signTypeId))
      .map(({ userId, time }) => {
        const { name: userName, avatar, postName } = personOf(userId)
        return { userId, userName, avatar, postName, signInDate: time }
      }),
  'api/app/statistics/signLogApi/signLogAllByUsers'({ data: { deptId, type }, user, now }) {
    // The period runs around the day of now, and both its ends go to the filter as the first and
    // last day.
    const { startTime, endTime } = rangeOf(periods[type], dayText(now))
    return rank(outingsOf(user, deptId, startTime, endTime), user)
  }
})
