/*
 * Draws four views of the important visitors: volume, trends, profile and vehicles. Volume and
 * vehicles ask about the one day chosen for the page, through a shared function; most sections of
 * the other two bring periods of their own. Each view is a list of sections that turn one answer
 * into cards. All the lists are built when the page is set up, and the tab says which view is
 * meant.
 */
import { ref } from 'vue'
import { getDate } from '@/core/dates'
import { formatRatio } from '@/core/numbers'
import type { PeriodType } from '@/core/periods'
import { changeOf, changeSince } from '@/shared/figures/changes'
import { useDay, usePeriod, type Period } from '@/shared/figures/choices'
import { figures, persons, section, type FigureCard, type Section } from '@/shared/figures/figures'
import { useSharing } from '@/shared/figures/sharing'
import { ageBars } from './cards'

/**
 * Makes the question about the page's day. Called without a type it asks for the day; with 'month'
 * it changes the type and keeps the chosen day as the time.
 */
type OfDay = (type?: PeriodType) => { type: PeriodType; time: string }

/**
 * Hours 8 and 13 become '8:00' and '13:00', without a leading zero; a missing list gives no steps.
 */
const hoursOf = (hours: readonly number[] = []) => hours.map((hour) => `${hour}:00`)
/**
 * Sends the first day of the period, which is how these operations tell one period from another.
 * Call it inside the question, so that it reads the period as it stands then.
 */
const ofPeriod = ({ type, startTime }: Period) => ({ type, time: startTime })

const volume = (ofDay: OfDay): Section[] => {
  // Serves the ring of the day and that of the month; the type goes into the question and also
  // into the wording of the changes.
  const shares = (type: 'day' | 'month', title: string) =>
    section(
      title,
      'api/app/statistics/bi/vipApi/getVipIntoPercentage',
      () => ofDay(type),
      ({ VipIntoPercentage: counts = {} }) => {
        // The mark is heeded for the day alone. Number() makes '1' and 1 count alike, and an
        // absent mark becomes NaN, which equals nothing.
        const missing = type === 'day' && Number(counts.error) === 1
        // Sets both counts to 0 together, so the ring doesn't show one half without the other.
        // Shares and changes are still taken from the answer.
        const [vips, others] = missing ? [0, 0] : [counts.vipCount, counts.touristsCount]
        return [
          {
            ring: {
              parts: [
                { name: '要客', value: vips, share: counts.vipPercentage, change: changeSince(type, counts.yoyVipCount) },
                {
                  name: '游客',
                  value: others,
                  share: counts.touristsPercentage,
                  change: changeSince(type, counts.yoyTouristsCountRatio)
                }
              ],
              caption: '入园(人)',
              unit: '人'
            }
          }
        ]
      }
    )

  return [
    section(
      '今日要客入园',
      'api/app/statistics/bi/vipApi/getVipInto',
      () => ofDay(),
      ({ IntoToday, sale, refundTicket, reservation }) => {
        // Filled step by step, because parts of the answer may be absent. Each absent part leaves
        // out its card, and with none of them the list stays empty.
        const cards: FigureCard[] = []
        if (IntoToday) {
          // With the mark set, total and change become 0, and first and second are undefined,
          // which the defaults of entries then turn into zeros.
          const { total, yoy, first, second } = Number(IntoToday.error) === 1 ? { total: 0, yoy: 0 } : IntoToday
          // The share goes into the label: { total: 80, percent: 40 } gives '首次入园 40%' with 80
          // persons, and undefined gives 0% with 0.
          const entries = (name: string, { total = 0, percent = 0 } = {}) => persons(`${name} ${percent}%`, total)
          cards.push({
            headline: { value: total, unit: '人', change: changeSince('day', yoy) },
            figures: [entries('首次入园', first), entries('二次入园', second)]
          })
        }
        // The table hangs on the sales: without them, refunds and bookings aren't shown either.
        if (sale) {
          // Every row needs four cells, in the order of the heads below. Refunds may be missing
          // while there are sales, and their cells are then undefined.
          const rows = [
            { cells: ['今日售票', sale.total, sale.saleTomorrow, changeOf(sale.yoySale)] },
            { cells: ['今日退票', refundTicket?.total, refundTicket?.refundTomorrow, changeOf(refundTicket?.yoyRefund)] }
          ]
          if (reservation) {
            // There is no number to compare tomorrow's bookings with, so an empty cell keeps the
            // change in the fourth column.
            rows.push({ cells: ['明日预约', reservation.reservationTomorrow, '', changeOf(reservation.yoyReservation)] })
          }
          cards.push({ table: { heads: ['要客', '人数', '较昨日', '同比'], rows } })
        }
        return cards
      }
    ),
    shares('day', '入园要客占比分析（天）'),
    shares('month', '入园要客占比分析（月）'),
    section(
      '要客/OTA销售占比',
      'api/app/statistics/bi/vipApi/getVipOTAPercentage',
      () => ofDay(),
      ({ ticketCountByClient: clients = [] }) => [
        {
          ring: {
            parts: clients.map(({ clientName: name, total: value, percent: share, yoy }) => ({
              name,
              value,
              share,
              change: changeSince('day', yoy)
            })),
            caption: '售票(人)',
            unit: '人'
          }
        }
      ]
    )
  ]
}

