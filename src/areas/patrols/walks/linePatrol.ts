import type { UserRef } from '@/shared/people/people'
import type { WithPhotos } from '@/shared/walks/photoPoints'
import { createWalk } from '@/shared/walks/walk'

/** A line being walked, and what its report will say. */
interface LinePatrol extends WithPhotos {
  /** Of the line */
  id: string
  inspectionTypeId: string
  userList: UserRef[]
  remark: string
  /** The way to be walked, as soon as it is known */
  planned?: string
}

export const linePatrol = createWalk<LinePatrol>('security_data')
