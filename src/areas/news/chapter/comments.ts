import { reactive } from 'vue'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { getResult, postResult } from '@/core/requests'
import { userName } from '@/core/session'
import type { ChapterComment, Praise } from '../api'

/** A reactive record: the same comment stands in the list and at the head of its thread. */
export type ShownComment = Received<ChapterComment>

export const savePraise = (praised: Praise, on: boolean) =>
  postResult(on ? 'api/app/study/studyApi/chapterPraise' : 'api/app/study/studyApi/chapterRemovePraise', praised)

export function setPraise(comment: ShownComment, on: boolean) {
  comment.isPraise = on
  comment.likeNumber = (comment.likeNumber ?? 0) + (on ? 1 : -1)
}

/**
 * Sends a comment on the article itself, or an answer within the thread of another comment. Where its reply got lost, it is
 * there beside those that were known.
 */
export async function saveComment(
  chapterId: string,
  content: string,
  known: readonly ShownComment[] | undefined,
  thread?: { first: ShownComment; answered: ShownComment }
): Promise<ShownComment | undefined> {
  const comment = { chapterId, content, replyId: thread?.answered.id ?? '', srcId: thread?.first.id ?? '' }

  async function lookUp() {
    const there = thread
      ? (await getResult('api/app/study/studyApi/replyList', { commentId: thread.first.id }, { quiet: true }))?.data
      : (await getResult('api/app/study/studyApi/chapterCommentList', { ...firstPage, chapterId }, { quiet: true }))?.data?.content
    const data = there?.find(
      (other) => other.content === content && other.userName === userName.value && known?.every(({ id }) => id !== other.id)
    )
    return data && { data }
  }

  const reply = await postResult('api/app/study/studyApi/saveChapterComment', comment, { masked: true, lookUp })
  if (!reply?.data) return undefined
  toast('评论成功！')
  if (thread) thread.first.commentNumber = (thread.first.commentNumber ?? 0) + 1
  return reactive(reply.data)
}