function trends(): Section[] {
  // One period for each section that has a choice, so changing one leaves the others alone. The
  // sales channels can be seen by month or year, but not by day.
  const [sales, visits, clients] = [usePeriod(), usePeriod(), usePeriod(['month', 'year'])]

  // The five days of bookings have no period and count from the current date, not from the day
  // chosen elsewhere on the page. In the channel trend, clients and lists are matched by position,
  // data[1] belonging to clientName[1]; without any list the steps are emptied too, so no bare
  // axis of dates is left.
  return [
    section(
      '要客售票/检票时段分析',
      'api/app/statistics/bi/vipApi/getVipSaleAndCheckAnalysis',
      () => ofPeriod(sales),
      ({ date, ticketList, checkList }) => [
        {
          curves: {
            steps: hoursOf(date),
            series: [
              { name: '售票', data: ticketList },
              { name: '检票', data: checkList }
            ],
            unit: '人'
          }
        }
      ],
      { period: sales }
    ),
    section(
      '未来五天预约要客',
      'api/app/statistics/bi/vipApi/getVipReservation5Day',
      () => ({ type: 'day', time: getDate() }),
      ({ dateList, count }) => [{ curves: { steps: dateList, series: [{ data: count }], unit: '人' } }]
    ),
    section(
      '要客接待人数趋势',
      'api/app/statistics/bi/vipApi/getVipReceptionTrend',
      () => ofPeriod(visits),
      ({ date, count }) => [{ curves: { steps: date, series: [{ data: count }], peaks: true, unit: '人' } }],
      { period: visits }
    ),
    section(
      '要客购票渠道趋势',
      'api/app/statistics/bi/vipApi/getVipSaleChannelTrend',
      () => ofPeriod(clients),
      ({ time, clientName = [], data = [] }) => [
        {
          curves: {
            steps: data.length ? time : [],
            series: data.map((counts, client) => ({ name: clientName[client], data: counts })),
            unit: '人'
          }
        }
      ],
      { period: clients }
    )
  ]
}

