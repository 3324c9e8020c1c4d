import type { Received } from '@/core/operations'
import { arrImage } from '@/core/text'
import type { ChapterSummary } from '@/shared/news/chapters'
import type { SearchHit } from './api'

type Hit = Received<SearchHit>

const dayOf = (moment = '') => moment.split(' ')[0]

interface Words {
  title?: string
  /** Stands at the end of its line. */
  aside?: string
  detail?: string
}

/** What the row of a hit says. Articles and functions have cards and tiles of their own. */
const words: Record<string, ((hit: Hit) => Words) | undefined> = {
  meeting: ({ title, time, address }) => ({ title, detail: [time, address].filter(Boolean).join(' ') }),
  chat: ({ groupMessage, groupName, targetUserName, createTime, content }) => ({
    title: groupMessage ? groupName : targetUserName,
    aside: dayOf(createTime),
    detail: content
  }),
  task: ({ label, typeName, assigneeLabel }) => ({
    title: label,
    aside: typeName && `来自：${typeName}`,
    detail: assigneeLabel && `当前处理人：${assigneeLabel}`
  })
}

export const wordsOf = (kind: string, hit: Hit): Words => words[kind]?.(hit) ?? { title: hit.name ?? hit.title }

/** An article as the card shows it. */
export function chapterOf(hit: Hit): Received<ChapterSummary> {
  const { id = '', listStyle, title, deptName, commentNumber, summaryImgs, video, videoImg, publishTime } = hit
  const day = dayOf(publishTime) || (listStyle === 'imageText' ? '一个月前' : undefined)
  return {
    id,
    type: listStyle,
    title,
    deptName,
    commentNumber,
    video,
    videoImg,
    isRecommend: false,
    time: listStyle === 'video' && !hit.time ? undefined : day,
    image: arrImage(summaryImgs)
  }
}
