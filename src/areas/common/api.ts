import type { DeptRef, UserRef } from '@/shared/people/people'

export interface UnitDepartments {
  id: string
  unitName: string
  deptList: DeptRef[]
}

declare module '@/core/operations' {
  interface Operations {
    /** Takes the ids of the people, joined by commas. */
    'api/app/user/contactsApi/saveStarUser': Post<string, null>
    'api/app/common/commonApi/selectUnitOrDept': Get<{ searchText?: string }, UnitDepartments[]>
    'api/app/common/commonApi/getHelpCenter': Get<{ code: string }, { content: string }>
  }
}

declare module '@/core/navigation' {
  interface PageResults {
    pageCommon_addUser: UserRef[]
    pageCommon_search: UserRef[]
    pageCommon_showUserList: UserRef[]
    pageCommon_selectDept: DeptRef[]
  }
}
