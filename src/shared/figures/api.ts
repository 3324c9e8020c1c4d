export interface NamedRecord {
  id: string
  name: string
}

declare module '@/core/operations' {
  interface Operations {
    /** The departments whose figures the user may see. */
    'api/app/common/commonApi/userDeptList': Get<Nothing, NamedRecord[]>
  }
}
