/*
 * Maps the paths of the emergency pages to components, each behind a dynamic import. The type
 * argument of `page` states which parameters a path is opened with, and a path without one
 * declares none. The block at the end derives its entries from the table's own type, so a path
 * added to or taken from the table changes `Pages` without a second list.
 */
import type { RoutesOf } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { page } from '@/platform/pages'
import type { SecurityEventType } from '@/shared/emergencies/events'
import type { SecurityType } from './api'

/**
 * One value stands under two paths of the table, so both open the same page and a change here
 * reaches both.
 */
const emergencyTypes = page(() => import('./EmergencyTypesPage.vue'))

/**
 * The report page takes the whole kind of emergency, not its id, so whoever opens it must already
 * hold the row as it was received.
 */
export const routes = {
  'pages/sos/sosindex': emergencyTypes,
  'pages/security/index/index': emergencyTypes,
  'pages/security/security': page<{ item: Received<SecurityType> }>(() => import('./EmergencyReportPage.vue')),
  /** The `id` of these four is that of a kind of emergency. */
  'pages/security/audio/audio': page<{ id: string }>(() => import('./VoiceReportPage.vue')),
  'pages/security/newest': page<{ id: string }>(() => import('./LatestEventPage.vue')),
  'pages/security/group/group': page<{ id: string }>(() => import('./CommandGroupPage.vue')),
  'pages/security/richText/richText': page<{ id: string }>(() => import('./InstructionsPage.vue')),
  'pages/security/recordList/recordList': page(() => import('./HistoryPage.vue')),
  /** `eventId` is the alert's that led there. */
  'pages/security/details/details': page<{ id: string; eventId?: string; eventType?: SecurityEventType }>(
    () => import('./EventPage.vue')
  ),
  'pages/security/recordList/video/video': page<{ url: string }>(() => import('./VideoPage.vue')),
  'pages/security/level/list': page(() => import('./tasks/EventTasksPage.vue')),
  'pages/security/level/details': page<{ id: string; type?: 'ING' | 'FINISHED' }>(() => import('./tasks/EventTaskPage.vue')),
  'pages/security/level/add': page<{ eventTaskId: string }>(() => import('./tasks/LogFormPage.vue')),
  'pages/security/camera/cameraList/cameraList': page(() => import('./cameras/CamerasPage.vue')),
  'pages/security/camera/details/details': page<{ url: string; streamId?: string }>(() => import('./cameras/CameraPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
