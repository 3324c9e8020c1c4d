/*
 * Checks, on plain data and without browser or back end, two sets of pure functions behind the
 * department reports. The first three tests follow a report from stored shape to form and back,
 * and check that scores, photos and the identity of findings survive picking, removing and reading
 * anew. The last goes through combinations of role, status and flags, and compares the steps that
 * are offered.
 */
import { expect, test } from 'vitest'
import { blankItem, formOf, keepScores, reportToSave } from '@/areas/checks/departmentReports/reportForm'
import { mayEdit, stepsOf, type ReportRole, type Step } from '@/areas/checks/departmentReports/steps'

const row = (reviewItemId: string, score: number | string) =>
  ({
    id: reviewItemId,
    reviewItemId,
    itemName: '消防',
    reviewItemName: reviewItemId,
    scoreType: 'UNFIXED',
    score,
    scores: undefined
  }) as const

test('picking anew keeps the scores of what stays picked, also a score of 0', () => {
  // Here 'b' keeps its earlier 0 and not the 5 it comes with, 'a' is dropped, and 'c', which is
  // new, brings its own 5. A test for truthiness would take the 0 for no score and give 'b' the 5.
  const picked = keepScores([row('b', 5), row('c', 5)], [row('a', 1), row('b', 0)])
  expect(picked.map(({ reviewItemId, score }) => [reviewItemId, score])).toEqual([
    ['b', 0],
    ['c', 5]
  ])
})

test('a report is sent with what it was loaded with, its items counted anew', () => {
  const item = (deptId: string) => ({
    title: '旧',
    deptId,
    deptName: deptId,
    remark: '灯坏',
    image: '/1.svg,/2.svg',
    logItemScore: [row('a', '2.5'), row('b', '')]
  })
  const form = formOf({ scenicSpotId: '2', items: [item('101'), item('102')] })
  form.items[1]!.images.push('/3.svg')
  form.items.shift()
  // Adding after a removal is what puts keys to the test: keys made from the position would give
  // the blank item 1, which the item left over from position 1 already has.
  form.items.push(blankItem())
  expect(new Set(form.items.map(({ key }) => key)).size).toBe(2)
  // Titles are numbered by position, so '旧' is gone. The score '2.5' becomes a number, while ''
  // has to stay '', as Number('') would make it a real score of 0.
  expect(reportToSave(form)).toEqual({
    leaderIds: [],
    inspectorIds: [],
    recorderIds: [],
    scenicSpotId: '2',
    items: [
      {
        title: '检查项目1',
        deptId: '102',
        remark: '灯坏',
        image: '/1.svg,/2.svg,/3.svg',
        logItemScore: [
          { reviewItemId: 'a', score: 2.5 },
          { reviewItemId: 'b', score: '' }
        ]
      },
      { title: '检查项目2', deptId: '', remark: '', image: '', logItemScore: [] }
    ]
  })
})

test('a finding is known again beside others of its department, wherever it stands by now', () => {
  const item = (remark: string, matter = remark) => ({
    title: '',
    deptId: '101',
    deptName: '安保部',
    remark,
    image: '',
    logItemScore: [row(matter, 1)]
  })
  const before = formOf({ items: [item('灭火器过期'), item('通道被占'), item('工牌未戴')] })
  // The clone has the same keys as the form that was loaded, and editing it leaves that one as it
  // was, so the two can be compared.
  const own = structuredClone(before)
  own.items[1]!.remark = '通道已清'
  own.items.push({ ...blankItem(), remark: '灯坏', department: { id: '101' } })
  const keysOf = (items: { key: string }[]) => items.map(({ key }) => key)
  const [, blocked, badge] = keysOf(before.items)

  // A colleague has taken out the first, mended the last and found another.
  const stored = [item('通道被占'), item('工牌已补', '工牌未戴'), item('水管漏水')]
  // Department 101 is shared by all, so it can't tell them apart. The first stored item still has
  // the remark that was loaded, though the user has reworded it since; the second has a new remark
  // but its old score row.
  const read = formOf({ items: stored }, own, before)
  expect(keysOf(read.items)).toEqual([blocked, badge, expect.any(String)])
  // Neither the finding the user added nor the one taken out may lend its key to the colleague's
  // new one.
  expect(keysOf([...own.items, ...before.items])).not.toContain(read.items[2]!.key)
})

test('what can be done follows from state and part', () => {
  const nameOf = (step: Step) => (typeof step === 'object' ? step.text : step)
  const steps = (role: ReportRole, status: Parameters<typeof stepsOf>[0]['status'], showButton: boolean, editing = false) =>
    stepsOf({ status, showButton, itemStatus: 'UNCONFIRMED' }, role, editing).map(nameOf)

  expect(steps('INSPECT', 'INSPECTING', false, true)).toEqual(['完成检查并提交报告', '暂存'])
  expect(steps('INSPECT', 'RECORDED', false)).toEqual([])
  expect(steps('INSPECT', 'RECORDED', true)).toEqual(['提交审核'])
  expect(steps('INSPECT', 'RECORDED', true, true)).toEqual(['保存'])
  expect(steps('INSPECT', 'ASSESSING', true)).toEqual(['urge'])
  // After a failed assessment it takes both flags, showButton and editing, to be offered sending
  // again; either one alone gives nothing.
  expect(steps('INSPECT', 'ASSESS_FAIL', true)).toEqual([])
  expect(steps('INSPECT', 'ASSESS_FAIL', true, true)).toEqual(['重新提交审核'])
  expect(steps('INSPECT', 'ASSESS_FAIL', false, true)).toEqual([])
  expect(steps('ASSESS', 'ASSESSING', false)).toEqual(['pass', 'fail'])
  expect(steps('ASSESS', 'ASSESS_SUCCESS', false)).toEqual([])
  expect(steps('ADMIN', 'ASSESS_SUCCESS', false)).toEqual(['receive'])
  expect(steps('INSPECT_DETAILS', 'ASSESSING', true)).toEqual([])

  expect(mayEdit({ status: 'RECORDED' }, 'INSPECT')).toBe(true)
  expect(mayEdit({ status: 'ASSESS_FAIL' }, 'INSPECT')).toBe(false)
  expect(mayEdit({ status: 'RECORDED' }, 'INSPECT_DETAILS')).toBe(false)
})
