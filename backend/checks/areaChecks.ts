/*
 * Answers requests about sanitation, security, gate and safety checks with one shared
 * implementation. The entry in kinds gives a check its areas, items and people; answersOf turns
 * that entry into five handlers, which areaCheckOperations ties to the paths. Logs of the four
 * kinds lie together in one list, each marked with its kind and holding an area id. Areas and
 * items get their ids from positions in kinds, so a logged id leads back to the same area as long
 * as those positions stay as they are.
 */
import type { AreaCheckForm, AreaCheckRecord, AreaCheckResult, AreaCheckRow } from '../../src/areas/checks/areaChecks/api'
import { checkKinds, type CheckKind } from '../../src/areas/checks/areaChecks/kinds.ts'
import type { CheckItem } from '../../src/shared/checks/checkItems'
import type { ModuleCode } from '../../src/shared/functions/workObjList'
import { chance } from '../chance.ts'
import { scenicSpots } from '../facilities/facilities.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { found, newId, pageOf, records } from '../records.ts'

interface AreaType {
  name: string
  /** The same at every scenic spot. */
  areas: string[]
  /** What stands behind a colon is typed, beside a mark where it begins with +. */
  items: string[]
}

interface Kind {
  code: ModuleCode
  manager: string
  /**
   * Names, not ids. Sanitation logs store one of them as text, while for the other kinds each is
   * looked up with personNamed and stored as a user id, so a name here has to belong to a known
   * person.
   */
  onDuty: string[]
  types: AreaType[]
}

const equipment = [
  '灭火器',
  '消火栓',
  '应急照明',
  '疏散指示',
  '配电箱',
  '监控探头',
  '广播喇叭',
  '防撞护栏',
  '防滑地面',
  '警示标牌'
]
/**
 * Each condition is joined to each piece of equipment for 综合安全, so 10 things and 6 conditions make
 * 60 items, the first being 灭火器在位无遗失.
 */
const conditions = ['在位无遗失', '外观无破损', '功能正常', '周边无遮挡', '检查卡已签', '在有效期内']

const kinds: Record<CheckKind, Kind> = {
  sanitation: {
    code: 'WEISHENGJIANCHA',
    manager: '汪秀英',
    onDuty: ['田桂芳', '任玉兰'],
    types: [
      {
        name: '卫生间',
        areas: ['一号卫生间', '二号卫生间', '无障碍卫生间'],
        items: [
          '地面干净，无积水',
          '洗手台、镜面洁净',
          '厕位无异味',
          '洗手液、厕纸充足',
          '垃圾桶未满',
          '室内温度:（℃）',
          '氨气浓度:+（ppm）'
        ]
      },
      { name: '广场步道', areas: ['主广场', '游步道'], items: ['路面无垃圾', '座椅洁净', '垃圾桶未满', '绿化带无杂物'] },
      { name: '服务用房', areas: ['休息室', '母婴室'], items: ['地面洁净', '桌椅整齐', '门窗明亮'] }
    ]
  },
  security: {
    code: 'ANBAOJIANCHA',
    manager: '李清',
    onDuty: ['王敏', '赵建国'],
    types: [
      {
        name: '固定岗',
        areas: ['检票岗', '停车场岗'],
        items: ['着装规范', '仪容整洁', '岗位职责清楚', '对讲机通话正常', '交接记录齐全', '在岗人数:']
      },
      { name: '巡逻岗', areas: ['东线巡逻岗', '西线巡逻岗'], items: ['巡逻按时', '装备齐全', '发现问题已上报'] }
    ]
  },
  gate: {
    code: 'MENJINJIANCHA',
    manager: '蒋丽娟',
    onDuty: ['戴鹏', '夏明'],
    types: [
      { name: '闸机', areas: ['一号闸机', '二号闸机'], items: ['读卡灵敏', '闸门开合正常', '显示屏清晰', '当日通过人数:'] },
      { name: '员工通道', areas: ['员工通道'], items: ['门锁完好', '门禁刷卡正常', '出入登记齐全'] }
    ]
  },
  safety: {
    code: 'ANQUANJIANCHA',
    manager: '程建军',
    onDuty: [],
    types: [
      {
        name: '综合安全',
        areas: ['游客中心', '索道站'],
        items: equipment.flatMap((thing) => conditions.map((state) => thing + state))
      },
      { name: '用电安全', areas: ['配电房'], items: ['门锁完好', '无私拉乱接', '温度正常:+（℃）'] }
    ]
  }
}

interface Area {
  id: string
  name: string
  typeId: string
}

/**
 * Repeats the areas of each type at every scenic spot. The id joins type number, spot id and area
 * number: the first area of the second type at a spot with id 3 becomes 231. There is no
 * separator, so ids stay distinct as long as type and area numbers have one digit.
 */
