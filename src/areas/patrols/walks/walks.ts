import type { UserRef } from '@/shared/people/people'
import type { WithPhotos } from '@/shared/walks/photoPoints'
import { createWalk } from '@/shared/walks/walk'
import type { PatrolType } from './api'

/** A line being walked, and what its report will say. */
interface LinePatrol extends WithPhotos {
  /** Of the line */
  id: string
  inspectionTypeId: string
  userList: UserRef[]
  remark: string
}

export const linePatrol = createWalk<LinePatrol>('security_data')

/** `id` is that of the log which the back end has opened for the patrol. */
const patrol = (type: PatrolType) => createWalk<{ id: string }>(`storage_patrolPoints_${type}`)

export const patrolKinds = {
  SAFETY: { title: '安全巡查', types: '安全风险等级', walk: patrol('SAFETY') },
  ROAD: { title: '道路巡查', types: '道路异常描述', walk: patrol('ROAD') }
}

export const patrolType = (pageType?: string): PatrolType => (pageType === 'ROAD' ? 'ROAD' : 'SAFETY')
