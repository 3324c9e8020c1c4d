/*
 * Answers the statistics requests about emergencies: totals, counts by kind of report and by
 * security type, lists of titles, and the details and answers of a single emergency. The requests
 * that cover a period share one selection, which checks the user's right and cuts the list to the
 * period before anything is counted or paged. The requests about a single emergency check that
 * right themselves. No figures are kept between requests, so each reply is counted afresh from the
 * shared emergencies and their answers.
 */
import type { Since } from '../../src/areas/figures/emergencies/api'
import { dayText } from '../../src/core/dates.ts'
import { rangeOf } from '../../src/core/periods.ts'
import { answers, answersTo, emergencies, emergencyOf, reportOf, type Emergency } from '../emergencies/emergencies.ts'
import { securityTypes } from '../emergencies/types.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { momentText } from '../moments.ts'
import { personOf, type Person } from '../people/people.ts'
import { pageOf } from '../records.ts'

const periods = { WEEK: 'week', MONTH: 'month', YEAR: 'year' } as const

/**
 * Without a type the period is a single day, and without a day it is the one that contains now. A
 * request with neither therefore covers today.
 */
function emergenciesSince({ day, type }: Since, user: Person, now: Date): Emergency[] {
  allow(mayUse(user, 'ANFANGTONGJI'))
  const { startTime, endTime } = rangeOf(type ? periods[type] : 'day', day ?? dayText(now))
  // Both ends belong to the period. Days are compared as texts, which works as long as both sides
  // write them alike with the year first.
  return emergencies.filter(({ date }) => startTime <= dayText(date) && dayText(date) <= endTime)
}

/**
 * The keys are the values of eventType. Their order here is also the order in which the kinds of
 * report are listed in replies.
 */
const reports = { VIDEO: '视频报事', VOICE: '语音报事', SOS: '一键呼救' } as const
const reportTypes = Object.keys(reports) as (keyof typeof reports)[]

/**
 * These count answers, not emergencies: one emergency with three VIEW answers adds 3 to
 * viewNumber.
 */
const reactionsTo = (some: Emergency[]) => ({
  viewNumber: some.reduce((sum, emergency) => sum + answersTo(emergency, 'VIEW').length, 0),
  responseNumber: some.reduce((sum, emergency) => sum + answersTo(emergency, 'RESPONSE').length, 0)
})

const countReports = (some: Emergency[], type: Emergency['eventType']) =>
  some.filter(({ eventType }) => eventType === type).length

const countsOf = (some: Emergency[]) => ({
  ...reactionsTo(some),
  totalNumber: some.length,
  videoNumber: countReports(some, 'VIDEO'),
  voiceNumber: countReports(some, 'VOICE'),
  sosNumber: countReports(some, 'SOS')
})

/**
 * Takes the type first and returns the test, so that it can be handed straight to filter.
 */
const isOf =
  (wanted: string) =>
  ({ typeId }: Emergency) =>
    typeId === wanted
/**
 * Types marked commandCentre are not offered and get no row. Emergencies of such a type still
 * count in the totals over all types, so the rows may add up to less.
 */
const kinds = securityTypes.filter(({ commandCentre }) => !commandCentre)
const titles = (some: Emergency[]) => some.map(({ id, title }) => ({ id, title }))

/** Minutes until the first answer. */
function answerTime(emergency: Emergency): number | undefined {
  // The minimum is taken, so the answers may come in any order: responses 9 and 4 minutes after
  // the emergency give 4. The length is checked because Math.min without arguments gives Infinity.
  const times = answersTo(emergency, 'RESPONSE').map(({ date }) => date.getTime())
  return times.length ? (Math.min(...times) - emergency.date.getTime()) / 60_000 : undefined
}

export const emergencyFigures = handlers({
  'api/app/statistics/scenicSpotSecurityApi/homePageData'({ data, user, now }) {
    const some = emergenciesSince(data, user, now)
    // centerNumber adds up PHONE answers, so one emergency can count several times. The last
    // number counts emergencies without a RESPONSE, each of them once.
    return {
      eventNumber: some.length,
      centerNumber: some.reduce((sum, emergency) => sum + answersTo(emergency, 'PHONE').length, 0),
      notRresponseNumber: some.filter((emergency) => !answersTo(emergency, 'RESPONSE').length).length
    }
  },
  'api/app/statistics/scenicSpotSecurityApi/eventTotalStatistics'({ data, user, now }) {
    const some = emergenciesSince(data, user, now)
    return {
      ...reactionsTo(some),
      typeList: reportTypes.map((type) => ({ name: reports[type], value: countReports(some, type) }))
    }
  },
  'api/app/statistics/scenicSpotSecurityApi/eventTypeListStatistics'({ data, user, now }) {
    const some = emergenciesSince(data, user, now)
    return kinds.map(({ id, name }) => ({
      scenicSpotSecurityTypeId: id,
      scenicSpotSecurityTypeName: name,
      ...countsOf(some.filter(isOf(id)))
    }))
  },
  'api/app/statistics/scenicSpotSecurityApi/eventTypeStatistics': ({ data, user, now }) =>
    countsOf(emergenciesSince(data, user, now).filter(isOf(data.scenicSpotSecurityTypeId))),
  'api/app/statistics/scenicSpotSecurityApi/securityType': () => kinds.map(({ id, name }) => ({ id, name })),
  'api/app/statistics/scenicSpotSecurityApi/eventType': () => reportTypes.map((id) => ({ id, name: reports[id] })),
  'api/app/statistics/scenicSpotSecurityApi/securityTypeList': ({ data, user, now }) =>
    pageOf(titles(emergenciesSince(data, user, now).filter(isOf(data.scenicSpotSecurityTypeId))), data),
  'api/app/statistics/scenicSpotSecurityApi/eventTypeList'({ data, user, now }) {
    const some = emergenciesSince(data, user, now).filter(isOf(data.scenicSpotSecurityTypeId))
    // Both filters run before the page is cut, so that pages hold matching emergencies only.
    return pageOf(titles(some.filter(({ eventType }) => eventType === data.eventType)), data)
  },
  'api/app/statistics/scenicSpotSecurityApi/getScenicSpotSecurityEvent'({ data, user }) {
    allow(mayUse(user, 'ANFANGTONGJI'))
    const emergency = emergencyOf(data.id)
    const { address, url = '', image = '', duration = 0 } = reportOf(emergency)
    // Just undefined becomes '-'. An answer within the first half minute rounds to 0 and is still
    // shown as a number, which a plain truth test would lose.
    const minutes = answerTime(emergency)
    return {
      title: emergency.title,
      eventType: emergency.eventType,
      address,
      url,
      image,
      time: String(duration),
      ...reactionsTo([emergency]),
      averageResponseTime: minutes === undefined ? '-' : `${Math.round(minutes)}分钟`
    }
  },
  'api/app/statistics/scenicSpotSecurityApi/responseList'({ data, user }) {
    allow(mayUse(user, 'ANFANGTONGJI'))
    const some = answers.filter(({ eventId, type }) => eventId === data.scenicSpotSecurityEventId && type === data.responseType)
    const rows = some.map(({ userId, date }) => {
      const { name: userName, avatar, postName } = personOf(userId)
      return { avatar, userName, postName, responseTime: momentText(date) }
    })
    return pageOf(rows, data)
  }
})
