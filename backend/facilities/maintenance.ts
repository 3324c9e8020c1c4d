/*
 * Holds what is to be checked at each kind of facility and the checks that were made. A check goes
 * from itemsFor, which lists the questions, through saveCheck, which insists on an answer to each,
 * into logs, and logOf joins it with its facility and checker for replies. The results of single
 * items are stored, while the result of a whole check is worked out by resultOf whenever it is
 * needed.
 */
import type { CheckForm, FacilityCheckItem, FacilityTypeNode, LogDetails } from '../../src/areas/facilities/maintenance/api'
import { getDistance } from '../../src/core/points.ts'
import type { CheckedItem, CheckResult, MaintenanceLog, MaintenanceType } from '../../src/shared/maintenance/maintenance'
import { oneOf } from '../chance.ts'
import { facilities, facilityOf, scanned, typeTrees } from './facilities.ts'
import { handlers, Refusal } from '../handlers.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { personNamed, personOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

/**
 * These four flag pairs say how an item is answered: by a state, by a value, by both or, for a
 * heading, not at all.
 */
const mark = { showState: true, showData: false }
const value = { showState: false, showData: true }
const either = { showState: true, showData: true }
const heading = { showState: false, showData: false }

type Requirement = [name: string, answered: Pick<FacilityCheckItem, 'showState' | 'showData'>]

const requirements: Record<MaintenanceType, Requirement[]> = {
  INFRASTRUCTURE: [
    ['结构无开裂、无沉降', mark],
    ['表面清洁，无破损', mark],
    ['周边排水通畅', mark]
  ],
  CAMERA: [
    ['画面清晰，无遮挡', mark],
    ['支架牢固，线缆无破损', mark],
    ['录像保存天数', value]
  ],
  NETWORKLINE: [
    ['线路无破损、无下垂', mark],
    ['接头盒密封良好', mark],
    ['链路损耗（dB）', either]
  ],
  NETWORKFACILITIES: [
    ['指示灯正常', mark],
    ['散热良好，无异响', mark],
    ['设备温度（℃）', either]
  ],
  BASICFACILITIES: [
    ['外观', heading],
    ['表面无破损', mark],
    ['安装牢固', mark],
    ['功能', heading],
    ['使用正常', mark]
  ]
}

/**
 * Ids are places in the list, so they are unique only within one kind and shift when an item is
 * put in before others. Headings take up numbers too: for BASICFACILITIES the items to answer are
 * 2, 3 and 5.
 */
const itemsOf = (requirements: Requirement[]): FacilityCheckItem[] =>
  requirements.map(([itemName, answered], index) => ({ itemId: `${index + 1}`, itemName, seq: index + 1, ...answered }))

/** What is to be looked at, at one kind of facility or at all kinds alike. */
export const itemsFor = (type?: MaintenanceType) =>
  itemsOf(
    type
      ? requirements[type]
      : [
          ['外观完好，无破损', mark],
          ['功能正常', mark],
          ['周边环境整洁', mark]
        ]
  )

/**
 * Leaves out headings, which would otherwise count as unanswered and block every check that has
 * them.
 */
const isAnswerable = ({ showState, showData }: FacilityCheckItem) => showState || showData

interface Log {
  id: string
  facilitiesId: string
  userId: string
  time: string
  description: string
  image: string
  /**
   * Holds names and results as they were at the time, so later changes to the requirements leave
   * old checks alone.
   */
  items: CheckedItem[]
  /** Of the walk along a line on which it was made */
  lineLogId?: string
}

const resultTexts: Record<CheckResult, string> = { NORMAL: '正常', ABNORMAL: '异常' }

/**
 * Content for items that take a value; the others get undefined.
 */
const values: Partial<Record<string, string>> = { 录像保存天数: '30', '设备温度（℃）': '41', '链路损耗（dB）': '0.4' }

/** A check made some time ago. Where something was amiss, it was the second item. */
export const earlierCheck = (
  id: string,
  facilitiesId: string,
  time: Date,
  checker: string,
  items: FacilityCheckItem[],
  amiss: boolean
): Log => ({
  id,
  facilitiesId,
  userId: personNamed(checker).id,
  time: momentText(time),
  description: amiss ? '已做临时处理，需尽快维修' : '',
  image: photosAt(900 + Number(facilitiesId), amiss ? 2 : 1),
  items: items.filter(isAnswerable).map(({ itemName, seq }, index) => {
    // The index counts what is left after the headings are gone. For BASICFACILITIES index 1 is
    // therefore 安装牢固, whose seq is 3.
    const result = amiss && index === 1 ? 'ABNORMAL' : 'NORMAL'
    return { itemName, seq, result, resultComment: resultTexts[result], content: values[itemName] }
  })
})

const checkers = ['陆海', '白宇', '郝斌', '孔祥', '李清']

/** In no order: patrol tasks add theirs. */
export const logs = records(() =>
  Array.from({ length: 40 }, (_, index) => {
    const { id, codeType } = oneOf(facilities, index, 7)
    const checker = checkers[index % checkers.length]!
    // The checks are 3, 10, 17 and so on up to 276 hours old. Every fourth, beginning with the
    // first, is amiss, which makes ten of the forty.
    return earlierCheck(newId(), id, hoursAgo(3 + 7 * index), checker, itemsFor(codeType), index % 4 === 0)
  })
)

/** How many checks of a walk along a line came to this result. */
export const countOnLine = (lineLogId: string, result: CheckResult) =>
  logs.filter((log) => log.lineLogId === lineLogId && resultOf(log) === result).length

