/*
 * Keeps a list of security events that people have yet to react to, and hands each user their own
 * entries. Closing removes an entry for good, while info changes nothing.
 */
import type { SecurityEventPush } from '../../src/shared/emergencies/securityAlerts'
import { handlers } from '../handlers.ts'
import { personNamed } from '../people/people.ts'
import { records } from '../records.ts'

/** Who has yet to react to which security event. */
export const securityPushes = records((): (SecurityEventPush & { userId: string })[] => [
  {
    id: '1',
    userId: personNamed('高云山').id,
    event: { id: '1', title: '观景台护栏旁有游客翻越', address: '云岭观景台', securityTypeComment: '游客安全' }
  }
])

export const securityAlerts = handlers({
  'api/app/security/securityEventPushApi/list': ({ user }) => securityPushes.filter(({ userId }) => userId === user.id),
  'api/app/security/securityEventPushApi/close'({ data, user }) {
    // Both the id and the user must match. If nothing does, the request still succeeds without a
    // change, so closing twice does no harm.
    const index = securityPushes.findIndex(({ id, userId }) => id === data.id && userId === user.id)
    if (index >= 0) securityPushes.splice(index, 1)
    return null
  },
  'api/app/security/securityEventPushApi/info': () => null
})
