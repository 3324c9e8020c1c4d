/*
 * Describes the kinds of emergency: what each is called, who commands and helps, and what to do on
 * the spot. The people are written as names and looked up when asked for, so a name must match one
 * that personNamed knows. Other code finds a kind by its id through typeOf and the people to act
 * through inCommand; the handlers turn the same entries into a list, an instruction page and a
 * command group.
 */
import type { CommandGroup, GroupMember, SecurityInstruction, SecurityType } from '../../src/areas/emergencies/api'
import { handlers } from '../handlers.ts'
import { dayAt, momentText } from '../moments.ts'
import { personNamed } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found } from '../records.ts'

interface Kind extends SecurityType {
  /**
   * Names separated by spaces. Their order counts for leaders and deputies, as the first suitable
   * one is given the task.
   */
  group: Record<'leaders' | 'deputyLeaders' | 'users', string>
  duty: string
  steps: string[]
}

/**
 * The ids are referred to by the emergencies and their sample titles, and instructionOf calculates
 * with them, so they must remain numbers written as text.
 */
export const securityTypes: Kind[] = [
  {
    id: '1',
    name: '游客救助',
    description: '受伤、走失、突发疾病',
    commandCentre: false,
    group: { leaders: '李清', deputyLeaders: '周立 顾晓燕', users: '王敏 赵建国 陈晓芸 孙浩 侯佳 邵婷 龙梅 万芳' },
    duty: '第一时间到达现场，安抚伤者，联系医疗救护；核实走失人员信息，组织沿线搜寻，并向家属通报进展。',
    steps: [
      '确认自身安全，再靠近伤者',
      '不要随意搬动骨折或头部受伤的游客',
      '说清地点：最近的路牌、岗亭或观景台',
      '派一人到路口引导救护车'
    ]
  },
  {
    id: '2',
    name: '消防救援',
    description: '山林、建筑或车辆起火冒烟',
    commandCentre: false,
    group: { leaders: '高云山', deputyLeaders: '程建军 李清', users: '金大勇 陆海 郝斌 孔祥 何伟 罗志刚' },
    duty: '组织扑救初起火灾，切断电源和火路；疏散游客，清点人数；配合消防队处置，火灭后留人看守。',
    steps: ['先疏散游客，再扑救', '向上风方向撤离', '电气起火先断电，不用水', '火势过大时立即撤出，等待消防队']
  },
  {
    id: '3',
    name: '反恐防暴',
    description: '暴力伤人、可疑人员或物品',
    commandCentre: false,
    group: { leaders: '沈致远', deputyLeaders: '李清 高云山 周立', users: '马国强 唐峰 韩磊 曹阳 邓军 彭勇' },
    duty: '控制现场，隔离人群；对可疑物品只警戒不触碰；等待公安到场后移交。',
    steps: ['不要单独行动', '可疑物品不触碰，拉起50米警戒线', '记住嫌疑人的衣着和去向']
  },
  {
    id: '4',
    name: '自然灾害',
    description: '落石、山洪、雷暴、冰雪',
    commandCentre: false,
    group: { leaders: '高云山', deputyLeaders: '', users: '程建军 康胜利 顾晓燕 汪秀英' },
    duty: '关闭受影响的步道和索道，把游客转移到安全地带，清点滞留人员。',
    steps: ['远离陡坡和河道', '雷暴时离开观景台和大树']
  },
  {
    id: '5',
    name: '呼叫指挥中心',
    description: '与景区调度指挥中心视频通话',
    commandCentre: true,
    group: { leaders: '谢琳', deputyLeaders: '', users: '董燕' },
    duty: '24小时值守，统一调度。',
    steps: ['说清姓名、地点和发生了什么']
  }
]

export const typeOf = (id: string) => found(securityTypes, id, '应急事件类型不存在')

/**
 * Splitting leaves an empty piece where a list has no names or ends with a space, as when
 * inCommand joins leaders with no deputies. Those pieces are dropped before the lookup.
 */
const peopleIn = (names: string) => names.split(' ').filter(Boolean).map(personNamed)

/** Who is to act on an emergency of this kind, the first in command first. */
export const inCommand = ({ group }: Kind) => peopleIn(`${group.leaders} ${group.deputyLeaders}`)

/**
 * Passes on just the fields a member is shown with, not the whole person.
 */
const members = (names: string): GroupMember[] =>
  peopleIn(names).map(({ id: userId, name, avatar, postName }) => ({ userId, name, avatar, postName }))

function groupOf({ name, group, duty }: Kind): CommandGroup {
  return {
    scenicSpotSecurityTypeName: name,
    leaders: members(group.leaders),
    deputyLeaders: members(group.deputyLeaders),
    users: members(group.users),
    duty
  }
}

/**
 * Builds the page as HTML from the steps, in their order, and the duty. The picture follows from
 * the id: kind '2' uses photo 62.
 */
function instructionOf({ id, name, duty, steps }: Kind): SecurityInstruction {
  const list = steps.map((step) => `<li>${step}</li>`).join('')
  return {
    title: `${name}处置须知`,
    summary: '先保证自身安全，再报告，再施救。',
    createTime: momentText(dayAt(-40, '09:30')),
    content: `<h3>现场处置</h3><ol>${list}</ol><img src="${photoAt(60 + Number(id))}"><h3>指挥小组职责</h3><p>${duty}</p>`
  }
}

/**
 * The list leaves out group, duty and steps, which have requests of their own.
 */
export const emergencyTypes = handlers({
  'api/app/securityManagement/scenicSpotSecurityEventApi/securityTypeList': () =>
    securityTypes.map(({ id, name, description, commandCentre }) => ({ id, name, description, commandCentre })),
  'api/app/securityManagement/scenicSpotSecurityEventApi/getSecurityConfig': ({ data }) =>
    instructionOf(typeOf(data.scenicSpotSecurityTypeId)),
  'api/app/securityManagement/scenicSpotSecurityEventApi/commandGroup': ({ data }) =>
    groupOf(typeOf(data.scenicSpotSecurityTypeId))
})
