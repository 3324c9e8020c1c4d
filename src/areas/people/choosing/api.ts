/*
 * Types two requests: units with their departments, asked for with or without a search text, and a
 * help text fetched by its code.
 */
import type { DeptRef } from '@/shared/people/people'

interface UnitDepartments {
  id: string
  unitName: string
  deptList: DeptRef[]
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/common/commonApi/selectUnitOrDept': Get<{ searchText?: string }, UnitDepartments[]>
    'api/app/common/commonApi/getHelpCenter': Get<{ code: string }, { content: string }>
  }
}
