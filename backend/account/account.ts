import { randomUUID } from 'node:crypto'
import { handlers, Refusal } from '../handlers.ts'
import { password, people, units, type Person } from '../people/people.ts'
import { openSessions } from './sessions.ts'

/** The password is there for the app to leave alone. */
const userOf = ({ id, name, phoneNumber, avatar, loginName }: Person) =>
  ({ id, name, phoneNumber, avatar, loginName, password: '******' })

export const account = handlers({
  'api/app/user/public/login/account'({ data }) {
    const person = people.find(({ phoneNumber, loginName }) => [phoneNumber, loginName].includes(data.username ?? ''))
    if (!person || data.password !== password) throw new Refusal('用户名或密码错误')
    const jwt = randomUUID()
    openSessions.set(jwt, person.id)
    const isExternalUnit = units.some(({ id, isExternal }) => id === person.unitId && isExternal)
    return { jwt, user: userOf(person), isExternalUnit }
  },
  'api/app/user/logout'({ token }) {
    openSessions.delete(token)
    return null
  }
})
