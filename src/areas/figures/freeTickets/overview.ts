import { shallowReactive } from 'vue'
import { getDate } from '@/core/dates'
import { usePage } from '@/core/page'
import { figures, section } from '@/shared/figures/figures'
import type { Area } from './api'

/** How many visitors came in for nothing, why, and when. */
export default figures(() => {
  const { push, choose } = usePage()
  const today = getDate()
  const chosen = shallowReactive<{ area: Area; days: { startDate: string; endDate: string } }>({
    area: { scenicSpotName: '全部' },
    days: { startDate: today, endDate: today }
  })

  const question = () => ({
    startTime: chosen.days.startDate,
    endTime: chosen.days.endDate,
    gateIds: chosen.area.gateId ?? '',
    scenicSpotId: chosen.area.scenicSpotId ?? ''
  })

  async function chooseArea() {
    chosen.area = (await choose('stats_freeTicket_selectArea', { selectArea: chosen.area })) ?? chosen.area
  }

  async function chooseDays() {
    chosen.days = (await choose('stats_freeTicket_selectDate', { select: chosen.days })) ?? chosen.days
  }

  return {
    title: '免票统计',
    onShow: true,
    get choices() {
      const { area, days } = chosen
      return [
        { text: area.gateName ?? area.scenicSpotName ?? '', press: chooseArea },
        { text: `${days.startDate.slice(5)}~${days.endDate.slice(5)}`, press: chooseDays }
      ]
    },
    sections: [
      section('免票类型', 'api/app/statistics/onDutyLogApi/freeTypeStatistics', question, ({ totalNumber, freeTypeList = [] }) => [
        {
          counter: { name: '合计免票', value: totalNumber, unit: '次' },
          bars: {
            bars: freeTypeList.map(({ id: freeTypeId, name, number }) => ({
              name,
              value: number,
              open: () => push('log_recordList', { params: { ...question(), freeTypeId } })
            })),
            unit: '次'
          }
        }
      ]),
      section('7日免票人员走势', 'api/app/statistics/onDutyLogApi/freeTypeWeekTrend', question, ({ legends = [], data }) => [
        { curves: { steps: legends.map((day) => `${day.slice(8)}号`), series: [{ data }], unit: '人' } }
      ]),
      section('时段免票人员人数', 'api/app/statistics/onDutyLogApi/freeTypeTimeSlot', question, ({ legends, data }) => [
        { curves: { look: 'columns', steps: legends, series: [{ data }], unit: '人' } }
      ])
    ]
  }
})
