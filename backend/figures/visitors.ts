/*
 * Answers the statistics of visitors to the three spots and of who those visitors are, made up
 * from crowds with a usual size. A handler checks its module, turns the period asked for into a
 * span and counts the spots together or one by one. Totals are then divided over cities,
 * districts, provinces, ages and sexes, while courses show a spot step by step through the span.
 * Second entries are a crowd of their own and take the same path as the totals.
 */
import type { AgeGroup, PlaceVisits, VisitPeriod } from '../../src/areas/figures/visitors/api'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { inDays } from '../moments.ts'
import {
  comparedTo,
  countIn,
  courseOf,
  divide,
  growthOf,
  rowsOf,
  spanOf,
  sumOf,
  trendOf,
  type Crowd,
  type Span
} from './crowds.ts'
import { ageGroups, citiesOf, districts, provinces } from './places.ts'

/**
 * The order is part of the contract: handlers unpack the results by position as ashvale, brenmoor
 * and corwith, or avl, bmr and cwh. Moving or adding a spot means changing those handlers too.
 */
const spots: Crowd[] = [
  { name: 'Ashvale', usual: 5200 },
  { name: 'Brenmoor', usual: 4300 },
  { name: 'Corwith', usual: 2600 }
]
/**
 * Not drawn from the spots, so its count bears no fixed relation to theirs.
 */
const second: Crowd = { name: 'second', usual: 900 }

const periodOf = ({ type, time }: VisitPeriod) => spanOf(type, time)
const countAll = ({ days }: Span) => sumOf(spots.map((spot) => countIn(spot, days)))
/**
 * Rounds to two decimals by way of hundredths: 1 of 3 becomes 3333 and then 33.33. An empty total
 * gives 0 where the division would give NaN.
 */
const perCent = (part: number, total: number) => (total ? Math.round((part / total) * 10_000) / 100 : 0)

/** Places with their part of the total, and how much that grew. */
export const visitsOf = (total: number, places: readonly string[], { type, before }: Span): PlaceVisits[] =>
  rowsOf(total, places).map(({ name, count }, place) => ({
    name,
    value: count,
    proportion: perCent(count, total),
    adCode: String(place + 1),
    yoy: growthOf([{ name: name + type, usual: count }], { days: [inDays(0)], before: before.slice(0, 1) })
  }))

function agesOf(total: number): AgeGroup[] {
  return rowsOf(total, ageGroups).map(({ name, count }) => {
    // Women come first, and the order of the labels has to match. The proportions below are parts
    // of this age group, not of the whole total.
    const [women = 0, men = 0] = divide(count, [`${name}女`, `${name}男`])
    return {
      type: name,
      count,
      ageManCount: men,
      ageWomanCount: women,
      manProportion: perCent(men, count),
      womanProportion: perCent(women, count)
    }
  })
}

function agePlaces(total: number, ageGroup: string) {
  // An age group that isn't known leaves this undefined, and the counts below fall back to 0.
  const group = agesOf(total).find(({ type }) => type === ageGroup)
  const placesOf = (count: number | undefined, sex: string) =>
    rowsOf(count ?? 0, provinces).map(({ name, count }) => ({ sname: name, count, sex }))
  // Each province comes twice, once in the block of men and once in that of women, told apart by
  // sex.
  return [...placesOf(group?.ageManCount, '男'), ...placesOf(group?.ageWomanCount, '女')]
}

/**
 * The cities of all provinces in one run. A city's adCode is its place in this list, counted from
 * 1, so a change in the order of citiesOf gives cities other codes.
 */
const cities = Object.values(citiesOf).flat()

