/*
 * Types the saving, listing and reading of routine checks. The counts share one shape with the
 * number type left open: they are sent as text and come back as numbers.
 */
import type { PageData, PageRequest } from '@/core/paging'

/** How many vehicles were looked at on a day. */
interface Counts<Count> {
  checkDay: string
  totalNumber: Count
  normalNumber: Count
  abnormalNumber: Count
}

interface RoutineCheck extends Counts<number> {
  id: string
  usersNames: string[]
}

interface RoutineCheckDetails extends Counts<number> {
  /**
   * People have three shapes: ids when saved, names in the list, and names with avatars here.
   */
  users: { name: string; avatar: string }[]
  imageList: string[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/vehicle/vehicleRoutineCheckApi/save': Makes<
      'api/app/vehicle/vehicleRoutineCheckApi/list',
      Post<Counts<string> & { image: string; usersIds: string[] }, null>
    >
    'api/app/vehicle/vehicleRoutineCheckApi/list': Get<PageRequest, PageData<RoutineCheck>>
    'api/app/vehicle/vehicleRoutineCheckApi/get': Get<{ id: string }, RoutineCheckDetails>
  }
}
