import { ref } from 'vue'
import type { State } from '@/components/states'
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, pagedList, section } from '@/shared/figures/figures'
import type { PostSignType } from './api'

/** More people than needed, as many, or too few. */
const looks: State[] = ['underWay', 'done', 'amiss']

/** Whether the posts have the people they need, on arrival and on leaving. Each has a department and a day of its own. */
export default figures(() => {
  const { openPage } = usePage()
  const tab = ref(0)
  const views = (['ARRIVEPOST', 'LEAVEPOST'] as const).map((type: PostSignType) => {
    const { choices, question } = useDeptDay()
    return { type, choices, question: () => ({ ...question(), type }) }
  })
  const view = () => views[tab.value]!

  return {
    title: '到/离岗统计',
    tab,
    get choices() {
      return view().choices
    },
    sections: [
      section('api/app/statistics/signLogPostApi/signLogPostHomePage', () => view().question(), (counts) => [
        {
          figures: [
            { name: '岗位数量', value: counts.scenicPostNum, unit: '个' },
            { name: '岗位人数', value: counts.peopleNum, unit: '人' },
            { name: '到岗人数', value: counts.arrivedNum, unit: '人' },
            ...(tab.value ? [{ name: '离岗人数', value: counts.leaveNum, unit: '人' }] : [])
          ]
        }
      ])
    ],
    lists: views.map(({ type, question }) =>
      pagedList(
        type === 'ARRIVEPOST' ? '到岗统计' : '离岗统计',
        'api/app/statistics/signLogPostApi/scenicPostList',
        question,
        ({ id, scenicPostName, postUserNum = 0, signInNum = 0, differenceNum = 0 }) => ({
          id,
          card: {
            title: scenicPostName,
            status: { text: `签到差额：${differenceNum}`, kind: looks[Math.sign(postUserNum - signInNum) + 1] },
            facts: [
              ['岗位人数', postUserNum, '人'],
              ['到岗签到', signInNum, '人']
            ],
            more: '查看详情'
          },
          open: () => openPage('/pages/index/workList/stats/arriveAndLeave/details', { ...question(), id })
        })
      )
    )
  }
})
