import { useIntervalFn } from '@vueuse/core'
import { computed, watch } from 'vue'
import { openPage } from '@/core/navigation'
import { useOnce } from '@/core/once'
import type { Received } from '@/core/operations'
import { getResult } from '@/core/requests'
import { isLogin, personalRef } from '@/core/session'
import { inForeground, topPage } from '@/platform/pages'
import type { SecurityEvent } from './events'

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
  event: Pick<SecurityEvent, 'id' | 'title' | 'address' | 'securityTypeComment'>
}

/** A push as it arrives. */
type Alert = Received<SecurityEventPush>

const pending = personalRef<readonly Alert[]>([])
/** The ids of those that the user has closed. */
const putAway = personalRef<readonly string[]>([])
/** The ids of those that were there when the user began to read about an event: they wait until that is read. */
const waiting = personalRef<readonly string[]>([])

const detailsPage = 'pages/security/details/details'

/** The one alert that lies over the app. */
export const shownAlert = computed(() =>
  isLogin() ? pending.value.find(({ id }) => !putAway.value.includes(id) && !waiting.value.includes(id)) : undefined
)

let asked = 0

export async function getEventList() {
  const question = (asked += 1)
  const reply = await getResult('api/app/security/securityEventPushApi/list', {}, { quiet: true })
  if (!reply || question !== asked) return
  const alerts = reply.data ?? []
  // The user may just be tapping the one that is shown: another mustn't take its place.
  const shown = alerts.filter(({ id }) => id === shownAlert.value?.id)
  pending.value = [...shown, ...alerts.filter((push) => !shown.includes(push))]
}

/** As long as the app is in sight, whoever must react hears of an emergency within seconds. */
export function followAlerts() {
  const { run: ask } = useOnce(async () => inForeground.value && isLogin() && (await getEventList()))
  useIntervalFn(ask, 3000)
  watch(
    inForeground,
    () => {
      putAway.value = []
      void ask()
    },
    { immediate: true }
  )
  watch(
    () => topPage.value?.path === detailsPage,
    (reading) => (waiting.value = reading ? pending.value.map(({ id }) => id) : []),
    { flush: 'sync' }
  )
}

/** Puts the alert away until the app is next opened. */
export function closeAlert({ id }: Alert) {
  putAway.value = [...putAway.value, id]
}

/** The user has dealt with the alert, of which a list that is on its way doesn't know yet. */
function settle({ id }: Alert) {
  asked += 1
  pending.value = pending.value.filter((push) => push.id !== id)
}

export async function silenceAlert(push: Alert) {
  if (await getResult('api/app/security/securityEventPushApi/close', { id: push.id }, { masked: true })) settle(push)
}

export async function openAlert(push: Alert) {
  if (!(await getResult('api/app/security/securityEventPushApi/info', { id: push.id }, { masked: true }))) return
  settle(push)
  openPage(`/${detailsPage}`, { id: push.event?.id ?? '', eventId: push.id })
}
