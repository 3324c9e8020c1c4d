import type { PageData } from '@/core/paging'

/** Whom a conversation is with: one person or a group. */
export interface ChatKey {
  userId?: string
  groupId?: string
}

/** The other in a conversation of two, as its page is opened with them. */
export interface ChatPeer {
  userId: string
  name?: string
}

export type ChatMessageType = 'TEXT' | 'IMAGE' | 'VIDEO' | 'VOICE'

export interface ChatMessage {
  id: string
  /** YYYY-MM-DD HH:MM, with or without seconds */
  createTime: string
  messageType: ChatMessageType
  /** The text, or the address of the file. */
  content: string
  isMine: boolean
  status: 'READ' | 'UNREAD'
  /** Who wrote it. */
  userId: string
  userName: string
  avatar: string
  /** Width and height of a picture or video in pixels, with a comma between. */
  size?: string
  /** Address of a video's picture. */
  cover?: string
  /** Length of a recording in seconds. */
  duration?: number
}

interface History extends ChatKey {
  pageNumber: 1
  pageSize: number
  /** Asks for those before this one. */
  messageId?: string
  /** Waits for what is new. */
  type?: 'NEW'
}

declare module '@/core/operations' {
  interface Operations {
    /** The newest messages, oldest first. */
    'api/app/system/message/getMessage': Get<History, PageData<ChatMessage>>
    /** Answers the message as it was stored. */
    'api/app/system/message/sendMessage': Post<ChatKey & { content: string; type?: ChatMessageType }, ChatMessage>
  }
}
