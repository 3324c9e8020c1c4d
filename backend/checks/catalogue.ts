/*
 * Holds the catalogue of what can be found wrong in a check and what it costs, and offers it as a
 * tree, as a search result and by item id. Building reviewTree also fills reviewItems, so the list
 * has to be declared first, and reviewItemOf depends on that side effect.
 */
import type { ReviewItemScore } from '../../src/areas/checks/departmentReports/api'
import type { TreeNode } from '../../src/components/TreeRows.vue'
import { Refusal } from '../handlers.ts'

/** Field, matter and what is taken off for it: a fixed number, one of several, or whatever is typed. */
const catalogue: Record<string, Record<string, Record<string, number | number[] | undefined>>> = {
  环境卫生: {
    公共区域: { 地面有垃圾或积水: [0, 1, 2, 5], 垃圾桶满溢未清: 2, 绿化带有杂物: 1 },
    卫生间: { 有异味: [0, 1, 3], 洗手液或厕纸缺失: 1, 设施损坏未报修: undefined }
  },
  服务质量: {
    员工形象: { 未按规定着装: 1, 未佩戴工牌: 1 },
    服务过程: { 服务用语不规范: [0, 1, 2], 与游客发生争执: 5, 游客等待过久: undefined }
  },
  安全管理: {
    消防: { 消防通道堵塞: 5, 灭火器过期: [0, 2, 4] },
    设施设备: { 护栏松动: 3, 警示标牌缺失: undefined }
  }
}

const reviewItems: ReviewItemScore[] = []

export const reviewTree: TreeNode[] = Object.entries(catalogue).map(([field, matters], index) => ({
  id: `${index + 1}`,
  name: field,
  children: Object.entries(matters).map(([itemName, items], matter) => ({
    id: `${index + 1}-${matter + 1}`,
    name: itemName,
    children: Object.entries(items).map(([reviewItemName, score], item) => {
      // Made from positions, counted from 1: 2-1-2 is 服务质量, 员工形象, 未佩戴工牌. Inserting or reordering
      // entries shifts these ids, and the findings seeded in departmentReports.ts refer to them.
      const id = `${index + 1}-${matter + 1}-${item + 1}`
      const described = { reviewItemId: id, itemName, reviewItemName }
      // Testing the type first keeps a fixed 0 apart from undefined. For the other two kinds the
      // score starts empty, because somebody still has to choose or type it.
      if (typeof score === 'number') reviewItems.push({ ...described, scoreType: 'FIXED', score })
      else if (score) reviewItems.push({ ...described, scoreType: 'SEGMENT', score: '', scores: score })
      else reviewItems.push({ ...described, scoreType: 'UNFIXED', score: '' })
      return { id, name: reviewItemName }
    })
  }))
}))

/** The matters with what is looked at in each, as far as the text occurs there. */
export const mattersWith = (search: string) =>
  reviewTree
    .flatMap(({ children = [] }) => children)
    .map(({ id, name = '', children = [] }) => ({
      id,
      name,
      children: children.flatMap((item) => (item.name?.includes(search) ? [{ id: item.id, name: item.name }] : []))
    }))
    .filter(({ children }) => children.length)

/**
 * Returns the shared entry itself, so a caller that wants another score on it should copy it
 * first, as shown does.
 */
export function reviewItemOf(id: string): ReviewItemScore {
  const item = reviewItems.find(({ reviewItemId }) => reviewItemId === id)
  if (!item) throw new Refusal('检查项目不存在')
  return item
}
