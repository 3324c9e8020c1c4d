import type { DeptRef } from '@/shared/people/people'

export interface UnitDepartments {
  id: string
  unitName: string
  deptList: DeptRef[]
}

/** What a maintenance check has found. */
export interface MaintenanceLog {
  logItemList?: { itemName?: string; result?: 'NORMAL' | 'ABNORMAL'; resultComment?: string; content?: string }[]
}

export interface MaintenanceResult {
  id: string
  result?: 'NORMAL' | 'ABNORMAL'
  data?: MaintenanceLog
}

declare module '@/core/operations' {
  interface Operations {
    /** Takes the ids of the people, joined by commas. */
    'api/app/user/contactsApi/saveStarUser': Post<string, null>
    'api/app/common/commonApi/selectUnitOrDept': Get<{ searchText?: string }, UnitDepartments[]>
    'api/app/common/commonApi/getHelpCenter': Get<{ code: string }, { content: string }>
  }
}
