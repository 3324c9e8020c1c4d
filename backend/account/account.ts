/*
 * Signs people in and out and changes their passwords. A sign-in finds the person, by face or by
 * name and password, then keeps a random token with their id in openSessions; signing out deletes
 * that entry. Each refusal is thrown before anything is stored, so a failed call leaves sessions
 * and passwords as they were.
 */
import { randomUUID } from 'node:crypto'
import type { LoginData } from '../../src/core/operations'
import { handlers, Refusal } from '../handlers.ts'
import { people, personOf, units, type Person } from '../people/people.ts'
import { records } from '../records.ts'
import { changePassword, passwordOf } from './passwords.ts'
import { openSessions } from './sessions.ts'

/** The password is there for the app to leave alone. */
const userOf = ({ id, name, phoneNumber, avatar, loginName }: Person) => ({
  id,
  name,
  phoneNumber,
  avatar,
  loginName,
  password: '******'
})

/** Whose faces are known, the latest last. Every face looks like that. */
const faces = records((): { userId: string }[] => [])

function personSeen(): Person {
  const known = faces.at(-1)
  if (!known) throw new Refusal('未识别到该用户')
  return personOf(known.userId)
}

function personNamedBy({ username = '', password }: Pick<LoginData, 'username' | 'password'>): Person {
  const person = people.find(({ phoneNumber, loginName }) => [phoneNumber, loginName].includes(username))
  // An unknown name and a wrong password get the same answer, which doesn't tell which of them it
  // was.
  if (!person || password !== passwordOf(person)) throw new Refusal('手机号或密码错误')
  return person
}

export const account = handlers({
  'api/app/user/public/login/account'({ data }) {
    const person = data.faceImage ? personSeen() : personNamedBy(data)
    const jwt = randomUUID()
    openSessions.set(jwt, person.id)
    const isExternalUnit = units.some(({ id, isExternal }) => id === person.unitId && isExternal)
    return { jwt, user: userOf(person), isExternalUnit }
  },
  'api/app/user/logout'({ token }) {
    openSessions.delete(token)
    return null
  },
  'api/app/user/editPwd'({ data: { oldPassword, newPassword }, user }) {
    if (oldPassword !== passwordOf(user)) throw new Refusal('旧密码错误')
    // The i flag lets capitals count as letters: ABCD1234 passes, abcdefgh lacks a digit and
    // abc123 is too short.
    if (!/^(?=.*[a-z])(?=.*\d).{8,16}$/i.test(newPassword)) throw new Refusal('密码必须8~16个字符之间，并且同时包含字母和数字')
    changePassword(user, newPassword)
    return null
  },
  'api/app/user/face/registerFace'({ user }) {
    faces.push({ userId: user.id })
    return null
  }
})
