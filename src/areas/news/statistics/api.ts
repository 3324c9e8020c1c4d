import type { PageData, PageRequest } from '@/core/paging'

interface ChapterStatistics {
  publishNumber: number
  totalViewNumber: number
  appViewNumber: number
  /** Through other channels. */
  otherViewNumber: number
  likeNumber: number
  collectionNumber: number
  commentNumber: number
  shareNumber: number
  /** On average, in words. */
  readTime: string
  videoPlayNumber: number
}

export type BehaviorType = 'like' | 'collect' | 'comment' | 'share' | 'readTime' | 'video'

/** What one reader has done with one article. */
export interface ChapterBehavior {
  chapterId: string
  userName: string
  avatar: string
  pubTime: string
  behaviorType: string
  readTimeStr: string
  comment: string
  /** The article's. */
  image: string
  title: string
  pubDeptName: string
  behaviorTimeStr: string
}

/** A kind of publication, as notices. */
interface ChapterPubType {
  id: string
  name: string
  /** How many articles it has. */
  number: number
}

/** An article with its views, in one field or the other. */
export interface ChapterViewRow {
  id: string
  name: string
  viewNumber?: number
  number?: number
}

interface ChapterViewDetail {
  image: string
  name: string
  sourceDeptName: string
  publishDeptName: string
}

/** What the user may see of an article's readers. */
export interface ReaderPermissions {
  unitPermission: boolean
  readPermission: boolean
  unreadPermission: boolean
}

/** Somebody who has read an article, or hasn't. */
interface ChapterReader {
  avatar: string
  name: string
  postName: string
  deptName: string
  /** How often they have opened it. */
  number: number
  /** In minutes. */
  totalReadTime: number
}

interface Sorted {
  sortName: 'viewNumber' | 'createTime' | ''
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/chapterApi/chapterStatistics': Get<Nothing, ChapterStatistics>
    'api/app/statistics/chapterApi/chapterBehaviorList': Get<PageRequest & { type: BehaviorType }, PageData<ChapterBehavior>>
    'api/app/statistics/chapterApi/pubType': Get<
      { search: string },
      ChapterPubType[],
      Pick<ChapterStatistics, 'publishNumber' | 'totalViewNumber'>
    >
    'api/app/statistics/chapterApi/pubList': Get<
      PageRequest & Sorted & { chapterPubType: string; search: string; sortDirection: 'ASC' | 'DESC' | '' },
      PageData<ChapterViewRow>
    >
    'api/app/statistics/chapterApi/viewList': Get<PageRequest & Sorted & { search: string }, PageData<ChapterViewRow>>
    'api/app/statistics/chapterApi/viewDetail': Get<
      { id: string; chapterPubType?: string },
      ChapterViewDetail,
      ReaderPermissions
    >
    'api/app/statistics/chapterApi/viewUserList': Get<
      { chapterId: string; chapterPubType?: string; deptId: string; type: 'READ' | 'UNREAD' },
      ChapterReader[]
    >
  }
}
