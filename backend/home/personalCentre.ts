/*
 * Answers for the personal centre: shifts by month and by day, a list of recordings, and step
 * counts. Shifts can be read for oneself or for people one leads, and both requests go through
 * personSeenBy for that; the other answers are about the user alone. The recordings and the steps
 * of past days are worked out by formula on each request, not stored.
 */
import type { StepDay } from '../../src/areas/home/personalCentre/steps/api'
import { readDate, weekdayText } from '../../src/core/dates.ts'
import { chance } from '../chance.ts'
import { videoAt } from '../files.ts'
import { allow, handlers } from '../handlers.ts'
import { monthOf } from '../approvals/shiftSwaps.ts'
import { hoursAgo, inDays, minuteText } from '../moments.ts'
import { leads, personOf, type Person } from '../people/people.ts'
import { shiftsOn } from '../duty/clockIn.ts'
import { metresPerStep, stepsBefore, workStepsOf } from '../duty/trail.ts'
import { pageOf } from '../records.ts'

/** Who works under somebody can be looked up by them. */
function personSeenBy(user: Person, userId: string): Person {
  // An empty userId stands for the user.
  const person = userId ? personOf(userId) : user
  allow(person === user || leads(user, person))
  return person
}

const stepDays = 30
function stepsOn(user: Person, days: number): StepDay {
  const day = inDays(-days)
  // A past day has 0 steps without a shift, else 3000 plus the share of 13,000 that chance gives
  // for this user id and distance in days.
  const usual = shiftsOn(user.id, day).length ? 3000 + Math.round(chance(Number(user.id), days) * 13_000) : 0
  // 0 days back is today, which takes its steps from the trail instead.
  const workSteps = days ? usual : workStepsOf(user.id)
  // The kilometres keep two decimals: 4567 metres become 456.7, rounded 457, then 4.57.
  return {
    week: days ? weekdayText(readDate(day)) : '今天',
    weekDate: day.slice(5),
    workSteps,
    kilometre: Math.round((workSteps * metresPerStep) / 10) / 100
  }
}

export const personalCentreOperations = handlers({
  'api/app/user/myCenterApi/myScheduling'({ data: { yearMonth, userId }, user }) {
    const person = personSeenBy(user, userId)
    return monthOf(person, yearMonth).map((planned) => ({ id: `${person.id}-${planned.day}`, ...planned }))
  },
  'api/app/user/myCenterApi/schedulingInfo'({ data: { id, day }, user }) {
    // Reads back the id that myScheduling builds from person id, dash and day, by taking what
    // stands before the first dash. This needs person ids without a dash.
    const person = personSeenBy(user, id.split('-')[0] ?? '')
    const list = shiftsOn(person.id, day).map(({ shift: { name, start, end } }) => ({ name, showTime: `${start}-${end}` }))
    return { name: `${day} ${weekdayText(readDate(day))}`, list }
  },
  'api/app/user/myCenterApi/channelInfoList': ({ data, user }) =>
    pageOf(
      Array.from({ length: 12 }, (_, index) => ({
        participants: [user.name, '周立', '李清', '顾晓燕']
          .filter((name, place) => !place || name !== user.name)
          .slice(0, 2 + (index % 3))
          .join('、'),
        createTime: minuteText(hoursAgo(7 + index * 29)),
        duration: `${2 + (index % 9)}分${10 + index * 3}秒`,
        hlsUrl: videoAt(900 + index)
      })),
      data
    ),
  'api/app/user/myCenterApi/todayStepsList': ({ data, user }) =>
    pageOf(
      Array.from({ length: stepDays }, (_, days) => stepsOn(user, days)),
      data
    ),
  'api/app/user/myCenterApi/todayStepsUserInfo': ({ data, user: { id, name, postName, avatar } }) => {
    const initSteps = stepsBefore(id)
    // Doesn't fall below workStepsOf: with 1200 initial steps a total of 5000 gives 3800, or 4000
    // if workStepsOf says 4000.
    const workSteps = Math.max(Number(data.todaySteps) - initSteps, workStepsOf(id))
    return { name, postName, avatar, workSteps, initSteps }
  }
})
