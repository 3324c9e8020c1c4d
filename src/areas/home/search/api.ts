import type { PageData, PageRequest } from '@/core/paging'

interface PersonHit {
  avatar: string
  name: string
  starUser: boolean
  unitName: string
  postName: string
}

interface MeetingHit {
  title: string
  time: string
  address: string
}

interface ArticleHit {
  title: string
  listStyle: 'title' | 'imageText' | 'imageList' | 'video'
  deptName: string
  /** Day and time with a blank between them. */
  publishTime: string
  commentNumber: number
  /** Pictures, joined by commas. */
  summaryImgs: string
  videoImg: string
  video: string
  time: string
}

interface ChatHit {
  /** It is that of a group. */
  groupMessage: boolean
  groupId: string
  groupName: string
  targetUserId: string
  targetUserName: string
  targetAvatar: string
  createTime: string
  content: string
}

interface TaskHit {
  label: string
  typeName: string
  assigneeLabel: string
  /** The key of its page among the work pages. */
  type: string
}

interface FunctionHit {
  resourceId: string
  code: string
  name: string
}

/** What is found. Its kind says which fields it has. */
export interface SearchHit extends Partial<PersonHit & MeetingHit & ArticleHit & ChatHit & TaskHit & FunctionHit> {
  id?: string
}

interface SearchKind {
  /** Its key. */
  name: string
  comment: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/search/searchType': Get<Nothing, SearchKind[]>
    /** The first hits of each kind, in the order of the kinds. */
    'api/search/searchTop': Get<{ search: string }, { data: SearchHit[] }[]>
    'api/search/searchList': Get<PageRequest & { search: string; type: string }, null, PageData<SearchHit>>
  }
}
