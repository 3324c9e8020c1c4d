interface WorkGroupMember {
  userId: string
  name: string
  avatar: string
  mainPostName: string
  /** The id under which push messages reach the member. */
  cid?: string
}

/** A named chat of colleagues. */
export interface WorkGroup {
  id: string
  name: string
  peopleNum: number
  /** Anything but NORMAL is frozen. */
  status: 'NORMAL' | 'DISABLE'
  /** The signed-in user manages the group. */
  isManager: boolean
  userList: WorkGroupMember[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/work/workGroupApi/get': Get<{ id: string }, WorkGroup>
    /** Without an id, a new group. */
    'api/app/work/workGroupApi/save': Makes<
      'api/app/work/workGroupApi/list',
      Post<{ id?: string; name: string; userIds: readonly string[] }, WorkGroup>
    >
  }
}
