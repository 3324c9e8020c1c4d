import type { ChatKey, ChatMessage } from '@/shared/chat/chat'
import type { WorkGroup } from '@/shared/chat/groups'

export interface ComplaintTarget {
  /** A person or a group */
  type: 'SYS_USER' | 'WORK_GROUP'
  defendantUserId: string
}

interface ChatSearch extends ChatKey {
  search: string
  /** YYYY-MM-DD */
  day: string
  type: 'TEXT' | 'FILE'
}

interface ChatComplaint {
  defendantType: ComplaintTarget['type']
  defendantUserId: string
  complainTypeId: string
  complainReason: string
  complainimages: string
}

declare module '@/core/operations' {
  interface Operations {
    /** Texts as a list, pictures and videos under headings. */
    'api/app/system/message/searchMessage': Get<ChatSearch, ChatMessage[] | Record<string, ChatMessage[]>>
    'api/app/system/message/complainTypeOptions': Get<Nothing, { id: string; name: string }[]>
    'api/app/system/message/complain': Once<Post<ChatComplaint, null>>
    'api/app/work/workGroupApi/list': Get<{ search: string }, WorkGroup[]>
    /** Freezes a group, or with `true` lets it go on. */
    'api/app/work/workGroupApi/disable': Get<{ id: string; status: boolean }, WorkGroup>
  }
}
