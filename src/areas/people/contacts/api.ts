import type { PageData, PageRequest } from '@/core/paging'
import type { UserRef } from '@/shared/people/people'

/** Somebody with whom the user often has to do. */
export interface FrequentContact {
  userId: string
  name: string
  avatar: string
  unitName: string
  postName: string
  isStarUser: boolean
  /** How often */
  number?: number
}

/** Whether a colleague may call the user. */
export interface CallPermission {
  id: string
  avatar: string
  userName: string
  userDept: string
  userUnit: string
  day: string
  phoneAuthority: boolean
}

declare module '@/core/operations' {
  interface Operations {
    /** The units whose contacts the user may see. */
    'api/app/user/contactsApi/switchUnit': Get<Nothing, { id: string; name: string }[]>
    'api/app/user/contactsApi/getTopContacts': Get<Nothing, FrequentContact[]>
    'api/app/user/contactsApi/getIntimacy': Get<PageRequest, PageData<FrequentContact>>
    /** The department's name follows those of the ones above it, with commas between. */
    'api/app/user/contactsApi/myDept': Get<Nothing, { deptName: string; userList: UserRef[] }>
    'api/app/user/contactsApi/starUsers': Get<Nothing, UserRef[]>
    'api/app/user/contactsApi/userAuthorityList': Get<PageRequest, PageData<CallPermission>>
    'api/app/user/contactsApi/updateUserAuthority': Post<{ id: string; authorization: boolean; type: 'phone' }, null>
    'api/app/user/contactsApi/deleteUserAuthority': Once<Post<{ ids: readonly string[] }, null>>
  }
}
