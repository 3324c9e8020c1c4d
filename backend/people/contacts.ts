/*
 * Answers what the contacts pages ask: the user's own profile, the units with their departments
 * and people, one person's card, starred and frequent contacts, and help texts. People and units
 * come from the tables built at start, while the stars are the one list changed here. A card
 * combines several sources: mayCall decides about the phone number, leads about the assessment,
 * and isStar about the star.
 */
import type { FrequentContact } from '../../src/areas/people/contacts/api'
import { chance } from '../chance.ts'
import { messagesBetween } from '../messages/chat.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { found, pageOf, records } from '../records.ts'
import { mayCall } from './calls.ts'
import { accounts, departments, leads, people, personOf, units, userRefOf, type Person } from './people.ts'

/** Whom a user has starred. */
const stars = records(() => [
  { userId: accounts.manager.id, personId: '1' },
  { userId: accounts.manager.id, personId: accounts.guard.id }
])

export const isStar = (user: Person, { id }: Person) => stars.some((star) => star.userId === user.id && star.personId === id)

/** Those with whom the user has most to do, the most first. */
function frequentContacts(user: Person): FrequentContact[] {
  // Invents a number of calls from the two ids, weighted towards the user's own department: a
  // chance of 0.33 gives 6 there (6.6 rounded down) and 1 elsewhere (1.32 rounded down).
  const calls = (other: Person) =>
    Math.floor(chance(Number(user.id), Number(other.id)) * (other.deptId === user.deptId ? 20 : 4))
  // The user is left out by identity, so the object passed in must be the one from people. Whoever
  // has neither messages nor calls drops out before sorting. The sort works on a new array and so
  // leaves the order of people alone; equal numbers stay in that order.
  return people
    .filter((other) => other !== user)
    .map((other) => ({ other, number: messagesBetween(user, other.id) + calls(other) }))
    .filter(({ number }) => number > 0)
    .sort((one, next) => next.number - one.number)
    .map(({ other, number }) => ({
      userId: other.id,
      name: other.name,
      avatar: other.avatar,
      unitName: found(units, other.unitId).unitName,
      postName: other.postName,
      isStarUser: isStar(user, other),
      number
    }))
}

/**
 * The index of each entry feeds the chance behind its score in getUserInfo, so reordering the list
 * moves scores to other names.
 */
const strengths = ['责任心', '执行力', '协作', '专业技能', '出勤']

/**
 * HTML by the code that getHelpCenter receives; a code without an entry is refused there.
 */
const helpTexts: Record<string, string> = {
  DAKA: `<h3>上班打卡</h3><p>到达工作区域后点击“上班打卡”。系统会核对您的位置，<strong>范围之外无法打卡</strong>。</p>
    <h3>下班打卡</h3><p>下班后在工作区域内再次打卡。上班期间App会记录您的轨迹，下班打卡后立即停止。</p>
    <h3>打卡失败怎么办</h3><ul><li>请确认手机定位已开启；</li><li>请走到室外空旷处再试；</li><li>仍然无法打卡时，可以申请补卡。</li></ul>`,
  QIANDAO: `<h3>到岗签到</h3><p>到达岗位后选择所在岗位，点击“到岗签到”。</p>
    <h3>离岗签到</h3><p>离开岗位前点击“离岗签到”。短暂离开也需要签到，返回后请重新到岗。</p>`,
  SHOUJIXIAOXITISHISHEZHI: `<h3>消息提醒</h3><p>本App不向手机发送通知，审批和工单消息请打开App查看。打开App时，应急事件会在几秒内弹出。</p>
    <h3>定位</h3><p>请允许本App在使用期间定位，并打开“精确位置”。巡查开始后可以锁屏，轨迹不会中断。</p>`
}

/**
 * In selectUnitOrDept the search runs over unit name and department name joined, so a unit's name
 * brings up all its departments, and units left without a department are dropped.
 */
