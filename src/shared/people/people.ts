/** One person of the contacts. */
export interface UserRef {
  id: string
  name?: string
  avatar?: string
  postName?: string
  deptId?: string
  deptName?: string
}

/** The signed-in user's own record. */
export interface UserProfile {
  id: string
  name: string
  avatar: string
  deptId: string
  deptName: string
  mainPostName: string
  jobNo: string
  phoneNumber: string
  sexComment: string
  /** All that it says is that there is one. */
  password?: string
}

export interface DeptRef {
  id: string
  deptName?: string
}

interface DeptGroup extends DeptRef {
  userList: UserRef[]
}

/** A unit with its departments and their people. */
export interface UnitContacts {
  id: string
  unitName: string
  peopleNum: number
  /** The signed-in user manages the unit. */
  isManager: boolean
  deptList: DeptGroup[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/get': Get<Nothing, UserProfile>
    /** Without a unit, that of the signed-in user. */
    'api/app/user/contactsApi/contacts': Get<{ unitId?: string }, UnitContacts>
    'api/app/user/contactsApi/contactsByLetter': Get<{ searchText: string }, UserRef[]>
    /** Both take the ids of the people as bare text, joined by commas. */
    'api/app/user/contactsApi/saveStarUser': Once<Post<string, null>>
    'api/app/user/contactsApi/deleteStarUser': Once<Post<string, null>>
  }
}
