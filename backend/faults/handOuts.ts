/*
 * Lets the store hand out what approved requisitions ask for, and shows what applicants have
 * received. Both views start from granted, which gathers approved requests of all kinds anew on
 * each call. Saving a hand-out checks the stock, counts it down, notes the numbers on the
 * request's lines and marks the request as handed out, which moves it from the waiting list to the
 * other one.
 */
import { statusOf } from '../approvals/approvals.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { minuteText } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { pageOf } from '../records.ts'
import { countOut, demandInStock } from './materials.ts'
import { handOutStep, requisitions } from './requisitions.ts'

/** What has been granted, of all kinds, the latest first. */
const granted = () =>
  Object.values(requisitions)
    .flatMap((kind) => kind.applications.map((asked) => ({ kind, asked })))
    .filter(({ asked }) => statusOf(asked) === 'APPROVE')
    .sort((one, other) => other.asked.createTime.localeCompare(one.asked.createTime))

type Granted = ReturnType<typeof granted>[number]

/** Kind by kind the ids count from 1, so here the instance tells them apart. */
const recordFor = (user: Person, { kind, asked }: Granted) => ({ ...kind.recordOf(asked, user), id: asked.instanceId })

function grantedOne(instanceId: string) {
  // Looks among approved requests only, so one that is still being decided is refused like an
  // unknown id.
  const one = granted().find(({ asked }) => asked.instanceId === instanceId)
  if (!one) throw new Refusal('没有这条领用记录')
  return one
}

/** What the applicant has really got. */
function collected(user: Person, one: Granted) {
  const record = recordFor(user, one)
  // A line without a number handed out counts as 0, and materialDetail is then built from these
  // numbers rather than from those asked for.
  const materialList = record.materialList.map((line) => ({ ...line, currentNum: line.handedOutNumber ?? 0 }))
  const materialDetail = materialList.map(({ name, currentNum, unit }) => `${name} ${currentNum}${unit}`).join('、')
  const approvalUserList = [...record.approvalUserList, ...handOutStep(one.asked)]
  return { ...record, materialList, materialDetail, approvalUserList }
}

interface Query {
  pageNumber: string
  pageSize: string
  searchText?: string
}

function search<Row extends { receiverName: string; receiveDeptName: string }>(rows: Row[], query: Query) {
  const { searchText = '' } = query
  return pageOf(
    rows.filter(({ receiverName, receiveDeptName }) => `${receiverName} ${receiveDeptName}`.includes(searchText)),
    query
  )
}

const mayHandOut = (user: Person) => mayUse(user, 'WUZIFAFANG')

/**
 * Gives 0 to people who may not hand out, so that it can be called for anybody.
 */
export const toHandOut = (user: Person) => (mayHandOut(user) ? granted().filter(({ asked }) => !asked.handedOut).length : 0)

export const handOutOperations = handlers({
  'api/app/material/materialHandedOutRecordApi/list'({ data, user }) {
    allow(mayHandOut(user))
    // Any type other than YES asks for the requests still waiting.
    const wanted = granted().filter(({ asked }) => Boolean(asked.handedOut) === (data.type === 'YES'))
    return search(
      wanted.map((one) => recordFor(user, one)),
      data
    )
  },
  'api/app/material/materialHandedOutRecordApi/get'({ data, user }) {
    allow(mayHandOut(user))
    return recordFor(user, grantedOne(data.id))
  },
  'api/app/material/materialHandedOutRecordApi/save'({ data: { id, number }, user, now }) {
    allow(mayHandOut(user))
    const { asked } = grantedOne(id)
    if (asked.handedOut) throw new Refusal('已有同事发放')
    // Built from the request's own lines, so materials that were not asked for are ignored. A line
    // without a number becomes 0, which demandInStock refuses.
    const lines = asked.lines.map(({ materialId }) => ({ materialId, number: number[materialId] ?? 0 }))
    // Has to come before countOut, which never refuses and merely stops at an empty stock.
    demandInStock(lines)
    countOut(lines)
    for (const line of asked.lines) line.handedOutNumber = number[line.materialId]
    // Set last, once the hand-out has gone through; from now on a second save of this request is
    // refused.
    asked.handedOut = { userId: user.id, time: minuteText(now) }
    return null
  },
  'api/app/material/materialCollectionRecordApi/list'({ data, user }) {
    allow(mayUse(user, 'LINGYONGJILU'))
    const handedOut = granted().filter(({ asked }) => asked.handedOut)
    return search(
      handedOut.map((one) => collected(user, one)),
      data
    )
  },
  'api/app/material/materialCollectionRecordApi/get'({ data, user }) {
    allow(mayUse(user, 'LINGYONGJILU'))
    return collected(user, grantedOne(data.id))
  }
})
