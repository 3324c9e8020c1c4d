/*
 * Builds the figures page for one city or one age group. The page's query picks a single section:
 * pageType chooses between ages and cities, and source chooses between the two age operations. The
 * period starts from the query, and the section's parameters are read from it.
 */
import { usePageQuery } from '@/core/navigation'
import type { Answers, Received } from '@/core/operations'
import { usePeriod } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { cityTable } from './cards'

/** Where the visitors of a city or of an age group come from. */
export default figures(() => {
  const query = usePageQuery<'pages/index/workList/BI/touristPhoto/cityDetail'>()
  // A pageType other than 'age' leads to the city section, where a missing code is sent as an
  // empty cityCode.
  const { pageType, title = '', type = 'day', time, source, code: cityCode = '', ageGroup = '' } = query
  // The time is filed under its own type: type 'month' with time T gives { month: T }.
  const period = usePeriod(undefined, type, { [type]: time })
  // A function, so the parameters take the period as it stands when they are built.
  const asked = () => ({ time: period.time, type: period.type })

  const ages = (places: Received<Answers<'api/app/statistics/bi/touristApi/getProvinceByAge'>>) => [
    {
      table: {
        heads: ['城市名称', '人次', '性别'],
        rows: places.map(({ sname, count, sex }) => ({ cells: [sname, count, sex] }))
      }
    }
  ]

  return {
    title,
    dated: true,
    period,
    sections: [
      pageType === 'age'
        ? section(
            '游客年龄分析',
            source === 'second'
              ? 'api/app/statistics/bi/touristApi/secondInParkAnalysisInfo'
              : 'api/app/statistics/bi/touristApi/getProvinceByAge',
            () => ({ ...asked(), ageGroup }),
            ages
          )
        : section(
            '游客来源分析',
            'api/app/statistics/bi/touristApi/getTouristsProvinceNew',
            () => ({ ...asked(), cityCode }),
            (places, { type }) => [{ table: cityTable(type, places) }]
          )
    ]
  }
})
