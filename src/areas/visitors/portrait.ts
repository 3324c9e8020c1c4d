/*
 * Builds the figures on who the visitors are, in three sections: one by place of origin, two by
 * age. Each section pairs an operation with a function for its question and one that turns the
 * answer into figures and bars or a table. Bars and rows open the same detail page, which learns
 * from `pageType` whether an age group or a place was tapped.
 */
import { formatRatio } from '@/components/charts/numbers'
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { ageBars, placeTable } from './cards'

/** Where the visitors come from, and how old they are. */
export default figures(() => {
  const { openPage } = usePage()
  const days = usePeriod()

  /** Of all visitors, or of those who came in a second time. */
  function ages(title: string, operation: 'getTickerTouristsAgelayerSexTime' | 'secondInParkAnalysis', source?: 'second') {
    const period = usePeriod()
    // A function, so that the period is read when the question is put and not once during setup. A
    // tap on a bar calls it again, and so passes on the period chosen by then.
    const question = () => ({ time: period.time, type: period.type })

    return section(
      `api/app/statistics/bi/touristApi/${operation}`,
      question,
      ({ trend, age = [] }) => {
        // The whole for the shares is the sum of the bars, not `trend.total`: counts of 30 and 90
        // make 120, hence 25% and 75%. A missing count adds 0, and if the sum stays 0,
        // `formatRatio` gives 0%.
        const total = age.reduce((sum, { count = 0 }) => sum + count, 0)
        return [
          {
            figures: [
              {
                ...{ name: '游客', value: trend?.total, unit: '人' },
                change: changeSince(period.type, trend?.ratio, trend?.upOrDown === 'DOWN')
              }
            ]
          },
          ageBars(
            age.map(({ type: ageGroup = '', count, ageManCount: men, ageWomanCount: women, ...shares }) => ({
              ...{ name: ageGroup, value: count, share: formatRatio(count, total), men, women },
              split: [shares.manProportion, shares.womanProportion],
              // `source` is passed on only for second visits; otherwise the spread of `undefined`
              // adds no key at all.
              open: () =>
                openPage('/pages/index/workList/BI/touristPhoto/cityDetail', {
                  ...{ pageType: 'age', ageGroup, ...question(), title: ageGroup },
                  ...(source && { source })
                })
            }))
          )
        ]
      },
      { title, period }
    )
  }

  return {
    title: '游客画像分析',
    dated: true,
    sections: [
      section(
        'api/app/statistics/bi/touristApi/getParkDayCheck',
        () => ({ time: days.time, type: days.type, cityCode: '' }),
        ({ totalNum, percent, compared, data }) => [
          { figures: [{ name: '游客', value: totalNum, unit: '人', change: changeSince(days.type, percent, compared === 'down') }] },
          {
            table: placeTable(days.type, data, {
              first: 3,
              // The defaults keep both parameters text when a row lacks its code or name.
              open: ({ adCode: code = '', name: title = '' }) =>
                openPage('/pages/index/workList/BI/touristPhoto/cityDetail', {
                  ...{ pageType: 'city', code, time: days.time, type: days.type, title }
                })
            })
          }
        ],
        { title: '游客来源分析', period: days }
      ),
      ages('游客年龄分析', 'getTickerTouristsAgelayerSexTime'),
      ages('二次入园游客年龄分析', 'secondInParkAnalysis', 'second')
    ]
  }
})
