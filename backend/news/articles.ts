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
    const published = minutesAgo(130 + 240 * index ** 1.5)
    return { ...text, id: newId(), pinned: [0, 3].includes(index), published }
  })
)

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

const likely: Record<ActKind, number> = { read: 0.55, like: 0.12, collect: 0.05, share: 0.03, video: 0.3 }

/** Newest first. */
export const acts = records(() =>
  articles
    .flatMap(({ id, type, published }, place) =>
      people.flatMap((person, number) =>
        (Object.keys(likely) as ActKind[])
          .filter((kind, salt) => chance(place, number, salt) < likely[kind] && (kind !== 'video' || type === 'video'))
          .map((kind, salt): Act => {
            const age = getNow().getTime() - published.getTime()
            const at = new Date(published.getTime() + age * chance(place, number, salt, 1) ** 2)
            return { userId: person.id, chapterId: id, kind, at, seconds: Math.round(15 + 200 * chance(number, place)) }
          })
      )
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
  if (done && !hasDone(user, chapterId, kind)) act(user, chapterId, kind, at)
  if (done) return
  const others = acts.filter((act) => !(act.userId === user.id && act.chapterId === chapterId && act.kind === kind))
  acts.splice(0, acts.length, ...others)
}

export const picturesOf = ({ id, pictures }: Article) =>
  Array.from({ length: pictures }, (_, index) => photoAt(Number(id) * 10 + index))

export const videoOf = ({ id, type }: Article) => (type === 'video' ? videoAt(Number(id) * 10) : '')

/** How long ago, as people say it. */
export function agoText(date: Date): string {
  const minutes = Math.floor((getNow().getTime() - date.getTime()) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  const day = dayText(date)
  if (day === inDays(0)) return `${Math.floor(minutes / 60)}小时前`
  return day === inDays(-1) ? '昨天' : day.slice(5)
}

export function summaryOf(article: Article, commentNumber: number): ChapterSummary {
  const { id, type, title, pinned, dept, published } = article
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
