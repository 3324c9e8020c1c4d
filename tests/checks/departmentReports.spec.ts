/*
 * Follows department reports through drafting, checking, assessment and receipt. The browser plays
 * the manager, while colleagues act through direct calls to the backend, so a page has to be
 * opened or read again before it shows their part. Several tests compare the ids and items of the
 * saves, because one report must stay one report through drafts, reloads, lost answers and changes
 * by others.
 */
import type { Page } from '@playwright/test'
import { backend, expect, open, test } from '../app.ts'

const reports = '/pages/index/workList/inspectionNew'
const shown = (page: Page) => page.locator('.page.shown')
const press = (page: Page, name: string | RegExp) => shown(page).getByRole('button', { name }).first().click()
const answer = (page: Page, text: string) => page.getByRole('dialog').getByRole('button', { name: text, exact: true }).click()
const save = 'api/app/inspect/generalDepartmentInspectApi/save'

/** The id of the report that was made last. */
async function newestId() {
  // A page of one entry is enough, as the list is expected to give the newest report first.
  const list = 'api/app/inspect/generalDepartmentInspectApi/inspectList'
  const { content } = await backend.ask('李清', list, { pageNumber: '1', pageSize: '1' })
  return content[0]!.id
}

async function pickPerson(page: Page, row: string, name: string) {
  // Works only where a row's button is named after the row. The picker opens on departments, so
  // the department has to be pressed before the person can be ticked.
  await press(page, `选择${row}`)
  await press(page, '管理办公室')
  await shown(page).getByRole('checkbox', { name }).click()
  await press(page, '确定')
}

