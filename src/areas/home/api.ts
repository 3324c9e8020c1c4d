/*
 * Types the message index and declares the operations that fetch it and the user's common and
 * recent functions. The declarations merge into the shared Operations interface.
 */
import type { FunctionItem } from '@/shared/functions/api'
import type { NoticeChannel } from '@/shared/notices/notices'

/** The last message of a chat. */
export interface MessageSummary {
  id: string
  messageType: 'USER' | 'GROUP' | 'CUSTOMER_SERVICE'
  messageTypeComment: string
  targetUserId?: string
  targetUserName?: string
  targetAvatar?: string
  groupId?: string
  groupName?: string
  content: string
  friendlyDisplay: string
  newMessageNum: number
}

export interface MessageIndex {
  /**
   * A channel may have no entry, so read a missing count as undefined, not 0.
   */
  workMessage: Partial<Record<NoticeChannel, number>>
  userMessage: MessageSummary[]
}

declare module '@/core/operations' {
  // workbench/api.ts declares two of these keys as well; TypeScript demands identical types for
  // them, so change both together.
  interface Operations {
    'api/app/functions/functionsApi/getWorkbenchCommonFunctions': Get<Nothing, FunctionItem[]>
    'api/app/functions/functionsApi/getRecentUse': Get<Nothing, FunctionItem[]>
    'api/app/system/message/getMessageIndexByType': Get<Nothing, MessageIndex>
  }
}
