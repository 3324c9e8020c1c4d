import type { TodoCount } from '../cards/api'

/** What waits for the user, what they have dealt with, applied for, and been told of. */
export type TodoType = 'todo' | 'history' | 'mySubmit' | 'copyTask'

declare module '@/core/operations' {
  interface Operations {
    'api/app/approval/commonApi/getApprovalNumberByType': Get<{ approvalModel: TodoType }, TodoCount[]>
  }
}
