import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

interface ZoneFacts {
  name: string
  cameraNum: string | number
  postNum: string | number
  scenicSpotId: string
  points: string
}

interface ZoneForm extends ZoneFacts {
  managersIds: string[]
  /** Of the zone that is changed */
  id?: string
}

/** A district in which several units look after security together. */
export interface Zone extends ZoneFacts {
  id: string
  scenicSpotName: string
  /** In square kilometres */
  area: number
  status: 'NORMAL' | 'DISABLED'
  statusComment: string
  userList: UserRef[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/regionApi/list': Get<PageRequest, PageData<Zone>>
    'api/app/work/regionApi/get': Get<{ id: string }, Zone>
    'api/app/work/regionApi/save': Makes<'api/app/work/regionApi/list', Post<ZoneForm, null>>
  }
}
