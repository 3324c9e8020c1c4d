/*
 * Keeps the work groups and answers the calls that list, show, create, change and freeze them.
 * Requests for one existing group pass through groupOf, which lets in members alone, and replies
 * are built by shown from the viewer's side. The manager stays in userIds throughout, since
 * creating and saving both put that id first.
 */
import type { WorkGroup } from '../../src/shared/chat/groups'
import { allow, handlers, Refusal } from '../handlers.ts'
import { personNamed, personOf, type Person } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

interface Group {
  id: string
  name: string
  managerId: string
  userIds: string[]
  frozen: boolean
}

/**
 * The manager is userIds[0], so at least one name must be given.
 */
const group = (name: string, ...names: string[]): Group => {
  const userIds = names.map((member) => personNamed(member).id)
  return { id: newId(), name, managerId: userIds[0]!, userIds, frozen: false }
}

/** The first of each manages it. */
export const groups = records(() => [
  group('北门班组', '李清', '赵建国', '王敏', '周立', '陈晓芸', '孙浩'),
  group('外包保洁组', '黎明辉', '贺春花', '赖红梅', '龚爱琴', '汪秀英'),
  group('国庆安保协调', '李清', '周立', '康胜利', '顾晓燕', '汪秀英', '程建军', '林静')
])

/** The group, for its members alone. */
export function groupOf(user: Person, id: string): Group {
  const group = found(groups, id, '该工作组不存在')
  allow(group.userIds.includes(user.id), '您不在该工作组中')
  return group
}

/**
 * The same group gives different replies: isManager is true only when the viewer's id equals
 * managerId.
 */
function shown({ id, name, managerId, userIds, frozen }: Group, user: Person): WorkGroup {
  const userList = userIds.map(personOf).map((person) => ({
    userId: person.id,
    name: person.name,
    avatar: person.avatar,
    mainPostName: person.postName,
    cid: `phone-${person.id}`
  }))
  const status = frozen ? 'DISABLE' : 'NORMAL'
  return { id, name, peopleNum: userIds.length, status, isManager: managerId === user.id, userList }
}

export const groupOperations = handlers({
  'api/app/work/workGroupApi/list': ({ data: { search = '' }, user }) =>
    groups.filter(({ name, userIds }) => userIds.includes(user.id) && name.includes(search)).map((group) => shown(group, user)),
  'api/app/work/workGroupApi/get': ({ data, user }) => shown(groupOf(user, data.id), user),
  'api/app/work/workGroupApi/save'({ data: { id, name, userIds }, user }) {
    if (!name.trim()) throw new Refusal('请输入工作组名称')
    if (!id) {
      // The creator goes first and so becomes manager. Ids are turned into strings before the Set,
      // so user '7' choosing [7, 8] gives ['7', '8'], not three members.
      const members = [...new Set([user.id, ...userIds.map(String)])]
      // Counted after duplicates are gone, so choosing only oneself is refused as well.
      if (members.length < 2) throw new Refusal('请选择工作组成员')
      groups.push({ id: newId(), name, managerId: user.id, userIds: members, frozen: false })
      return shown(groups.at(-1)!, user)
    }
    const group = groupOf(user, id)
    // Changes the stored group in place, leaving managerId and frozen as they were. The manager is
    // put back even if the sent list leaves them out.
    Object.assign(group, { name, userIds: [...new Set([group.managerId, ...userIds.map(String)])] })
    return shown(group, user)
  },
  'api/app/work/workGroupApi/disable'({ data, user }) {
    const group = groupOf(user, data.id)
    allow(group.managerId === user.id, '只有群主可以操作')
    // The status is compared as text: 'true' unfreezes the group, and any other value freezes it.
    group.frozen = data.status !== 'true'
    return shown(group, user)
  }
})
