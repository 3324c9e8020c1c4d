/*
 * Supplies a screen of project and task figures that are all written into the code, so its
 * sections request nothing. The day choice comes from `useDay`, and the sections don't read it.
 */
import { getDate } from '@/core/dates'
import { useDay } from '@/shared/figures/choices'
import { figures } from '@/shared/figures/figures'

/** What figures of projects could look like. */
export default figures(() => ({
  title: '数据统计',
  choices: [useDay()],
  sections: [
    {
      title: '项目',
      // A getter works out the date again on each read, not once when the object is built.
      get note() {
        return `数据统计于${getDate()}`
      },
      figures: [
        { name: '项目总数', value: 60 },
        { name: '项目完成率', value: '73.77%' }
      ],
      facts: [
        ['总数', 61, '个'],
        ['进行中', 61, '个'],
        ['已完成', 6122, '个'],
        ['未完成', 61, '个']
      ]
    },
    {
      title: '任务',
      figures: [
        { name: '完成率', value: '81.97%' },
        { name: '任务总数', value: 61 }
      ]
    },
    {
      title: '陈晓芸',
      note: '参与任务',
      figures: [
        { name: '完成率', value: '36.84%' },
        { name: '任务总数', value: 76 }
      ],
      facts: [
        ['已完成', 61, '个'],
        ['进行中', 61, '个'],
        ['未完成', 6122, '个'],
        ['搁置中', 61, '个']
      ]
    }
  ]
}))
