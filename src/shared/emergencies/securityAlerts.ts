import { computed } from 'vue'
import { openPage } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { getResult } from '@/core/requests'
import { isLogin, personalRef } from '@/core/session'
import { topPage } from '@/platform/pages'

declare module '@/core/operations' {
  interface Operations {
    'api/app/security/securityEventPushApi/list': Get<Nothing, SecurityEventPush[] | null>
    'api/app/security/securityEventPushApi/close': Get<{ id: string }, null>
    'api/app/security/securityEventPushApi/info': Get<{ id: string }, null>
  }
}

/** A security event that the user is to react to. */
export interface SecurityEventPush {
  id: string
  event: { id: string; title: string; address: string; securityTypeComment: string }
}

/** A push as it arrives. */
type Alert = Received<SecurityEventPush>

const pending = personalRef<readonly Alert[]>([])

const detailsPage = 'pages/security/details/details'

/** The one alert that lies over the app. While the user reads about an event, the next one waits. */
export const shownAlert = computed(() =>
  isLogin() && topPage.value?.path !== detailsPage ? pending.value[0] : undefined
)

export async function getEventList() {
  const before = pending.value
  const reply = await getResult('api/app/security/securityEventPushApi/list', {}, { quiet: true })
  if (!reply) return
  // What the user has put away while the list was on its way stays away.
  const putAway = before.filter(({ id }) => !pending.value.some((push) => push.id === id))
  pending.value = (reply.data ?? []).filter(({ id }) => !putAway.some((push) => push.id === id))
}

/** Puts the alert away until the app is next opened. */
export function closeAlert({ id }: Alert) {
  pending.value = pending.value.filter((push) => push.id !== id)
}

export async function silenceAlert(push: Alert) {
  if (!(await getResult('api/app/security/securityEventPushApi/close', { id: push.id }, { masked: true }))) return
  closeAlert(push)
  await getEventList()
}

export async function openAlert(push: Alert) {
  if (!(await getResult('api/app/security/securityEventPushApi/info', { id: push.id }, { masked: true }))) return
  closeAlert(push)
  openPage(`/${detailsPage}`, { id: push.event?.id, eventId: push.id })
}
