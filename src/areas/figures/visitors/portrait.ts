/*
 * Shows where visitors come from and two breakdowns by age, one for all visitors and one for those
 * who entered a second time. Each section asks its own operation and turns the answer into a
 * headline with a table or bars. A city's row or an age group's bar leads on to the cityDetail
 * page, which gets the period along with the code or group.
 */
import { formatRatio, sumOf } from '@/core/numbers'
import { usePage } from '@/core/page'
import { changeSince } from '@/shared/figures/changes'
import { usePeriod } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { ageBars, cityTable } from './cards'

/** Where the visitors come from, and how old they are. */
export default figures(() => {
  const { openPage } = usePage()
  const days = usePeriod()

  /** Of all visitors, or of those who came in a second time. */
  function ages(title: string, operation: 'getTickerTouristsAgelayerSexTime' | 'secondInParkAnalysis', source?: 'second') {
    // Made anew in each call, so the two age sections don't share a period with each other or with
    // the origins.
    const period = usePeriod()
    return section(
      title,
      `api/app/statistics/bi/touristApi/${operation}`,
      () => ({ time: period.time, type: period.type }),
      ({ trend, age = [] }, asked) => {
        // Shares are taken of the listed groups together, not of trend.total: with counts 30 and
        // 10 the first is 30 of 40.
        const total = sumOf(age.map(({ count }) => count))
        // The direction comes in capitals here but as 'down' from getParkDayCheck, and both
        // comparisons are exact. Without a trend it doesn't count as a fall.
        const change = changeSince(asked.type, trend?.ratio, trend?.upOrDown === 'DOWN')
        return [
          {
            headline: { value: trend?.total, unit: '人', change },
            bars: ageBars(
              age.map(({ type: ageGroup = '', count, ageManCount: men, ageWomanCount: women, ...shares }) => ({
                name: ageGroup,
                value: count,
                share: formatRatio(count, total, 2),
                men,
                women,
                split: [shares.manProportion, shares.womanProportion],
                // Passes on the time and type that these figures were asked with. For all visitors
                // source is undefined, and spreading that adds no key, so cityDetail asks
                // getProvinceByAge.
                open: () =>
                  openPage('/pages/index/workList/BI/touristPhoto/cityDetail', {
                    pageType: 'age',
                    ageGroup,
                    ...asked,
                    title: ageGroup,
                    ...(source && { source })
                  })
              }))
            )
          }
        ]
      },
      { period }
    )
  }

  return {
    title: '游客画像分析',
    dated: true,
    sections: [
      section(
        '游客来源分析',
        'api/app/statistics/bi/touristApi/getParkDayCheck',
        () => ({ time: days.time, type: days.type, cityCode: '' }),
        ({ totalNum, percent, compared, data }, { time, type }) => [
          {
            headline: { value: totalNum, unit: '人', change: changeSince(type, percent, compared === 'down') },
            table: {
              ...cityTable(type, data, ({ adCode: code = '', name: title = '' }) =>
                openPage('/pages/index/workList/BI/touristPhoto/cityDetail', { pageType: 'city', code, time, type, title })
              ),
              first: 3
            }
          }
        ],
        { period: days }
      ),
      ages('游客年龄分析', 'getTickerTouristsAgelayerSexTime'),
      ages('二次入园游客年龄分析', 'secondInParkAnalysis', 'second')
    ]
  }
})
