import type { NoticeChannel } from '../notices/notices'

/** What a row of the message pages stands for: a channel of notices, the visitors' complaints or a conversation. */
export type MessageType = NoticeChannel | 'CUSTOMER_SERVICE' | 'GROUP' | 'USER'

/** The newest message of a channel or conversation. */
export interface MessageSummary {
  id: string
  messageType: MessageType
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
