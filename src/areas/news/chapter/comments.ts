import { reactive } from 'vue'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { postResult } from '@/core/requests'
import type { ChapterComment, Praise } from '../api'

/** A reactive record: the same comment stands in the list and at the head of its thread. */
export type ShownComment = Received<ChapterComment>

export const savePraise = (praised: Praise, on: boolean) =>
  postResult(on ? 'api/app/study/studyApi/chapterPraise' : 'api/app/study/studyApi/chapterRemovePraise', praised)

export function setPraise(comment: ShownComment, on: boolean) {
  comment.isPraise = on
  comment.likeNumber = (comment.likeNumber ?? 0) + (on ? 1 : -1)
}

/** Sends a comment on the article itself, or an answer within the thread of another comment. */
export async function saveComment(
  chapterId: string,
  content: string,
  thread?: { first: ShownComment; answered: ShownComment }
): Promise<ShownComment | undefined> {
  const comment = { chapterId, content, replyId: thread?.answered.id ?? '', srcId: thread?.first.id ?? '' }
  const reply = await postResult('api/app/study/studyApi/saveChapterComment', comment, { masked: true })
  if (!reply?.data) return undefined
  toast('评论成功！')
  if (thread) thread.first.commentNumber = (thread.first.commentNumber ?? 0) + 1
  return reactive(reply.data)
}
