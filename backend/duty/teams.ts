/*
 * Keeps the teams of staff and lets those with the right to manage teams list, open and save them.
 * A team stores just the ids of its managers and members; rowOf and refsOf look the people up on
 * each request, so the answers follow the current data of people. Saving changes the shared list
 * in place.
 */
import { mayUse } from '../home/functions.ts'
import { allow, Envelope, handlers } from '../handlers.ts'
import { dayAt, momentText } from '../moments.ts'
import { people, personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { allowName, found, newId, records } from '../records.ts'

interface Team {
  id: string
  name: string
  managerIds: string[]
  userIds: string[]
  createTime: string
}

/**
 * Expects full names with one space between them, each known to personNamed.
 */
export const idsOf = (names: string) => names.split(' ').map((name) => personNamed(name).id)

/**
 * The days count backwards: 120 means created 120 days ago.
 */
const team = (days: number, name: string, managers: string, staff: string): Team => ({
  id: newId(),
  name,
  managerIds: idsOf(managers),
  userIds: idsOf(staff),
  createTime: momentText(dayAt(-days, '09:20'))
})

export const teams = records(() => [
  team(120, '北门班组', '周立', '王敏 赵建国 孙浩 陈晓芸 何伟'),
  team(118, '西线班组', '周立', '唐峰 韩磊 曹阳 邓军 彭勇'),
  team(90, '监控班组', '周立 李清', '谢琳 董燕'),
  team(60, '检票班组', '余娜', '戴鹏 夏明 钟玲'),
  team(30, '索道维保班组', '金大勇', '陆海 郝斌 孔祥 白宇')
])

/**
 * Managers aren't counted in peopleNum: a team with one manager and five members shows 5.
 */
const rowOf = ({ id, name, managerIds, userIds, createTime }: Team) => ({
  id,
  name,
  peopleNum: userIds.length,
  managerNames: managerIds.map((userId) => personOf(userId).name).join('、'),
  createTime
})

const refsOf = (ids: string[]) => ids.map((id) => userRefOf(personOf(id)))

/** Those who lead teams see all of them, and who is in them. */
const allowTeams = (user: Person) => allow(mayUse(user, 'BANZUGUANLI'))

export const teamOperations = handlers({
  'api/app/work/schedulingGroupApi/list'({ user }) {
    allowTeams(user)
    return teams.map(rowOf)
  },
  'api/app/work/schedulingGroupApi/get'({ data, user }) {
    allowTeams(user)
    const team = found(teams, data.id, '班组不存在')
    return { ...rowOf(team), managers: refsOf(team.managerIds), users: refsOf(team.userIds) }
  },
  'api/app/work/schedulingGroupApi/save'({ data: { id, ...form }, user, now }) {
    // The id is taken out of the form, so that what remains can be written over a team without
    // touching its id.
    allowTeams(user)
    allowName(teams, { id, name: form.name })
    // Changes the stored team itself; fields that the form doesn't carry, such as createTime,
    // stay.
    if (id) Object.assign(found(teams, id, '班组不存在'), form)
    else teams.unshift({ ...form, id: newId(), createTime: momentText(now) })
    return null
  },
  'api/app/work/schedulingGroupApi/postList'({ user }) {
    allowTeams(user)
    // Each post of the user's own department once, in the order in which people first mention it.
    const posts = [...new Set(people.filter(({ deptId }) => deptId === user.deptId).map(({ postName }) => postName))]
    const isFor = (postName: string) => (team: Team) => team.userIds.some((id) => personOf(id).postName === postName)
    // Counts teams, not people: five members with the same post in one team add 1. Managers don't
    // count. The ids are mere positions in this answer.
    const data = posts.map((name, index) => ({ id: `${index + 1}`, name, number: teams.filter(isFor(name)).length }))
    // The department's name travels beside the data, hence the explicit Envelope.
    return new Envelope({ data, deptName: user.deptName })
  },
  'api/app/work/schedulingGroupApi/allGroup': () => teams.map(({ id, name }) => ({ value: id, text: name })),
  'api/app/work/schedulingGroupPlanApi/getGroupUser'({ data, user }) {
    allowTeams(user)
    return refsOf(found(teams, data.groupId, '班组不存在').userIds)
  }
})
