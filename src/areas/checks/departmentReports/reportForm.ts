import type { Received } from '@/core/operations'
import { arrImage } from '@/core/text'
import type { DeptRef, UserRef } from '@/shared/people/people'
import type { CheckReport, ReportItem, ReportToSave, ReviewItemScore } from './api'

type ScoreRow = Received<ReviewItemScore> & { id: string }

/** What was found at one department. */
export interface ItemForm {
  /** Tells items apart, wherever they stand and whoever adds them. */
  key: string
  rows: ScoreRow[]
  department?: DeptRef
  remark: string
  images: string[]
}

/** As it arrives; a new one has hardly anything yet. */
export type KnownReport = Partial<Received<CheckReport>>

export interface ReportForm {
  leaders: UserRef[]
  inspectors: UserRef[]
  recorders: UserRef[]
  area?: { id: string; name?: string }
  items: ItemForm[]
}

export const blankItem = (key: string = crypto.randomUUID()): ItemForm => ({
  key,
  rows: [],
  department: undefined,
  remark: '',
  images: []
})

const rowOf = (row: Received<ReviewItemScore>): ScoreRow => ({ ...row, id: row.reviewItemId })

const itemOf = ({ logItemScore = [], deptId, deptName, remark = '', image }: Received<ReportItem>): ItemForm => ({
  key: crypto.randomUUID(),
  rows: logItemScore.map(rowOf),
  department: deptId ? { id: deptId, deptName } : undefined,
  remark,
  images: arrImage(image)
})

/** A typed score goes as a number; what is none is for the back end to refuse. */
const scoreOf = (score: number | string = '') => (score === '' || Number.isNaN(Number(score)) ? score : Number(score))

const itemToSave = ({ rows, department, remark, images }: ItemForm, index: number) => ({
  title: `检查项目${index + 1}`,
  logItemScore: rows.map(({ reviewItemId, score }) => ({ reviewItemId, score: scoreOf(score) })),
  deptId: department?.id ?? '',
  remark,
  image: images.join()
})

const isSameItem = (one: ItemForm, other: ItemForm) =>
  JSON.stringify(itemToSave(one, 0)) === JSON.stringify(itemToSave(other, 0))

const saidIn = ({ rows, remark, images }: ItemForm) => [...rows.map(({ id }) => id), remark, ...images].filter(Boolean)

/** How much two items have in common. The department alone says nothing where both go on from there. */
function likeness(one: ItemForm, other: ItemForm): number {
  if (isSameItem(one, other)) return Number.MAX_VALUE
  const [said, others] = [saidIn(one), saidIn(other)]
  const shared = said.filter((part) => others.includes(part)).length
  const isAtSame = one.department?.id === other.department?.id
  return shared || !said.length || !others.length ? shared + Number(isAtSame) : 0
}

/**
 * Stored items have no id. Each is the known one that is most like it, wherever it stands by now. What the user has written
 * may be stored, though its answer got lost: then it isn't somebody else's.
 */
function recognise(stored: readonly ItemForm[], own: readonly ItemForm[], before: readonly ItemForm[]) {
  const pairs = stored
    .flatMap((item) => [...own, ...before].map((known) => ({ item, known, likeness: likeness(item, known) })))
    .filter((pair) => pair.likeness)
    .sort((one, other) => other.likeness - one.likeness)
  const keys = new Map<ItemForm, string>()
  for (const { item, known } of pairs) {
    if (!keys.has(item) && ![...keys.values()].includes(known.key)) keys.set(item, known.key)
  }
  return stored.map((item) => {
    const key = keys.get(item) ?? item.key
    const written = own.find((known) => known.key === key)
    return written && isSameItem(written, item) ? written : { ...item, key }
  })
}

/**
 * The fields of a report. Its items have no ids: `recognise` matches them with those that the user has read or edited before.
 */
export const formOf = (report: KnownReport, own?: ReportForm, before?: ReportForm): ReportForm => ({
  leaders: report.leaders ?? [],
  inspectors: report.inspectors ?? [],
  recorders: report.recorders ?? [],
  area: report.scenicSpotId ? { id: report.scenicSpotId, name: report.scenicSpotName } : undefined,
  items: report.items?.length
    ? recognise(report.items.map(itemOf), own?.items ?? [], before?.items ?? [])
    : [blankItem('first')]
})

/** What a report says once this was saved. */
export const contentOf = ({ area, items, ...people }: ReportForm): KnownReport => ({
  ...people,
  scenicSpotId: area?.id,
  scenicSpotName: area?.name,
  items: items.map((item, index) => ({
    ...itemToSave(item, index),
    logItemScore: item.rows.map((row) => ({ ...row })),
    deptName: item.department?.deptName
  }))
})

export const idsOf = (people: readonly UserRef[]) => people.map(({ id }) => id)

export const reportToSave = (form: ReportForm): Omit<ReportToSave, 'id' | 'status'> => ({
  leaderIds: idsOf(form.leaders),
  inspectorIds: idsOf(form.inspectors),
  recorderIds: idsOf(form.recorders),
  scenicSpotId: form.area?.id ?? '',
  items: form.items.map(itemToSave)
})

/** What the catalogue says of the items now picked. Those picked before keep the score that they were given. */
export const keepScores = (picked: readonly Received<ReviewItemScore>[], before: readonly ScoreRow[]) =>
  picked.map((row) => {
    const known = before.find(({ id }) => id === row.reviewItemId)
    return rowOf(known ? { ...row, score: known.score } : row)
  })

/** What an item still lacks, in words. */
export function missingOf({ rows, department, remark }: ItemForm): string | undefined {
  if (!rows.length) return '项目描述尚未填写！'
  if (!department) return '相关部门尚未填写！'
  return remark ? undefined : '情况描述尚未填写！'
}

/** What a report still lacks, in words. */
export function missing({ leaders, inspectors, recorders, area, items }: ReportForm): string | undefined {
  if (!leaders.length) return '请选择带队领导！'
  if (!inspectors.length) return '请选择检查人员！'
  if (!recorders.length) return '请选择记录人员！'
  if (!area) return '请选择所属景区！'
  const last = items.findLastIndex(missingOf)
  return last < 0 ? undefined : `【检查项目${last + 1}】${missingOf(items[last]!)}`
}