export const contacts = handlers({
  'api/app/user/get': ({ user }) => ({
    id: user.id,
    name: user.name,
    avatar: user.avatar,
    deptId: user.deptId,
    deptName: user.deptName,
    mainPostName: user.postName,
    jobNo: user.jobNo,
    phoneNumber: user.phoneNumber,
    sexComment: user.sexComment,
    password: '******'
  }),
  'api/app/user/contactsApi/contacts'({ data, user }) {
    const unit = found(units, data.unitId || user.unitId, '单位不存在')
    // isManager holds in the user's own unit for whoever has person 1 as leader: the heads of
    // departments, but also everybody in the first department, person 1 included.
    return {
      id: unit.id,
      unitName: unit.unitName,
      peopleNum: people.filter(({ unitId }) => unitId === unit.id).length,
      isManager: user.unitId === unit.id && user.leaderId === '1',
      deptList: departments
        .filter(({ unitId }) => unitId === unit.id)
        .map(({ id, deptName }) => ({
          id,
          deptName,
          userList: people.filter(({ deptId }) => deptId === id).map(userRefOf)
        }))
    }
  },
  'api/app/user/contactsApi/contactsByLetter': ({ data }) =>
    people.filter(({ name }) => name.includes(data.searchText)).map(userRefOf),
  'api/app/user/contactsApi/getUserInfo'({ data, user }) {
    // Searched here rather than through personOf, which would throw a plain Error instead of a
    // Refusal with a message for the user.
    const person = people.find(({ id }) => id === data.staffId)
    if (!person) throw new Refusal('该用户不存在')
    const { id, name, avatar, sexComment: sex, postName, deptName, jobNo, phoneNumber } = person
    // When false, the spread below adds nothing, so the card lacks the phoneNumber key altogether
    // instead of carrying an empty one.
    const isPhone = mayCall(user, person)
    // Scores move in half points from 5 upwards: a chance of 0.37 gives 3.7, rounded to 4, halved
    // to 2, so 7.
    return {
      id,
      name,
      avatar,
      sex,
      postName,
      deptName,
      jobNo,
      ...(isPhone && { phoneNumber }),
      isPhone,
      cid: `phone-${id}`,
      isStarUser: isStar(user, person),
      myself: person === user,
      // For whoever leads somebody, and for themselves.
      showAssessment: person === user || leads(user, person),
      qualitityDataList: strengths.map((typeName, index) => ({
        typeName,
        value: 5 + Math.round(chance(Number(id), index) * 10) / 2
      }))
    }
  },
  'api/app/user/contactsApi/myDept': ({ user }) => ({
    deptName: `${found(units, user.unitId).unitName},${user.deptName}`,
    userList: people.filter(({ deptId }) => deptId === user.deptId).map(userRefOf)
  }),
  'api/app/user/contactsApi/getTopContacts': ({ user }) => frequentContacts(user).slice(0, 8),
  'api/app/user/contactsApi/getIntimacy': ({ data, user }) => pageOf(frequentContacts(user), data),
  'api/app/user/contactsApi/starUsers': ({ user }) =>
    stars.filter(({ userId }) => userId === user.id).map(({ personId }) => userRefOf(personOf(personId))),
  'api/app/user/contactsApi/saveStarUser'({ data, user }) {
    // Splitting an empty text would still yield one empty id, on which personOf throws a plain
    // Error.
    allow(Boolean(data), '请选择人员')
    // Ids already starred are skipped. An unknown id throws here, before the push, so a request is
    // stored whole or not at all.
    const added = data.split(',').filter((id) => !isStar(user, personOf(id)))
    stars.push(...added.map((personId) => ({ userId: user.id, personId })))
    return null
  },
  'api/app/user/contactsApi/deleteStarUser'({ data, user }) {
    const removed = data.split(',')
    // Ids are not looked up, so unknown ones simply match nothing. If user 6 has starred 1 and 8
    // and sends 8, the star for 1 stays, as do other users' stars for 8.
    const kept = stars.filter(({ userId, personId }) => userId !== user.id || !removed.includes(personId))
    // Refilled in place, as isStar and starUsers read this same constant array.
    stars.splice(0, stars.length, ...kept)
    return null
  },
  'api/app/user/contactsApi/switchUnit': () => units.map(({ id, unitName }) => ({ id, name: unitName })),
  'api/app/common/commonApi/selectUnitOrDept': ({ data: { searchText = '' } }) =>
    units
      .map(({ id, unitName }) => ({
        id,
        unitName,
        deptList: departments
          .filter(({ unitId, deptName }) => unitId === id && (unitName + deptName).includes(searchText))
          .map((department) => ({ id: department.id, deptName: department.deptName }))
      }))
      .filter(({ deptList }) => deptList.length),
  'api/app/common/commonApi/getHelpCenter'({ data }) {
    const content = helpTexts[data.code]
    if (!content) throw new Refusal('暂无帮助内容')
    return { content }
  }
})
