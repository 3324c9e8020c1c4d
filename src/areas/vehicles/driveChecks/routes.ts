import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'

/** A vehicle is typed, read from a photo that waits on the phone under its name, or that of an earlier check. */
interface Opened {
  type: 'input' | 'scan' | 'record'
  /** The cells, joined by commas */
  plateNum?: string
  driveMileage?: string
  mileageImage?: string
  plateImage?: string
  id?: string
}

export const routes = {
  'pages/index/workList/checkCar/index': page(() => import('./DriveCheckPage.vue')),
  'pages/index/workList/checkCar/confirmCarNum': page<Opened>(() => import('./ConfirmVehiclePage.vue')),
  'pages/index/workList/checkCar/recordList': page(() => import('./DriveChecksPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
