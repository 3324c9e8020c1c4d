import type { PageData, PageRequest } from '@/core/paging'

/** Somebody on a watch list whom a camera has seen. */
export interface KeyPerson {
  id: string
  name: string
  sex: string
  faceGroupName: string
  /** When they came into the scenic area */
  travelDate: string
  eventDate: string
  address: string
  card: string
  /** What the camera took of the face and of the scene, and the picture of the watch list */
  facePicUrl: string
  bkgPicUrl: string
  priorityUserImageUrl: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/base/priorityUser/list': Get<PageRequest & { search: string }, PageData<KeyPerson>>
    'api/app/base/priorityUser/info': Get<{ id: string }, KeyPerson>
  }
}