test('a report is drafted, recorded, refused, mended, found good and received', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${reports}/index`)
  await press(page, '新建检查')
  await pickPerson(page, '带队领导', '高云山')
  await pickPerson(page, '检查人员', '吴倩')

  // What isn't saved yet outlives the app. A draft is saved again, not doubled.
  await page.reload()
  await expect(shown(page).getByRole('button', { name: '移除吴倩' })).toBeVisible()
  await press(page, '暂存')
  await answer(page, '确定')
  await answer(page, '查看详情')
  // The draft was accepted without a recorder, but finishing the report asks for one.
  await press(page, '完成检查并提交报告')
  await answer(page, '确定')
  await expect(page.getByText('请选择记录人员！')).toBeVisible()
  await pickPerson(page, '记录人员', '郑晓')
  await press(page, '区域选择')
  await page.getByRole('radio').first().click()

  await press(page, '项目描述')
  const catalogue = page.getByRole('dialog', { name: '添加项目' })
  await catalogue.getByRole('button', { name: '环境卫生' }).click()
  await catalogue.getByRole('button', { name: '公共区域' }).click()
  await catalogue.getByRole('checkbox', { name: '地面有垃圾或积水' }).click()
  await catalogue.getByRole('button', { name: '卫生间' }).click()
  await catalogue.getByRole('checkbox', { name: '设施损坏未报修' }).click()
  // What was ticked isn't lost with the answer.
  const details = 'api/app/inspect/generalDepartmentInspectApi/getReviewItemDetails'
  backend.behave(details, { refuse: '系统繁忙' })
  await answer(page, '确定')
  await expect(page.getByText('系统繁忙')).toBeVisible()
  backend.behave(details, {})
  // The second try goes through without ticking anything again, so the dialog kept both choices
  // when the request was refused.
  await answer(page, '确定')
  await press(page, '地面有垃圾或积水')
  // The two items are scored in different ways: this one by a choice between fixed scores, the
  // other by a typed number.
  await page.getByRole('radio', { name: '0分' }).click()
  await expect(shown(page).getByRole('button', { name: '地面有垃圾或积水' })).toHaveText('0分')
  await shown(page).getByRole('textbox', { name: '设施损坏未报修' }).fill('1.5')
  await press(page, '相关部门')
  await shown(page).getByRole('checkbox', { name: '安保部' }).click()
  await press(page, '确定')
  await shown(page).getByLabel('情况描述').fill('岗亭后有积水')
  await press(page, '完成检查并提交报告')
  await answer(page, '确定')
  await answer(page, '查看详情')
  const id = await newestId()
  // Only the first save goes without an id. The later ones carry the id which that save was given,
  // so the draft and the finished report are the same one.
  expect(backend.sent(save).map((report) => report.id)).toEqual([undefined, id, id])

  await press(page, '提交审核')
  await answer(page, '确定')
  await answer(page, '查看详情')
  await press(page, '催办')
  await expect(page.getByText('催办成功！')).toBeVisible()
  await expect(shown(page).getByRole('button', { name: '催办' })).toBeDisabled()

  const assess = 'api/app/inspect/generalDepartmentInspectAssessApi/assess'
  // The verdict belongs to the leader picked above. The same call is refused when another person
  // makes it, though that person may read the report.
  await expect(backend.ask('李清', assess, { id, status: 'ASSESS_SUCCESS', remark: '' })).rejects.toThrow('没有操作权限')
  await backend.ask('高云山', assess, { id, status: 'ASSESS_FAIL', remark: '请补充照片' })
  await open(page, `${reports}/index`)
  await shown(page).getByRole('article').first().click()
  await expect(shown(page)).toContainText('请补充照片')
  // A refused report can be edited and handed in again, which opens it to a second verdict.
  await press(page, '编辑')
  await press(page, '重新提交审核')
  await answer(page, '确定')
  await answer(page, '返回列表')
  await backend.ask('高云山', assess, { id, status: 'ASSESS_SUCCESS', remark: '' })

  // The manager leads the department that was checked, too.
  await open(page, `${reports}/admin/admin`)
  await shown(page).getByRole('article').first().click()
  await press(page, '收到报告')
  await answer(page, '返回列表')
  await expect(shown(page).getByRole('article').first()).toContainText('已确认')
})

test('an assessor’s reason stays until it is sent', async ({ page, signIn }) => {
  await signIn('manager')
  await open(page, `${reports}/assess/assess`)
  await shown(page).getByRole('article').filter({ hasText: '待审核' }).click()
  const reason = page.getByPlaceholder('请输入审核不通过的原因…')
  await press(page, '审核不通过')
  await reason.fill('照片不全')
  await answer(page, '取消')
  // The reason was cancelled, not sent, and still has to be there after a reload.
  await page.reload()
  await press(page, '审核不通过')
  await expect(reason).toHaveValue('照片不全')
  await reason.fill('照片已补')
  await answer(page, '取消')
  // One text serves both verdicts: the reason typed for a refusal appears as the opinion in the
  // approval.
  await press(page, /^审核通过/)
  await expect(page.getByRole('dialog')).toContainText('审核意见：照片已补')
  await answer(page, '确定')
  await answer(page, '返回列表')
  await expect(shown(page).getByRole('article').first()).toContainText('审核通过')
  // The comparison is exact, so the dialogs that were cancelled have sent nothing.
  expect(backend.sent('api/app/inspect/generalDepartmentInspectAssessApi/assess')).toEqual([
    { id: '2', status: 'ASSESS_SUCCESS', remark: '照片已补' }
  ])
})

test('a report that is opened with its team takes single matters, and is saved as the same one', async ({ page, signIn }) => {
  const synthesize = '/pages/index/workList/inspection/synthesize'
  await signIn('manager')
  await open(page, `${synthesize}/index/index`)
  await press(page, '进入下一步')
  await expect(page.getByText('请选择带队领导！')).toBeVisible()
  for (const [row, name] of [
    ['带队领导', '高云山'],
    ['检查人员', '吴倩']
  ] as const) {
    // On this page the button is named alike in every row, so it is found through its group, and
    // pickPerson can't be used.
    await shown(page).getByRole('group', { name: row }).getByRole('button', { name: '添加' }).click()
    await press(page, '管理办公室')
    await shown(page).getByRole('checkbox', { name }).click()
    await press(page, '确定')
    // Waits until the form is back with the person on it, before the next row is opened.
    await expect(shown(page).getByRole('button', { name: `移除${name}` })).toBeVisible()
  }
  await press(page, '进入下一步')
  await expect(shown(page)).toContainText('检查区域信息')
  await expect(shown(page).getByRole('button', { name: '移除高云山' })).toBeVisible()

  // Going on to the next step has already saved the report, so its id can be asked for here.
  await open(page, `${synthesize}/addProject/addProject?checkLogId=${await newestId()}`)
  await press(page, '检查项目')
  await shown(page).getByPlaceholder('搜索').fill('工牌')
  await press(page, '员工形象')
  await shown(page).getByRole('checkbox', { name: '未佩戴工牌' }).click()
  await press(page, '确定')
  await press(page, '检查部门')
  await press(page, '云岭风景区')
  await shown(page).getByRole('checkbox', { name: '安保部' }).click()
  await shown(page).getByRole('checkbox', { name: '票务部' }).click()
  await press(page, '确定')
  await shown(page).getByRole('checkbox', { name: '票务部' }).click()
  await press(page, '保存检查项目')
  await expect(page.getByText('提交成功')).toBeHidden()

  await open(page, `${synthesize}/recordList/recordList`)
  await shown(page).getByRole('article').first().click()
  await expect(shown(page)).toContainText('检查项目2')
  // Each round tries to save, sees one complaint and mends its cause, which brings up the next.
  // The order of this list is therefore the order in which the page checks, with the second item
  // named before the first.
  for (const [lack, mend] of [
    ['请选择记录人员！', () => pickPerson(page, '记录人员', '郑晓')],
    ['请选择所属景区！', () => press(page, '区域选择').then(() => page.getByRole('radio').first().click())],
    ['【检查项目2】情况描述尚未填写！', () => shown(page).getByLabel('情况描述').last().fill('工牌齐全')],
    ['【检查项目1】情况描述尚未填写！', () => shown(page).getByLabel('情况描述').first().fill('两人未佩戴')]
  ] as const) {
    await press(page, '暂存')
    await expect(page.getByText(lack)).toBeVisible()
    await mend()
  }
  await press(page, '暂存')
  await answer(page, '确定')
  await answer(page, '返回列表')
  // One matter picked for two departments has become two items, the first with a score of 1 and
  // the second with 0.
  expect(backend.sent(save)).toMatchObject([
    { id: await newestId(), items: [{ logItemScore: [{ score: 1 }] }, { logItemScore: [{ score: 0 }] }] }
  ])
})

test('what several write on one report is all kept, also over a lost answer and a closed app', async ({ page, signIn }) => {
  const get = 'api/app/inspect/generalDepartmentInspectApi/getLogById'
  const read = () => backend.ask('吴倩', get, { id: '1' })
  const remarks = async () => (await read()).items.map(({ remark }) => remark)
  /** A colleague adds an item, and what else is given. */
  async function writeOn(id: string, remark: string, changed: object = {}) {
    const report = await backend.ask('吴倩', get, { id })
    // A report is read with people as objects but saved with their ids, so the three lists have to
    // be turned round before it can be sent back.
    const [leaderIds, inspectorIds, recorderIds] = [report.leaders, report.inspectors, report.recorders].map((people) =>
      people.map((person) => person.id)
    ) as [string[], string[], string[]]
    const items = [...report.items, { title: '', deptId: '', remark, image: '', logItemScore: [] }]
    // What is given in changed comes last and so replaces the values that were read.
    await backend.ask('吴倩', save, { ...report, leaderIds, inspectorIds, recorderIds, items, ...changed })
  }
  const remark = shown(page).getByLabel('情况描述')

  await signIn('manager')
  await open(page, `${reports}/detail/detail?id=1&type=INSPECT`)
  await remark.fill('李清改的')
  await press(page, '添加检查项目')
  await remark.last().fill('李清加的')
  // The colleague saves while the manager's changes are still unsent. After the reload the page
  // has to join both: the changed item, the colleague's and the manager's new one make three.
  await writeOn('1', '吴倩加的', { scenicSpotId: '2' })
  await page.reload()
  await expect(page.getByText(/已恢复.*未提交的内容/)).toBeVisible()
  await expect(remark).toHaveCount(3)

  // The first try arrives, but neither its answer nor a look at the report comes through.
  backend.behave(save, { lose: true })
  let reads = 0
  // Counts the page's own reads and cuts off only the second, so that the page can't learn whether
  // its save arrived. Later reads pass again.
  await page.route(`**/${get}?*`, (route) => ((reads += 1) === 2 ? route.abort() : route.continue()))
  await press(page, '暂存')
  await answer(page, '确定')
  // Asks the backend and not the page, which at this point can't tell what was stored.
  await expect.poll(remarks).toEqual(['李清改的', '吴倩加的', '李清加的'])
  await expect(page.getByText('可能已经送达')).toBeVisible()
  backend.behave(save, {})
  // The same content is saved once more. The manager's new item must not appear twice, and the
  // area that the colleague set must survive.
  await press(page, '暂存')
  await answer(page, '确定')
  await answer(page, '查看详情')
  expect(await remarks()).toEqual(['李清改的', '吴倩加的', '李清加的'])
  expect((await read()).scenicSpotId).toBe('2')

  // Where both have changed the same, the user decides.
  const { items, ...report } = await read()
  await remark.first().fill('仍有纸屑')
  const idsOf = (people: { id: string }[]) => people.map(({ id }) => id)
  const team = {
    leaderIds: idsOf(report.leaders),
    inspectorIds: idsOf(report.inspectors),
    recorderIds: idsOf(report.recorders)
  }
  // The colleague changes the remark of the first item, which the manager has just changed on the
  // page without saving. The other items go back as they were read, so the conflict is about this
  // one alone.
  await backend.ask('吴倩', save, { ...report, ...team, items: [{ ...items[0]!, remark: '已复查' }, ...items.slice(1)] })
  await press(page, '暂存')
  await answer(page, '确定')
  await page.getByRole('dialog', { name: '同事也修改了检查项目' }).getByText('两者都保留').click()
  await answer(page, '查看详情')
  // Keeping both joins the two remarks with a line break, the colleague's first, and leaves the
  // other items alone.
  expect(await remarks()).toEqual(['已复查\n仍有纸屑', '吴倩加的', '李清加的'])
})
