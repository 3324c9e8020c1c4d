import type { PageData, PageRequest } from '@/core/paging'
import type { ChapterSummary } from '@/shared/news/chapters'

/** A channel. */
export interface ChapterType {
  id: string
  name: string
}

interface ChapterCategory extends ChapterType {
  /** The second level. */
  children: ChapterType[]
}

interface UserChannels {
  userChannel: ChapterType[]
  recommendedChannel: ChapterType[]
}

/** What the user has done with the articles of a list. */
export type OwnListType = 'collection' | 'praise' | 'comment' | 'share'

interface ChapterDetail {
  id: string
  title: string
  deptName: string
  publishTime: string
  /** HTML */
  content: string
  /** How many people have read it. */
  viewNumber: number
  video: string
  videoImg: string
  myPraise: boolean
  myCollection: boolean
}

export interface ChapterComment {
  id: string
  userName: string
  avatar: string
  content: string
  time: string
  likeNumber: number
  isPraise: boolean
  /** How many replies it has. */
  commentNumber: number
  /** Of a reply: the comment that it answers, that one's author, and the comment that began the thread. */
  replyId: string
  replyName: string
  srcId: string
}

interface NewComment {
  chapterId: string
  content: string
  /** Both are empty for a comment on the article itself. */
  replyId: string
  srcId: string
}

export interface Praise {
  id: string
  type: 'CHAPTER' | 'COMMENT'
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/study/studyApi/getUserChannel': Get<Nothing, ChapterType[]>
    'api/app/study/studyApi/getUserChannelAndRecommendedChannel': Get<Nothing, UserChannels>
    'api/app/study/studyApi/saveUserChannel': Post<{ chapterTypeIds: string[] }, null>
    'api/app/study/studyApi/chapterTypeList': Get<Nothing, ChapterType[]>
    'api/app/study/studyApi/secondLevelChapterTypeList': Get<Nothing, ChapterCategory[]>
    'api/app/study/studyApi/list': Get<
      PageRequest & { chapterTypeId: string; secondLevelTypeId: string },
      PageData<ChapterSummary>
    >
    'api/app/user/myCenterApi/chapterList': Get<PageRequest & { type: OwnListType }, PageData<ChapterSummary>>
    'api/app/study/studyApi/get': Get<{ id: string }, ChapterDetail>
    /** Tells how long an article was read, in seconds; without a time, that its video was started or paused in a list. */
    'api/app/study/studyApi/read': Get<{ chapterId: string; time?: number }, null>
    'api/app/study/studyApi/chapterPraise': Post<Praise, null>
    'api/app/study/studyApi/chapterRemovePraise': Post<Praise, null>
    'api/app/study/studyApi/chapterCollection': Post<{ id: string; type: 'COLLECT' | 'REMOVE' }, null>
    /** Counts as a share. The message is the path under which others read the article. */
    'api/app/study/studyApi/chapterShare': Get<{ id: string }, null, { msg: string }>
    'api/app/study/studyApi/chapterCommentList': Get<PageRequest & { chapterId: string }, PageData<ChapterComment>>
    'api/app/study/studyApi/replyList': Get<{ commentId: string }, ChapterComment[]>
    'api/app/study/studyApi/saveChapterComment': Makes<
      'api/app/study/studyApi/chapterCommentList' | 'api/app/study/studyApi/replyList',
      Post<NewComment, ChapterComment>
    >
  }
}
