/*
 * Builds two views of the same shape, one for arriving and one for leaving, and lets `tab` say
 * whose choices are offered. Within a view, one question feeds the counts, the paged list and the
 * details page.
 */
import { ref } from 'vue'
import type { State } from '@/components/states'
import { usePage } from '@/core/page'
import { useDeptDay } from '@/shared/figures/choices'
import { figures, pagedList, persons, section } from '@/shared/figures/figures'
import type { PostSignType } from './api'

/** More people than needed, as many, or too few. */
const looks: State[] = ['underWay', 'done', 'amiss']

/** Whether the posts have the people they need, on arrival and on leaving. Each has a department and a day of its own. */
export default figures(() => {
  const { openPage } = usePage()
  const tab = ref(0)

  // The sign of needed minus signed in, plus one, picks the look: 10 needed and 8 present gives 1,
  // so index 2, `amiss`; 5 and 5 gives index 1; 5 and 7 gives index 0.
  function viewOf(name: string, type: PostSignType) {
    const { choices, question: ofDay } = useDeptDay()
    const question = () => ({ ...ofDay(), type })
    return {
      name,
      choices,
      sections: [
        section('', 'api/app/statistics/signLogPostApi/signLogPostHomePage', question, (counts) => [
          {
            figures: [
              { name: '岗位数量', value: counts.scenicPostNum, unit: '个' },
              persons('岗位人数', counts.peopleNum),
              persons('到岗人数', counts.arrivedNum),
              ...(type === 'LEAVEPOST' ? [persons('离岗人数', counts.leaveNum)] : [])
            ]
          }
        ])
      ],
      list: pagedList(
        name,
        'api/app/statistics/signLogPostApi/scenicPostList',
        question,
        ({ id, scenicPostName, postUserNum = 0, signInNum = 0, differenceNum = 0 }) => ({
          card: {
            title: scenicPostName,
            status: { text: `签到差额：${differenceNum}`, kind: looks[Math.sign(postUserNum - signInNum) + 1] },
            facts: [
              ['岗位人数', postUserNum, '人'],
              ['到岗签到', signInNum, '人']
            ],
            more: '查看'
          },
          open: () => openPage('/pages/index/workList/stats/arriveAndLeave/details', { ...question(), id })
        })
      )
    }
  }
  // The order must match the tab numbers, since `tab` indexes this array. Both views exist from
  // the start, so each keeps its choices while the other is shown.
  const views = [viewOf('到岗统计', 'ARRIVEPOST'), viewOf('离岗统计', 'LEAVEPOST')]

  return {
    title: '到/离岗统计',
    tab,
    // Must stay a getter: a plain property would keep the first view's choices after a change of
    // tab.
    get choices() {
      return views[tab.value]!.choices
    },
    views
  }
})
