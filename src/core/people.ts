/** One person of the contacts. */
export interface UserRef {
  id: string
  name: string
  avatar: string
  postName: string
  deptId?: string
  deptName?: string
  phoneNumber?: string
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
}
