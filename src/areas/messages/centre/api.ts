import type { PageRequest } from '@/core/paging'
import type { MessageSummary } from '@/shared/chat/messageIndex'
import type { NoticeChannel } from '@/shared/notices/notices'

interface MessageIndex {
  /** How many notices of each channel are unread. */
  workMessage: Partial<Record<NoticeChannel, number>>
  userMessage: MessageSummary[]
}

/** A visitor's complaint that was given to the user. */
export interface ComplaintAssignment {
  id: string
  complaintEventId: string
  customerName: string
  assignTime: string
  eventDescription?: string
  videoUrl?: string
  videoImg?: string
  voiceUrl?: string
  /** Seconds */
  vioceTime?: number
}

export interface ComplaintEvent extends Omit<ComplaintAssignment, 'id' | 'complaintEventId' | 'vioceTime'> {
  videoTime?: number
  voiceTime?: number
  /** Goes back with the answer. */
  remark: string
}

interface ComplaintFeedback {
  eventAssignId: string
  feedbackContent: string
  userId: string
  userName: string
  remark: string
  avatar: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/system/message/getMessageIndexByType': Get<Nothing, MessageIndex>
    'api/app/system/message/getMessageIndex': Get<Nothing, MessageSummary[]>

    // This service doesn't set `error`: its code is 0 where all went well.
    'api/app/customerService/eventList': Get<
      PageRequest & { type: 'LIST'; userId: string },
      null,
      { content: ComplaintAssignment[] }
    >
    'api/app/customerService/eventInfo': Get<{ eventId: string }, ComplaintEvent, ServiceReply>
    'api/app/customerService/eventFeedback': Once<Post<ComplaintFeedback, null, ServiceReply>>
    'api/app/customerService/finishEvent': Once<Post<{ id: string; eventDescription: string }, null, ServiceReply>>
  }
}

interface ServiceReply {
  code: number
  msg: string
}
