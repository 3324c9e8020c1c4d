/** What the contacts tell of a colleague. */
export interface ContactProfile {
  id: string
  name: string
  avatar: string
  sex: '男' | '女'
  postName: string
  deptName: string
  jobNo: string
  /** Only where the user may phone this person. */
  phoneNumber?: string
  cid?: string
  isStarUser: boolean
  /** It is the user's own. */
  myself: boolean
  showAssessment: boolean
  isPhone: boolean
  qualitityDataList: { typeName: string; value: number }[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/user/contactsApi/getUserInfo': Get<{ staffId: string }, ContactProfile>
    /** Asks a colleague to allow calls. */
    'api/app/user/contactsApi/applyUserAuthority': Once<Post<{ targetUserId: string }, null>>
  }
}
