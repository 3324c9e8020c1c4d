import { createGlobalState } from '@vueuse/core'
import { computed, watch } from 'vue'
import { openPage } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { askWhile } from '@/core/polling'
import { getResult, type RequestOptions } from '@/core/requests'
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
interface SecurityEventPush {
  id: string
  event: Pick<SecurityEvent, 'id' | 'title' | 'address' | 'securityTypeComment'>
}

/** A push as it arrives. */
type Alert = Received<SecurityEventPush>

/**
 * Whether it is to be shown now. It `waits` while the user reads about an event if it was there before, and is `away` once
 * they have dealt with it: the back end may still list it, and does so again should it not have heard of that.
 */
type Turn = 'now' | 'waits' | 'away'

/** What came last is shown first. */
const queue = personalRef<readonly { alert: Alert; turn: Turn }[]>([])

const due = computed(() => queue.value.filter(({ turn }) => turn === 'now'))

/** The one alert that lies over the app. */
export const shownAlert = computed(() => (isLogin() ? due.value[0]?.alert : undefined))
/** How many there are behind it. */
export const alertsBehind = computed(() => due.value.length - 1)

function turnAll(from: Turn, to: Turn) {
  queue.value = queue.value.map((entry) => (entry.turn === from ? { ...entry, turn: to } : entry))
}

function turn(alert: Alert, to: Turn) {
  queue.value = queue.value.map((entry) => (entry.alert.id === alert.id ? { ...entry, turn: to } : entry))
}

async function getEventList(options: RequestOptions = { quiet: true }) {
  const reply = await getResult('api/app/security/securityEventPushApi/list', {}, options)
  if (!reply || options.signal?.aborted) return
  const alerts = reply.data ?? []
  const known = queue.value.filter(({ alert }) => alerts.some(({ id }) => id === alert.id))
  const fresh = alerts.filter(({ id }) => !known.some(({ alert }) => id === alert.id))
  queue.value = [...fresh.map((alert) => ({ alert, turn: 'now' as const })), ...known]
}

const pause = 5000
const detailsPage = 'pages/security/details/details'

/** As long as the app is in sight, whoever must react hears of an emergency within seconds. */
export const followAlerts = createGlobalState(() => {
  askWhile(
    () => inForeground.value && isLogin(),
    async (options) => {
      const asked = performance.now()
      await getEventList(options)
      // A question that hung has taken its pause.
      return Math.max(asked + pause - performance.now(), 0)
    }
  )
  watch(inForeground, () => turnAll('away', 'now'))
  watch(
    () => topPage.value?.path === detailsPage,
    (reading) => (reading ? turnAll('now', 'waits') : turnAll('waits', 'now')),
    { flush: 'sync' }
  )
})

/** Puts the alert away until the app is next opened. */
export const closeAlert = (alert: Alert) => turn(alert, 'away')

export async function silenceAlert(alert: Alert) {
  turn(alert, 'away')
  if (!(await getResult('api/app/security/securityEventPushApi/close', { id: alert.id }))) turn(alert, 'now')
}

/** Whoever hurries to help doesn't wait until the back end knows. */
export function openAlert(alert: Alert) {
  turn(alert, 'away')
  void getResult('api/app/security/securityEventPushApi/info', { id: alert.id }, { quiet: true })
  openPage(`/${detailsPage}`, { id: alert.event?.id ?? '', eventId: alert.id })
}
