/*
 * Shows the free admissions of an area over a range of days: by type, as a trend by day and by
 * time slot. The area and the days are kept here and changed by two pages that give a choice back.
 * The three sections and the link to the records share one question made from them.
 */
import { reactive, shallowRef } from 'vue'
import { usePage } from '@/core/page'
import { useChosenDay } from '@/core/today'
import { figures, section } from '@/shared/figures/figures'
import type { Area } from './api'

/** How many visitors came in for nothing, why, and when. */
export default figures(() => {
  const { openPage, choose } = usePage()
  // Shallow, since the area is replaced as a whole. This first one has no ids, so the question
  // sends empty strings for spot and gate.
  const area = shallowRef<Area>({ scenicSpotName: '全部' })
  const days = reactive({ startDate: useChosenDay(), endDate: useChosenDay() })

  const question = () => ({
    startTime: days.startDate,
    endTime: days.endDate,
    gateIds: area.value.gateId ?? '',
    scenicSpotId: area.value.scenicSpotId ?? ''
  })

  async function chooseArea() {
    // When no area comes back, the present one stays.
    area.value =
      (await choose('/pages/index/workList/stats/freeTicket/selectArea/selectArea', { selectArea: area.value })) ?? area.value
  }

  async function chooseDays() {
    // Object.assign skips undefined, so the days stay if none come back. It changes the reactive
    // object in place, which the question and the choices go on reading.
    Object.assign(days, await choose('/pages/index/workList/stats/freeTicket/selectDate', { select: days }))
  }

  return {
    title: '免票统计',
    onShow: true,
    // A gate's name goes before its spot's. The days lose their year: 2024-05-01 to 2024-05-07
    // reads 05-01~05-07.
    get choices() {
      return [
        { text: area.value.gateName ?? area.value.scenicSpotName ?? '', press: chooseArea },
        { text: `${days.startDate.slice(5)}~${days.endDate.slice(5)}`, press: chooseDays }
      ]
    },
    sections: [
      section(
        '免票类型',
        'api/app/statistics/onDutyLogApi/freeTypeStatistics',
        question,
        ({ totalNumber, freeTypeList = [] }) => [
          {
            counter: { name: '合计免票', value: totalNumber, unit: '次' },
            bars: {
              bars: freeTypeList.map(({ id: freeTypeId, name, number }) => ({
                name,
                value: number,
                open: () =>
                  openPage('/pages/index/workList/log/recordList/recordList', { params: { ...question(), freeTypeId } })
              })),
              unit: '次'
            }
          }
        ]
      ),
      section('7日免票人员走势', 'api/app/statistics/onDutyLogApi/freeTypeWeekTrend', question, ({ legends = [], data }) => [
        { curves: { steps: legends.map((day) => `${day.slice(8)}号`), series: [{ data }], unit: '人' } }
      ]),
      section('时段免票人员人数', 'api/app/statistics/onDutyLogApi/freeTypeTimeSlot', question, ({ legends, data }) => [
        { curves: { look: 'columns', steps: legends, series: [{ data }], unit: '人' } }
      ])
    ]
  }
})
