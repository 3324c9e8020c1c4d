/*
 * Shows the figures on inspections: plans and tasks in numbers, both broken down by type of
 * facility, then the trend, the frequency and a ranking of people. One set of filters drives all
 * of it, as each section and the list ask with the same function. The answers are mostly just
 * renamed into figures, rings, tables and curves, so a new count usually needs its field in api.ts
 * and a line here.
 */
import { formatCount } from '@/core/numbers'
import { getList } from '@/core/requests'
import { useFilters } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'

/** What is planned to be checked, what has been, and by whom. */
export default figures(() => {
  // Fetches the options to filter by from the back end, so the kinds of filters are not written
  // down here.
  const filters = useFilters(() => getList('api/app/statistics/inspection/searchParam'))
  // While the filters have no value, the question is an empty object, so the requests go out
  // unfiltered. As a function it reads the filters anew at each call.
  const chosen = () => filters.value ?? {}

  // In the tables the cells match the heads by place alone, so a column must be added or moved in
  // both; in the task table the finished ones come last, after the aborted. A missing childrenList
  // gives a table without rows. The ring of tasks reads finishnum, but its rows read finishNum, as
  // the answer spells them. Ranks are the index plus 1, so the first person, at index 0, has rank
  // 1. Trimming the detail removes the space left over when the post or the unit is missing.
  return {
    title: '巡检统计',
    filters,
    sections: [
      section('巡检计划', 'api/app/statistics/inspection/planStatistics', chosen, (plans) => [
        {
          figures: [
            { name: '合计', value: plans.planNum, unit: '条' },
            { name: '停用', value: plans.terminationNum, unit: '条' },
            { name: '有效', value: plans.effectiveNum, unit: '条' }
          ]
        }
      ]),
      section('巡检任务', 'api/app/statistics/inspection/taskStatistics', chosen, (tasks) => [
        {
          note: `合计${formatCount(tasks.taskNum ?? 0)}条`,
          figures: [
            { name: '待执行', value: tasks.normalNum, unit: '条' },
            { name: '巡检中', value: tasks.patrolingNum, unit: '条' },
            { name: '已完成', value: tasks.finishNum, unit: '条' },
            { name: '已终止', value: tasks.abortNum, unit: '条' }
          ]
        }
      ]),
      section('有效巡检计划', 'api/app/statistics/inspection/planFacilitiesTypeStatistics', chosen, (plans) => [
        {
          ring: {
            parts: [
              { name: '年度计划', value: plans.yearNum },
              { name: '季度计划', value: plans.quarterNum },
              { name: '月度计划', value: plans.monthNum },
              { name: '每周计划', value: plans.weekNum },
              { name: '每日计划', value: plans.dayNum },
              { name: '临时计划', value: plans.temporaryNum }
            ],
            total: plans.totalNum,
            caption: '总计(条)',
            filledOnly: true
          },
          table: {
            heads: ['设施', '合计', '年度', '季度', '月度', '每周', '每日', '临时'],
            rows: (plans.childrenList ?? []).map((type) => ({
              cells: [
                type.title,
                type.totalNum,
                type.yearNum,
                type.quarterNum,
                type.monthNum,
                type.weekNum,
                type.dayNum,
                type.temporaryNum
              ]
            }))
          }
        }
      ]),
      section('巡检任务执行情况', 'api/app/statistics/inspection/taskFacilitiesTypeStatistics', chosen, (tasks) => [
        {
          ring: {
            parts: [
              { name: '待完成', value: tasks.patrolingNum },
              { name: '未开始', value: tasks.newNum },
              { name: '已完成', value: tasks.finishnum },
              { name: '已终止', value: tasks.abortNum }
            ],
            total: tasks.taskTotalNum,
            caption: '合计(条)',
            unit: '次'
          },
          table: {
            heads: ['设施', '合计', '待执行', '执行中', '已终止', '已完成'],
            rows: (tasks.childrenList ?? []).map((type) => ({
              cells: [type.title, type.totalNum, type.newNum, type.patrolingNum, type.abortNum, type.finishNum]
            }))
          }
        }
      ]),
      section(
        '巡检趋势',
        'api/app/statistics/inspection/inspectionAnalysis',
        chosen,
        ({ xAxisData: steps, seriesData: series }) => [{ curves: { steps, series } }]
      ),
      section('频率分析', 'api/app/statistics/inspection/frequencyAnalysis', chosen, ({ seriesData: parts }) => [
        { ring: { parts, unit: '次/月' } }
      ])
    ],
    lists: [
      pagedList(
        '巡检排行',
        'api/app/statistics/inspection/inspectionRanking',
        chosen,
        ({ avatar, name, postName = '', unitName = '', inspectionNum = 0 }, index) => ({
          rank: index + 1,
          avatar,
          name,
          detail: `${postName} ${unitName}`.trim(),
          end: `${formatCount(inspectionNum)}次`,
          ending: '设备巡检次数'
        }),
        '年度排行'
      )
    ]
  }
})
