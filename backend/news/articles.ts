/*
 * Makes the articles and a log of what people did with them, and works out counts, states and
 * summaries from that log. Likes, favourites, shares, readings and video views are all acts, told
 * apart by kind. Both lists run newest first, and lookups elsewhere take the first match as the
 * latest, so act adds at the front. setDone sits on top of act for the two kinds that can be
 * undone.
 */
import type { ChapterSummary } from '../../src/shared/news/chapters'
import { dayText } from '../../src/core/dates.ts'
import { chance } from '../chance.ts'
import { videoAt } from '../files.ts'
import { getNow, inDays, minutesAgo } from '../moments.ts'
import { people, type Person } from '../people/people.ts'
import { photoAt } from '../photos.ts'
import { found, newId, records } from '../records.ts'
import { texts, type ArticleText } from './texts.ts'

export interface Article extends ArticleText {
  id: string
  pinned: boolean
  published: Date
}

/** Newest first. */
export const articles = records(() =>
  texts.map((text, index): Article => {
    // The gaps widen with the index: the first article is 130 minutes old, the second 370, and the
    // fifth 130 + 240 * 8 = 2050.
    const published = minutesAgo(130 + 240 * index ** 1.5)
    return { ...text, id: newId(), pinned: [0, 3].includes(index), published }
  })
)

/**
 * Also serves as a check: act and the handlers call it so that an unknown id is refused before
 * anything is stored.
 */
export const articleOf = (id: string) => found(articles, id, '文章已删除')

export type ActKind = 'like' | 'collect' | 'share' | 'read' | 'video'

/** What somebody has done with an article. */
interface Act {
  userId: string
  chapterId: string
  kind: ActKind
  at: Date
  /** How long it was read. */
  seconds: number
}

/** Of those who might, and of those who have read it */
const likely: Record<ActKind, number> = { read: 0.55, like: 0.22, collect: 0.09, share: 0.05, video: 0.55 }

/** Newest first. Nobody praises or shares what they haven't read. */
export const acts = records(() =>
  articles
    .flatMap(({ id: chapterId, type, published }, place) =>
      people.flatMap(({ id: userId }, number): Act[] => {
        // Whoever hasn't read the article gets no acts at all, so the other chances apply to
        // readers alone.
        if (chance(place, number, 0) >= likely.read) return []
        const age = getNow().getTime() - published.getTime()
        // Falls between publication and now. Squaring draws it towards publication: a chance of
        // 0.5 lands a quarter of the way.
        const at = new Date(published.getTime() + age * chance(place, number, 1) ** 2)
        // The salt starts at 2 because 0 and 1 already decide the reading and its time. Video
        // views are left out for articles of another type.
        const others = (['like', 'collect', 'share', 'video'] as const).filter(
          (kind, salt) => chance(place, number, salt + 2) < likely[kind] && (kind !== 'video' || type === 'video')
        )
        return [
          ...others.map((kind) => ({ userId, chapterId, kind, at, seconds: 0 })),
          { userId, chapterId, kind: 'read', at, seconds: Math.round(15 + 200 * chance(number, place)) }
        ]
      })
    )
    .sort((one, other) => other.at.getTime() - one.at.getTime())
)

export const actsOn = (chapterId: string, kind: ActKind) =>
  acts.filter((act) => act.chapterId === chapterId && act.kind === kind)

export const hasDone = (user: Person, chapterId: string, kind: ActKind) =>
  actsOn(chapterId, kind).some(({ userId }) => userId === user.id)

export function act(user: Person, chapterId: string, kind: ActKind, at: Date, seconds = 0) {
  acts.unshift({ userId: user.id, chapterId: articleOf(chapterId).id, kind, at, seconds })
}

/** Praise and favourites can be taken back. */
export function setDone(user: Person, chapterId: string, kind: 'like' | 'collect', done: boolean, at: Date) {
  // Liking twice adds nothing, so a person counts once. Act and time stay those of the first like.
  if (done && !hasDone(user, chapterId, kind)) act(user, chapterId, kind, at)
  if (done) return
  const others = acts.filter((act) => !(act.userId === user.id && act.chapterId === chapterId && act.kind === kind))
  // Empties and refills the same array, since other modules import acts itself and must see the
  // change.
  acts.splice(0, acts.length, ...others)
}

/**
 * Each article has a block of ten photo numbers: id 12 with 3 pictures uses 120, 121 and 122. The
 * id must be numeric, and more than ten pictures would run into the next article's block.
 */
export const picturesOf = ({ id, pictures }: Article) =>
  Array.from({ length: pictures }, (_, index) => photoAt(Number(id) * 10 + index))

export const videoOf = ({ id, type }: Article) => (type === 'video' ? videoAt(Number(id) * 10) : '')

/** How long ago, as people say it. */
export function agoText(date: Date): string {
  const minutes = Math.floor((getNow().getTime() - date.getTime()) / 60_000)
  // A date slightly in the future gives negative minutes and also reads as just now.
  if (minutes < 1) return '刚刚'
  // Comes before the comparison of days, so at 00:20 something from 23:50 is 30 minutes ago, not
  // yesterday. From an hour on, the calendar day decides.
  if (minutes < 60) return `${minutes}分钟前`
  const day = dayText(date)
  if (day === inDays(0)) return `${Math.floor(minutes / 60)}小时前`
  return day === inDays(-1) ? '昨天' : day.slice(5)
}

export function summaryOf(article: Article, commentNumber: number): ChapterSummary {
  const { id, type, title, pinned, dept, published } = article
  // The first picture is the poster of a video and is kept out of its image list. For other
  // articles it goes back in front, and the filter removes the empty default when there are no
  // pictures.
  const [videoImg = '', ...rest] = picturesOf(article)
  return {
    id,
    type,
    title,
    isRecommend: pinned,
    deptName: dept,
    commentNumber,
    time: agoText(published),
    image: type === 'video' ? rest : [videoImg, ...rest].filter(Boolean),
    video: videoOf(article),
    videoImg: type === 'video' ? videoImg : ''
  }
}
