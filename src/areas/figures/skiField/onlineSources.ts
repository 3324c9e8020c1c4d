/*
 * Shows where the visitors of a ski field came from over a range of days, one row for each
 * province. The chosen days and field make up the question, and tapping a row sends the same
 * question, narrowed to that province, to the page of visitors.
 */
import { usePage } from '@/core/page'
import { useDays } from '@/shared/figures/choices'
import { figures, section } from '@/shared/figures/figures'
import { provinces } from './cards'
import { useSkiField } from './skiDay'

/** The provinces that a ski field's visitors came from, and behind each the visitors. */
export default figures(() => {
  const { openPage } = usePage()
  const { days, choices } = useDays()
  const skiField = useSkiField()
  // Reads the choices anew at each call, so a later choice is never missed.
  const question = (area = '') => ({ ...days, skiFieldId: skiField.value, area })

  return {
    title: '线上游客来源',
    choices: [...choices, skiField],
    onShow: true,
    sections: [
      section('游客来源分析', 'api/app/statistics/skiField/getTouristSource', question, (answer) => [
        provinces(
          ('touristSourceList' in answer ? answer.touristSourceList : undefined)?.map(({ province, number, divide }) => ({
            cells: [province, number, divide],
            // The question is put together at the tap, not when the row is drawn.
            open: () => openPage('/pages/index/workList/BI/touristSource/touristDetail', { optionParam: question(province) })
          }))
        )
      ])
    ]
  }
})
