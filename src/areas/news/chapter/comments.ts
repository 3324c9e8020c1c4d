import type { Received } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { listOf } from '@/core/records'
import { postResult } from '@/core/requests'
import type { ChapterComment, Praise } from '../api'

/** A reactive record: the same comment stands in the list and at the head of its thread. */
export type ShownComment = Received<ChapterComment>

/** Where a comment is written: the article, or within the thread of another comment the one that it answers. */
export interface Commented {
  chapterId: string
  thread?: { first: ShownComment; answered: ShownComment }
}

export const savePraise = (praised: Praise, on: boolean) =>
  postResult(on ? 'api/app/study/studyApi/chapterPraise' : 'api/app/study/studyApi/chapterRemovePraise', praised)

export function setPraise(comment: ShownComment, on: boolean) {
  comment.isPraise = on
  comment.likeNumber = (comment.likeNumber ?? 0) + (on ? 1 : -1)
}

/** Where the comment stands once it has arrived. */
export const listBeside = ({ chapterId, thread }: Commented) =>
  thread
    ? listOf('api/app/study/studyApi/replyList', { commentId: thread.first.id })
    : listOf('api/app/study/studyApi/chapterCommentList', { ...firstPage, chapterId })
