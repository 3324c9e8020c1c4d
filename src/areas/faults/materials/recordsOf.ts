import { requisitionKinds, requisitionType } from '@/shared/materials/requisitions'

/** What the records of a `type` are called and where they come from: requisitions, or with 4 all that has been handed out. */
export function recordsOf(text?: string) {
  if (text === '4') {
    const { records, details, dept, day } = requisitionKinds[1]
    return {
      records,
      details,
      dept,
      day,
      type: 4,
      api: 'materialCollectionRecordApi',
      search: '请输入部门/姓名快速检索'
    } as const
  }
  const type = requisitionType(text)
  return { ...requisitionKinds[type], type, search: undefined }
}
