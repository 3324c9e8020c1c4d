/*
 * Tests the store's bookkeeping on the backend directly, without a browser. Most tests revolve
 * around one approved application that waits to be handed out: they read its lines, try to hand
 * out amounts, and compare stock, use and the keeper's count of waiting applications before and
 * after. The last one follows parts used in a repair instead. Expected figures are worked out from
 * what was read first, so the seed data may change its amounts.
 */
import { beforeEach, expect, test } from 'vitest'
import { backend } from '../../backend/server.ts'

// The tests take stock away and delete a material, so each needs the data as it was.
beforeEach(() => backend.reset())

const keeper = '崔敏'
const id = 'materialApply-4'
/**
 * Amounts are keyed by material id. The promise is handed back unawaited, so a test can expect its
 * rejection.
 */
const handOut = (number: Record<string, number>) =>
  backend.ask(keeper, 'api/app/material/materialHandedOutRecordApi/save', { id, number })
const linesOf = async () => (await backend.ask(keeper, 'api/app/material/materialHandedOutRecordApi/get', { id })).materialList
/**
 * Stock and total use come as a pair, because handing out must move both by the same amount.
 */
const stockOf = async (material: string) => {
  const { currentNum, totalUseNum } = await backend.ask(keeper, 'api/app/material/materialApi/get', { id: material })
  return [currentNum, totalUseNum]
}
const waiting = async () =>
  (await backend.ask(keeper, 'api/app/functions/functionsApi/getWorkbenchMessageTotal', {})).materialHandedOutNum!

test('what is really handed out leaves the store once, and the applicant sees it', async () => {
  // Relies on the order of the lines: the boxes first, the switches second.
  const [boxes, switches] = (await linesOf()).map((line) => line.id) as [string, string]
  const [stock, used] = (await stockOf(boxes)) as [number, number]
  const before = await waiting()

  await handOut({ [boxes]: 5, [switches]: 3 })
  expect(await stockOf(boxes)).toEqual([stock - 5, used + 5])
  expect(await waiting()).toBe(before - 1)
  // The same request again is refused, and the stock below must not drop by another 5.
  await expect(handOut({ [boxes]: 5, [switches]: 3 })).rejects.toThrow('已有同事发放')
  expect(await stockOf(boxes)).toEqual([stock - 5, used + 5])

  // The application goes by its bare number with the applicant, and by the prefixed id with the
  // keeper.
  const own = await backend.ask('陆海', 'api/app/material/materialApplyApi/get', { id: '4' })
  expect(own.approvalStatusComment).toBe('已发放')
  expect(own.approvalUserList.at(-1)).toMatchObject({ userName: keeper, content: '防水接线盒 5个、空气开关 32A 3个' })
})

// The bad amount goes to the second line, while the first asks for 5, which would be fine alone.
test.each([
  ['more than there is', 1_000_000, '库存不足'],
  ['nothing', 0, '数量有误']
])('%s is not handed out, nor is the rest', async (_, number, refusal) => {
  const [boxes, switches] = (await linesOf()).map((line) => line.id) as [string, string]
  const stock = await stockOf(boxes)
  await expect(handOut({ [boxes]: 5, [switches]: number })).rejects.toThrow(refusal)
  // The good line must not have been booked before the bad one was refused.
  expect(await stockOf(boxes)).toEqual(stock)
})

test('only a keeper hands out', async () => {
  // Even an empty hand-out is turned down for the missing right.
  await expect(backend.ask('王敏', 'api/app/material/materialHandedOutRecordApi/save', { id, number: {} })).rejects.toThrow(
    '您没有操作权限'
  )
})

test('a deleted material is still known to those who have had it', async () => {
  const [line] = await linesOf()
  // Deleting takes the material out of the list on offer, while the line of the application keeps
  // its name.
  await backend.ask(keeper, 'api/app/material/materialApi/delete', { id: line!.id })
  expect((await linesOf())[0]!.name).toBe(line!.name)
  const page = {
    pageNumber: '1',
    pageSize: '100',
    searchText: line!.code,
    materialTypeId: '',
    sortName: '',
    sortDirection: 'DESC'
  } as const
  expect((await backend.ask(keeper, 'api/app/material/materialApplyApi/materialList', page)).content).toEqual([])
})

test('parts that a repair has used leave the store when it ends', async () => {
  const ticketApi = 'api/app/work/workOrderHandleNewApi'
  const page = { search: '', pageNumber: '1', pageSize: '100' } as const
  const { content } = await backend.ask('李清', `${ticketApi}/list`, page)
  // Picks a repair whose declared parts are still under audit, so they haven't left the store yet.
  const { id: workOrderId, material } = content.find(({ orderStatus }) => orderStatus === 'MATERIAL_AUDIT')!
  const { materialId, useNum } = material!.materialList[0]!
  const [stock, used] = (await stockOf(materialId)) as [number, number]
  const completion = { workOrderId, handleReason: '1', handleRemark: '', handleImage: '', useMaterial: true }
  await backend.ask('李清', `${ticketApi}/submitFinish`, completion)
  // With useNum pieces used, stock falls and total use rises by exactly that number.
  expect(await stockOf(materialId)).toEqual([stock - useNum, used + useNum])
})
