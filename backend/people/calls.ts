/*
 * Keeps who has asked to phone whom, and decides who may. A request enters the shared list as not
 * granted, the called person answers by changing that same record, and the next mayCall reads the
 * answer. Leading the other, or the other being in command, opens a call without any record, so
 * the list decides just the remaining cases.
 */
import type { CallPermission } from '../../src/areas/people/contacts/api'
import { inCommand, securityTypes } from '../emergencies/types.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { hoursAgo, minuteText } from '../moments.ts'
import { tell } from '../messages/notices.ts'
import { found, newId, pageOf, records } from '../records.ts'
import { accounts, leads, personNamed, personOf, units, type Person } from './people.ts'

interface Permission {
  id: string
  /** Who may or may not call whom. */
  callerId: string
  calledId: string
  date: Date
  /**
   * False from the request until the called person agrees, and again once they take it back;
   * mayCall accepts nothing but true.
   */
  granted: boolean
}

const permission = (caller: Person, called: Person, date: Date, granted: boolean): Permission => {
  return { id: newId(), callerId: caller.id, calledId: called.id, date, granted }
}

/** Newest first. */
const permissions = records(() => [
  permission(personNamed('顾晓燕'), accounts.manager, hoursAgo(30), true),
  permission(personNamed('康胜利'), accounts.manager, hoursAgo(75), false)
])

const permissionsOf = ({ id }: Person) => permissions.filter(({ calledId }) => calledId === id)

/** How many wait for an answer. */
export const askedToCall = (user: Person) => permissionsOf(user).filter(({ granted }) => !granted).length

const isInCommand = ({ id }: Person) => securityTypes.flatMap(inCommand).some((leader) => leader.id === id)

/** Whoever works under the caller, is in command in an emergency, or has allowed it, can be phoned. */
export const mayCall = (caller: Person, called: Person) =>
  leads(caller, called) ||
  isInCommand(called) ||
  permissions.some(({ callerId, calledId, granted }) => granted && callerId === caller.id && calledId === called.id)

function shown({ id, callerId, date, granted }: Permission): CallPermission {
  const { avatar, name: userName, deptName: userDept, unitId } = personOf(callerId)
  const { unitName: userUnit } = found(units, unitId)
  // day is cut from the minute text, so it relies on that text opening with a ten-character date.
  return { id, avatar, userName, userDept, userUnit, day: minuteText(date).slice(0, 10), phoneAuthority: granted }
}

export const callOperations = handlers({
  'api/app/user/contactsApi/applyUserAuthority'({ data, user, now }) {
    const called = personOf(data.targetUserId)
    // Matches the pair in this direction whatever the answer was, so applying twice never adds a
    // second record.
    const known = permissions.find(({ callerId, calledId }) => callerId === user.id && calledId === called.id)
    if (known && !known.granted) throw new Refusal('已经申请过，请等待对方同意')
    if (known) throw new Refusal('对方已允许您拨打电话')
    // Goes to the front because userAuthorityList pages the list in stored order.
    permissions.unshift(permission(user, called, now, false))
    tell(called, { title: '通讯权限', content: `${user.name}申请与您语音通话`, subType: 'CHAT_AUTHORITY' })
    return null
  },
  'api/app/user/contactsApi/userAuthorityList'({ data, user }) {
    const page = pageOf(permissionsOf(user), data)
    return { ...page, content: page.content.map(shown) }
  },
  'api/app/user/contactsApi/updateUserAuthority'({ data, user }) {
    const permission = found(permissions, data.id)
    // Stands before the change, since the answer belongs to the called person and not to the
    // caller.
    allow(permission.calledId === user.id)
    permission.granted = data.authorization
    const content = `${user.name}${data.authorization ? '允许' : '不再允许'}您拨打电话`
    tell(personOf(permission.callerId), { type: 'SYSTEM', title: '通讯权限', content, subType: '' })
    return null
  },
  'api/app/user/contactsApi/deleteUserAuthority'({ data, user }) {
    // Records addressed to others stay even if their ids are listed. Once a pair is gone, its
    // caller can apply anew.
    const kept = permissions.filter(({ id, calledId }) => calledId !== user.id || !data.ids.includes(id))
    // Refilled in place, because the constant array is what the other functions here read.
    permissions.splice(0, permissions.length, ...kept)
    return null
  }
})