const areasOf = ({ types }: Kind): Area[] =>
  types.flatMap(({ areas }, type) =>
    scenicSpots.flatMap((spot) =>
      areas.map((area, index) => ({ id: `${type + 1}${spot.id}${index + 1}`, name: spot.name + area, typeId: `${type + 1}` }))
    )
  )

/**
 * Type ids count from 1, hence the step back by one. An id that matches no type gives an empty
 * list instead of an error.
 */
const itemsOf = ({ types }: Kind, typeId: string): CheckItem[] =>
  (types[Number(typeId) - 1]?.items ?? []).map((item, index) => {
    // Splits at the ASCII colon. 室内温度:（℃） gives a value to type and no mark, 氨气浓度:+（ppm） gives
    // both, and 地面洁净 has no second part and so gets a mark alone. 在岗人数: leaves an empty second
    // part, which still counts as something to type, hence the comparison with undefined.
    const [name = '', value] = item.split(':')
    const showData = value !== undefined
    // Drops the + so that what remains, the unit, can be put behind the name: 氨气浓度（ppm）.
    const unit = value?.replace('+', '') ?? ''
    return {
      id: `${typeId}-${index + 1}`,
      seq: index + 1,
      name: name + unit,
      showState: !showData || value.startsWith('+'),
      showData
    }
  })

interface Log {
  id: string
  kind: CheckKind
  /**
   * Matches an id made by areasOf. The name is looked up when answering and is not stored.
   */
  areaId: string
  userId: string
  time: string
  form: Pick<AreaCheckForm, 'remark' | 'image' | 'logItemList' | 'dutyUserName' | 'usersIds'>
}

/** Newest first. */
const logs = records(() =>
  (Object.keys(kinds) as CheckKind[]).flatMap((name, place) => {
    const kind = kinds[name]
    const areas = areasOf(kind)
    // Seeds 14 logs for each kind, nine hours apart, the first from 2 hours ago and the last from
    // 119. The area comes from chance with the kind's place and the index as seeds, so it is the
    // same on each start.
    return Array.from({ length: 14 }, (_, index): Log => {
      const area = areas[Math.floor(chance(place, index) * areas.length)]!
      // Indexes 1, 5, 9 and 13 are faulty. Their second item is marked UNQUALIFIED, which works
      // because every type in kinds has at least two items.
      const faulty = index % 4 === 1
      const form: Log['form'] = {
        remark: faulty ? '已通知责任人当场整改' : '',
        image: index % 3 ? null : photosAt(700 + 20 * place + index, 2),
        logItemList: itemsOf(kind, area.typeId).map(({ id: itemId, name: itemName, seq, showData }) => ({
          itemId,
          itemName,
          seq,
          result: faulty && seq === 2 ? 'UNQUALIFIED' : 'QUALIFIED',
          count: showData ? `${12 + index}` : undefined
        })),
        ...(name === 'sanitation'
          ? { dutyUserName: kind.onDuty[index % 2] }
          : { usersIds: kind.onDuty.map((person) => personNamed(person).id) })
      }
      const userId = personNamed(index % 2 ? '李清' : kind.manager).id
      return { id: newId(), kind: name, areaId: area.id, userId, time: minuteText(hoursAgo(2 + 9 * index)), form }
    })
  })
)

/**
 * One UNQUALIFIED item is enough to make the whole check abnormal. Items without a result do not
 * count against it, and an empty list is QUALIFIED.
 */
const resultOf = ({ form }: Log): AreaCheckResult =>
  form.logItemList.some(({ result }) => result === 'UNQUALIFIED') ? 'UNQUALIFIED' : 'QUALIFIED'

const resultTexts: Record<AreaCheckResult, string> = { QUALIFIED: '正常', UNQUALIFIED: '异常' }