/**
 * One abnormal item makes the whole check abnormal; a check without items is normal.
 */
const resultOf = ({ items }: Log): CheckResult => (items.some(({ result }) => result === 'ABNORMAL') ? 'ABNORMAL' : 'NORMAL')

export function logOf(id: string): LogDetails {
  const log = found(logs, id, '巡检记录不存在')
  // Former facilities are searched as well, so a check can still be shown after its facility has
  // been removed from the register.
  const facility = facilityOf(log.facilitiesId)!
  const { name, avatar, postName } = personOf(log.userId)
  const { address, latitude, longitude, scenicSpotId, ip } = facility
  return {
    id: log.id,
    result: resultOf(log),
    facilitiesId: facility.id,
    facilitiesName: facility.name,
    facilitiesTypeName: facility.typeName,
    address,
    latitude,
    longitude,
    scenicSpotId,
    ip,
    image: log.image,
    description: log.description,
    itemList: log.items,
    createTime: log.time,
    createUserName: name,
    avatar,
    postName
  }
}

/** Keeps a check, once everything that was asked is answered. */
export function saveCheck(form: CheckForm, user: Person, now: Date, items?: FacilityCheckItem[]): MaintenanceLog {
  // Only a current facility can be checked, unlike in logOf, which also reads former ones.
  const facility = found(facilities, form.facilitiesId, '该点位不存在或已删除')
  // Callers may bring their own items; otherwise the facility's kind decides them.
  const asked = (items ?? itemsFor(facility.codeType)).filter(isAnswerable)
  // Answers are matched by id and end up in the order of asked. Answers to items that were not
  // asked are ignored.
  const answers = asked.map(({ itemId }) => form.logItemList.find((answer) => answer.itemId === itemId))
  if (answers.some((answer) => !answer)) throw new Refusal('请先完成巡检要求填写！')
  const log: Log = {
    id: newId(),
    facilitiesId: facility.id,
    userId: user.id,
    time: momentText(now),
    description: form.description,
    image: form.image,
    lineLogId: form.maintenanceLineLogId,
    items: asked.map(({ itemName, seq }, index) => {
      // The same index fits both lists, and the refusal above has made sure that no answer is
      // missing.
      const { result, content } = answers[index]!
      return { itemName, seq, result, resultComment: resultTexts[result], content }
    })
  }
  // Must come before logOf, which looks the check up in logs by its id.
  logs.push(log)
  // The same details as logOf gives, except that the items go by the name logItemList here.
  const { itemList, ...details } = logOf(log.id)
  return { ...details, logItemList: itemList }
}

/** The ids of a type and of the finer ones below it. */
function typesIn(nodes: readonly FacilityTypeNode[], id: string, within = false): string[] {
  return nodes.flatMap((node) => {
    // Once the wanted node is met, everything below it belongs too. In the INFRASTRUCTURE tree, id
    // 1 gives 1, 2 and 3; id 3 gives only itself.
    const belongs = within || node.id === id
    return [...(belongs ? [node.id] : []), ...typesIn(node.children ?? [], id, belongs)]
  })
}

export const maintenanceOperations = handlers({
  'api/app/maintenance/maintenanceLogApi/facilitiesTypeList': ({ data }) => typeTrees[data.facilitiesType] ?? [],
  'api/app/facilities/facilitiesApi/findByQrCodeAndType': ({ data }) => scanned(data.qrCode, data.type),
  'api/app/maintenance/maintenanceLogApi/getPointList'({ data }) {
    const { facilitiesType, facilitiesTypeId, searchText = '', latitude, longitude } = data
    // Without a type id the third argument is true from the start, so every type in the tree is
    // wanted. An unknown kind has no tree and finds nothing.
    const wanted = typesIn(typeTrees[facilitiesType] ?? [], facilitiesTypeId, !facilitiesTypeId)
    const here = { latitude: Number(latitude), longitude: Number(longitude) }
    const near = facilities.filter(({ typeId, name }) => wanted.includes(typeId) && name.includes(searchText))
    // Nearest first, but only if a position was sent. The filter made a new array, so sorting
    // leaves the order of facilities alone.
    if (latitude) near.sort((one, other) => getDistance(here, one) - getDistance(here, other))
    return pageOf(near, data)
  },
  'api/app/maintenance/maintenanceLogApi/getItemList': ({ data }) => itemsFor(data.facilitiesType),
  'api/app/maintenance/maintenanceLogApi/savePoint': ({ data, user, now }) => saveCheck(data, user, now),
  'api/app/maintenance/maintenanceLogApi/list'({ data }) {
    // Newest first, comparing the times as text. The filter copies, so logs itself stays in the
    // order in which checks were added.
    const ofType = logs
      .filter(({ facilitiesId }) => facilityOf(facilitiesId)!.codeType === data.facilitiesType)
      .sort((one, other) => other.time.localeCompare(one.time))
    const { content, ...totals } = pageOf(ofType, data)
    return {
      ...totals,
      content: content.map(({ id }) => {
        // Looked up only for the checks on the page, after paging.
        const { facilitiesName, facilitiesTypeName, createTime, image, result } = logOf(id)
        return { id, name: `${facilitiesTypeName}巡检`, facilitiesName, facilitiesTypeName, createTime, image, result }
      })
    }
  },
  'api/app/inspectionTask/inspectionTaskApi/logGet': ({ data }) => logOf(data.id)
})