export const visitorFigures = handlers({
  'api/app/statistics/bi/scenicReceptionApi/dayCheckInStatistics'({ user }) {
    allow(mayUse(user, 'JINGQUJIEDAI'))
    const today = spanOf('day', inDays(0))
    const [ashvale = 0, brenmoor = 0, corwith = 0] = spots.map((spot) => countIn(spot, today.days))
    return { totalCount: countAll(today), ...comparedTo(growthOf(spots, today)), ashvale, brenmoor, corwith }
  },
  'api/app/statistics/bi/scenicReceptionApi/getCheckEcharts'({ data, user }) {
    allow(mayUse(user, 'JINGQUJIEDAI'))
    const [avl, bmr, cwh] = spots.map((spot) => courseOf(spot, periodOf(data)))
    // The three courses cover the same span, so the steps of the first serve them all.
    return { timeList: avl!.steps, avlList: avl!.counts, bmrList: bmr!.counts, cwhList: cwh!.counts }
  },
  'api/app/statistics/bi/scenicReceptionApi/realDayTimeNode'({ data, user }) {
    allow(mayUse(user, 'JINGQUJIEDAI'))
    const { days } = periodOf(data)
    // Folds the whole period into the course of a single day: the usual size is multiplied by the
    // number of days and only the last day is passed on. Seven days at 5200 become one day at
    // 36400. Nothing is compared here, so before stays empty.
    const courses = spots.map((spot) =>
      courseOf({ ...spot, usual: spot.usual * days.length }, { type: 'day', days: days.slice(-1), before: [] })
    )
    return {
      countDate: courses[0]!.steps,
      data: courses.map(({ counts }, spot) => ({ name: `${spots[spot]!.name}景区`, data: counts }))
    }
  },
  'api/app/statistics/ticketingApi/getCheckEcharts'({ data, user }) {
    allow(mayUse(user, 'JINGQUJIEDAI'))
    const span = periodOf(data)
    const [avl, bmr, cwh] = spots.map((spot) => courseOf(spot, span))
    // The courses are turned from a list per spot into a row per step; dict tells which field of a
    // row belongs to which spot.
    return {
      total: countAll(span),
      trend: trendOf(growthOf(spots, span)),
      items: avl!.steps.map((dataTime, step) => ({
        dataTime,
        avl: avl!.counts[step]!,
        bmr: bmr!.counts[step]!,
        cwh: cwh!.counts[step]!
      })),
      dict: [
        { name: 'Ashvale', field: 'avl' },
        { name: 'Brenmoor', field: 'bmr' },
        { name: 'Corwith', field: 'cwh' }
      ]
    }
  },
  'api/app/statistics/bi/touristApi/getParkDayCheck'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    const span = periodOf(data)
    const totalNum = countAll(span)
    return { totalNum, ...comparedTo(growthOf(spots, span)), data: visitsOf(totalNum, cities, span) }
  },
  'api/app/statistics/bi/touristApi/getTickerTouristsAgelayerSexTime'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    const span = periodOf(data)
    const total = countAll(span)
    return { trend: { total, ...trendOf(growthOf(spots, span)) }, age: agesOf(total) }
  },
  'api/app/statistics/bi/touristApi/secondInParkAnalysis'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    const span = periodOf(data)
    const total = countIn(second, span.days)
    return { trend: { total, ...trendOf(growthOf([second], span)) }, age: agesOf(total) }
  },
  'api/app/statistics/bi/touristApi/getTouristsProvinceNew'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    const span = periodOf(data)
    // Repeats the division over cities that getParkDayCheck makes, since the code only means a
    // place in that list and the city's count has to be found again.
    const city = visitsOf(countAll(span), cities, span).find(({ adCode }) => adCode === data.cityCode)
    // The city's count becomes the total for its districts; a code that matches no city leaves 0
    // to divide.
    return visitsOf(city?.value ?? 0, districts, span)
  },
  'api/app/statistics/bi/touristApi/getProvinceByAge'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    return agePlaces(countAll(periodOf(data)), data.ageGroup)
  },
  'api/app/statistics/bi/touristApi/secondInParkAnalysisInfo'({ data, user }) {
    allow(mayUse(user, 'YOUKEHUAXIANG'))
    return agePlaces(countIn(second, periodOf(data).days), data.ageGroup)
  }
})