/** What one kind of check answers. */
function answersOf(name: CheckKind) {
  const kind = kinds[name]
  const areas = areasOf(kind)
  // The kinds call their area fields differently, so the names are taken from checkKinds: save
  // reads the area id through fields.area and the answers put the area's name under
  // fields.areaName.
  const { fields } = checkKinds[name]
  const allowChecking = (user: Person) => allow(mayUse(user, kind.code))
  const areaNameOf = ({ areaId }: Log) => ({ [fields.areaName]: areas.find(({ id }) => id === areaId)?.name })

  return {
    types: ({ user }: { user: Person }) => {
      allowChecking(user)
      return kind.types.map(({ name: typeName }, index) => {
        // Compares with the position of the type plus one, the same number areasOf put into
        // typeId.
        const areaList = areas
          .filter(({ typeId }) => typeId === `${index + 1}`)
          .map(({ id: areaId, name: areaName, typeId }) => ({ areaId, areaName, typeId }))
        return { typeName, areaNum: areaList.length, areaList }
      })
    },
    items: ({ data }: { data: { id: string } }) => itemsOf(kind, data.id),
    save: ({ data, user, now }: { data: AreaCheckForm; user: Person; now: Date }) => {
      allowChecking(user)
      const area = found(areas, data[fields.area] ?? '', '请选择工作点')
      // Sanitation needs a name typed for the person on duty, and blanks alone are refused.
      // Security and gate need at least one chosen user, while safety asks for neither.
      if (name === 'sanitation') allow(Boolean(data.dutyUserName?.trim()), '请输入值班人员')
      else if (name !== 'safety') allow(Boolean(data.usersIds?.length), '请选择值班人员')
      // Goes in front to keep the newest first, since list shows the logs in the order they are
      // stored. All the checks above come earlier, so a refused form leaves nothing behind.
      logs.unshift({ id: newId(), kind: name, areaId: area.id, userId: user.id, time: minuteText(now), form: data })
      return null
    },
    list: ({ data, user }: { data: { pageNumber: string; pageSize: string }; user: Person }) => {
      allowChecking(user)
      const page = pageOf(
        logs.filter((log) => log.kind === name),
        data
      )
      // Runs on the logs of the requested page, after the filter and the paging. The title takes
      // characters 5 to 9 of the time, so 2031-05-09 14:30 would show as 05-09; this relies on the
      // time starting with YYYY-MM-DD.
      const rowOf = (log: Log): AreaCheckRow => ({
        id: log.id,
        result: resultOf(log),
        inspectTitel: `${checkKinds[name].title} ${log.time.slice(5, 10)}`,
        managersNames: [kind.manager],
        checkTime: log.time,
        ...areaNameOf(log)
      })
      return { ...page, content: page.content.map(rowOf) }
    },
    get: ({ data, user }: { data: { id: string }; user: Person }): AreaCheckRecord => {
      allowChecking(user)
      const log = found(logs, data.id, '检查记录不存在')
      const { name: checkUserName, avatar, postName: checkUserPost } = personOf(log.userId)
      // Depending on the kind, either dutyUserName or usersIds may be missing; the answer then
      // leaves the matching field undefined.
      const { remark, image, dutyUserName, usersIds, logItemList } = log.form
      return {
        checkUserName,
        avatar,
        checkUserPost,
        remark,
        image,
        dutyUserName,
        checkTime: log.time,
        usersNames: usersIds?.map((id) => userRefOf(personOf(id))),
        logItemList: logItemList.map((item) => ({ ...item, resultComment: item.result && resultTexts[item.result] })),
        ...areaNameOf(log)
      }
    }
  }
}

const sanitation = answersOf('sanitation')
const security = answersOf('security')
const gate = answersOf('gate')
const safety = answersOf('safety')

/**
 * The paths do not follow one pattern. The item path of the gate check also ends in
 * sanitationTypeItem, yet it is tied to the gate's own items.
 */
export const areaCheckOperations = handlers({
  'api/app/inspect/sanitationApi/sanitationType': sanitation.types,
  'api/app/inspect/sanitationApi/sanitationTypeItem': sanitation.items,
  'api/app/inspect/sanitationApi/save': sanitation.save,
  'api/app/inspect/sanitationApi/list': sanitation.list,
  'api/app/inspect/sanitationApi/get': sanitation.get,
  'api/app/inspect/securityCheckLogApi/securityCheckType': security.types,
  'api/app/inspect/securityCheckLogApi/securityCheckLogItem': security.items,
  'api/app/inspect/securityCheckLogApi/save': security.save,
  'api/app/inspect/securityCheckLogApi/list': security.list,
  'api/app/inspect/securityCheckLogApi/get': security.get,
  'api/app/inspect/gateCheckLogApi/gateCheckType': gate.types,
  'api/app/inspect/gateCheckLogApi/sanitationTypeItem': gate.items,
  'api/app/inspect/gateCheckLogApi/save': gate.save,
  'api/app/inspect/gateCheckLogApi/list': gate.list,
  'api/app/inspect/gateCheckLogApi/get': gate.get,
  'api/app/inspect/safetyCheckLogApi/safetyCheckType': safety.types,
  'api/app/inspect/safetyCheckLogApi/safetyCheckTypeItem': safety.items,
  'api/app/inspect/safetyCheckLogApi/save': safety.save,
  'api/app/inspect/safetyCheckLogApi/list': safety.list,
  'api/app/inspect/safetyCheckLogApi/get': safety.get
})
