/** A work module as the back end grants it. */
export interface FunctionItem {
  resourceId: string
  code?: string
  name?: string
  /** How much waits there. */
  messageNum?: number
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/functions/functionsApi/saveRecentUse': Post<{ resourceId: string }, null>
  }
}
