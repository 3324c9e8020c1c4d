/*
 * Builds the units, departments and people once, when the module loads, by walking the staff table
 * from top to bottom. Ids are running numbers, so a name inserted in the middle shifts the id of
 * everybody after it. The loop also links each person to a leader, and leads later climbs those
 * links. The accounts look people up by name and therefore have to come after the loop.
 */
import type { UserRef } from '../../src/shared/people/people'

interface Department {
  id: string
  deptName: string
  unitId: string
}

interface Unit {
  id: string
  unitName: string
  isExternal: boolean
}

export interface Person {
  id: string
  name: string
  phoneNumber: string
  loginName: string
  avatar: string
  jobNo: string
  sexComment: '男' | '女'
  unitId: string
  deptId: string
  deptName: string
  postName: string
  /** Who approves first what this person asks for. */
  leaderId: string
}

/**
 * Names by post, several in one text parted by single spaces. Posts count in the order written,
 * since that order decides who leads whom.
 */
interface Staff {
  [post: string]: string
}

/** Department by department: who does what there. The first of each department leads it. */
const staff: Record<string, Record<string, Staff>> = {
  云岭风景区: {
    管理办公室: { 总经理: '沈致远', 副总经理: '高云山', 办公室主任: '林静', 行政专员: '吴倩 郑晓' },
    安保部: {
      部门经理: '李清',
      班组长: '周立',
      安保员: '王敏 赵建国 马国强 陈晓芸 孙浩 何伟 罗志刚 唐峰 韩磊 曹阳 邓军 彭勇',
      监控员: '谢琳 董燕'
    },
    票务部: { 票务经理: '蒋丽娟', 票务班长: '余娜', 售票员: '苏婷 潘月 杜雪', 检票员: '戴鹏 夏明 钟玲' },
    保洁部: { 保洁主管: '汪秀英', 保洁员: '田桂芳 任玉兰 姜红 范素珍 方淑华 石翠萍' },
    工程维保部: {
      工程经理: '程建军',
      维修班长: '金大勇',
      电工: '陆海 郝斌',
      管道工: '孔祥',
      网络工程师: '白宇',
      仓库管理员: '崔敏'
    },
    车辆运营部: { 车队队长: '康胜利', 观光车司机: '毛军 邱林 秦川 江涛', 调度员: '史慧' },
    游客服务中心: { 服务中心主任: '顾晓燕', 导游: '侯佳 邵婷 孟洁', 客服专员: '龙梅 万芳' }
  },
  安和物业: {
    外包保洁组: { 项目负责人: '黎明辉', 外包保洁员: '贺春花 赖红梅 龚爱琴' }
  }
}

/**
 * One of these characters anywhere in a name is enough for 女; check a new name against them.
 */
const women = /[敏芸琳燕静倩晓丽娟娜婷月雪玲英芳兰红珍华萍慧佳洁梅花琴]/

export const units: Unit[] = []
export const departments: Department[] = []
export const people: Person[] = []

for (const [unitName, unitDepartments] of Object.entries(staff)) {
  const unitId = String(units.length + 1)
  units.push({ id: unitId, unitName, isExternal: unitId !== '1' })
  for (const [deptName, posts] of Object.entries(unitDepartments)) {
    // Counts on across units: the first department is 101, and the second unit's only one is 108.
    const deptId = String(100 + departments.length + 1)
    departments.push({ id: deptId, deptName, unitId })
    // Taken before anybody of the department is added, so it is the id its first person is about
    // to get.
    const headId = String(people.length + 1)
    let leaderId = headId
    for (const [postName, names] of Object.entries(posts)) {
      for (const name of names.split(' ')) {
        const number = people.length + 1
        const id = String(number)
        // In the second department, 6 is the head and answers to 1, 7 has a 班 post and answers to
        // 6, and 8 to 21 answer to 7.
        people.push({
          id,
          name,
          phoneNumber: `138${String(number).padStart(8, '0')}`,
          loginName: `u${String(number).padStart(3, '0')}`,
          avatar: '',
          jobNo: `YL${String(number).padStart(4, '0')}`,
          sexComment: women.test(name) ? '女' : '男',
          unitId,
          deptId,
          deptName,
          postName,
          leaderId: id === headId ? '1' : /班/.test(postName) ? headId : leaderId
        })
        // Follows the push, so it takes effect for the names after this one, including those in
        // later posts of the department.
        if (/班/.test(postName)) leaderId = id
      }
    }
  }
}

/** A person as the contacts show them. Their number is on their card, for whoever may phone them. */
export const userRefOf = ({ id, name, avatar, postName, deptId, deptName }: Person): UserRef => {
  return { id, name, avatar, postName, deptId, deptName }
}

/**
 * Takes the first match. As accounts calls it while loading, renaming one of those people in staff
 * alone stops the module from loading.
 */
export function personNamed(name: string): Person {
  const person = people.find((candidate) => candidate.name === name)
  if (!person) throw new Error(`Nobody is called ${name}`)
  return person
}

export function personOf(id: string): Person {
  const person = people.find((candidate) => candidate.id === id)
  if (!person) throw new Error(`Nobody has the id ${id}`)
  return person
}

/** Whether somebody leads the other, or those who do. */
export function leads(leader: Person, { leaderId, id }: Person): boolean {
  // The climb ends at person 1, whose leaderId is their own id. Person 8 answers to 7, 7 to 6 and
  // 6 to 1, so for 8 this is true of 7, 6 and 1, and false of 9.
  return leaderId === leader.id || (leaderId !== id && leads(leader, personOf(leaderId)))
}

/** The accounts to try the app with. All accounts share one password. */
export const password = 'halvren'
export const accounts = {
  guard: personNamed('王敏'),
  manager: personNamed('李清'),
  technician: personNamed('陆海'),
  driver: personNamed('毛军'),
  external: personNamed('贺春花')
}
