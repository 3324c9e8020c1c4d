import type { Received } from '@/core/operations'
import { arrImage } from '@/core/text'
import type { DeptRef, UserRef } from '@/shared/people/people'
import type { CheckReport, ReportItem, ReportToSave, ReviewItemScore } from './api'

/** What was found at one department. */
export interface ItemForm {
  /** Tells items apart, wherever they stand. */
  key: number
  rows: Received<ReviewItemScore>[]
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
  scenicSpotId: string
  items: ItemForm[]
}

export const blankItem = (others: readonly ItemForm[] = []): ItemForm => ({
  key: Math.max(0, ...others.map(({ key }) => key)) + 1,
  rows: [],
  department: undefined,
  remark: '',
  images: []
})

const itemOf = ({ logItemScore = [], deptId, deptName, remark = '', image }: Received<ReportItem>, index: number): ItemForm => ({
  key: index + 1,
  rows: logItemScore,
  department: deptId ? { id: deptId, deptName } : undefined,
  remark,
  images: arrImage(image)
})

export const formOf = (report: KnownReport): ReportForm => ({
  leaders: report.leaders ?? [],
  inspectors: report.inspectors ?? [],
  recorders: report.recorders ?? [],
  scenicSpotId: report.scenicSpotId ?? '',
  items: report.items?.length ? report.items.map(itemOf) : [blankItem()]
})

const idsOf = (people: readonly UserRef[]) => people.map(({ id }) => id)

/** A typed score goes as a number; what is none is for the back end to refuse. */
const scoreOf = (score: number | string = '') => (score === '' || Number.isNaN(Number(score)) ? score : Number(score))

export const reportToSave = (form: ReportForm): Omit<ReportToSave, 'id' | 'status'> => ({
  leaderIds: idsOf(form.leaders),
  inspectorIds: idsOf(form.inspectors),
  recorderIds: idsOf(form.recorders),
  scenicSpotId: form.scenicSpotId,
  items: form.items.map(({ rows, department, remark, images }, index) => ({
    title: `检查项目${index + 1}`,
    logItemScore: rows.map(({ reviewItemId, score }) => ({ reviewItemId, score: scoreOf(score) })),
    deptId: department?.id ?? '',
    remark,
    image: images.join()
  }))
})

/** What the catalogue says of the items now picked. Those picked before keep the score that they were given. */
export const keepScores = (picked: Received<ReviewItemScore>[], before: readonly Received<ReviewItemScore>[]) =>
  picked.map((row) => {
    const known = before.find(({ reviewItemId }) => reviewItemId === row.reviewItemId)
    return known ? { ...row, score: known.score } : row
  })