function profile(): Section[] {
  // Places and ages are asked for separately, each by its own period.
  const [places, ages] = [usePeriod(), usePeriod()]
  // A place's change is rounded to whole per cent, 12.6 becoming 13; the && lets undefined
  // through, where rounding would give NaN. Its share keeps its decimals. For the ages, men and
  // women are head counts while split holds their parts in per cent; ageBars puts both into the
  // line of detail, so manPro has to come before womanPro.
  return [
    section(
      '要客来源分析',
      'api/app/statistics/bi/vipApi/getVipSourceAnalysis',
      () => ofPeriod(places),
      ({ count, yoy, data = [] }, { type }) => [
        {
          headline: { value: count, unit: '人', change: changeSince(type, yoy) },
          table: {
            heads: ['来源省', '人次', changeSince(type, '').since!, '占比'],
            rows: data.map((place) => ({
              cells: [
                place.name,
                place.value,
                changeOf(place.yoy && Math.round(place.yoy)),
                formatRatio(place.proportion, 100, 2)
              ]
            })),
            first: 9,
            beginsAnew: true
          }
        }
      ],
      { period: places }
    ),
    section(
      '要客年龄分析',
      'api/app/statistics/bi/vipApi/getVipAgeAnalysis',
      () => ofPeriod(ages),
      ({ count, yoy, data = [] }, { type }) => [
        {
          headline: { value: count, unit: '人', change: changeSince(type, yoy) },
          bars: ageBars(
            data.map(({ ageLayer, total: value, proportion = 0, man: men, woman: women, manPro, womanPro }) => ({
              name: ageLayer,
              value,
              share: `${proportion}%`,
              men,
              women,
              split: [manPro, womanPro]
            }))
          )
        }
      ],
      { period: ages }
    )
  ]
}

/**
 * Both sections follow the chosen day and treat a missing total as 0. The ring then gets no parts
 * at all, even if the answer lists vehicles, so the parts can't contradict an empty total. The
 * mileage comes by the hour, its types being the hours that hoursOf turns into labels.
 */
const vehicles = (ofDay: OfDay): Section[] => [
  section(
    '今日投放要客车辆数量',
    'api/app/statistics/bi/vipApi/getVipPutVehicle',
    () => ofDay(),
    ({ total = 0, yoy, data }) => [
      {
        headline: { value: total, unit: '辆', change: changeSince('day', yoy) },
        ring: { parts: total ? data?.map(({ title, count }) => ({ name: title, value: count })) : [], total, unit: '辆' }
      }
    ]
  ),
  section(
    '今日要客车辆行驶里程',
    'api/app/statistics/bi/vipApi/getVipVehicleMileage',
    () => ofDay(),
    ({ total = 0, yoy, types, count }) => [
      {
        headline: { value: total, unit: 'KM', change: changeSince('day', yoy) },
        curves: { steps: hoursOf(types), series: [{ data: count }], unit: 'KM' }
      }
    ]
  )
]

/** The important visitors: how many, when, who, and the vehicles that drive them. */
export default figures(() => {
  const title = '要客分析'
  const path = 'pages/index/workList/BI/importantVisitorAnalyse/importantVisitorAnalyse'
  // The day is declared below, since it starts from sharedDay; the function given here reads it
  // later. If useSharing called it at once, reading day would throw.
  const { sharedDay, action } = useSharing(title, path, () => day.value)
  const day = useDay(sharedDay)
  // The position of the view in the list below, beginning with the first.
  const tab = ref(0)
  // Reads the day at each call, so the sections made during setup still ask about the day chosen
  // last.
  const ofDay: OfDay = (type = 'day') => ({ type, time: day.value })

  return {
    title,
    action,
    dated: true,
    tab,
    views: [
      { name: '体量分析', sections: volume(ofDay) },
      { name: '趋势分析', sections: trends() },
      { name: '要客画像', sections: profile() },
      { name: '要客车辆', sections: vehicles(ofDay) }
    ],
    /** The others have periods of their own. */
    get choices() {
      // Positions 0 and 3 are the views built with ofDay. Moving or adding views means changing
      // these numbers, or the choice of day would show where it has no effect. As a getter it is
      // worked out anew whenever it is read, and so follows the tab.
      return tab.value === 0 || tab.value === 3 ? [day] : []
    }
  }
})
