/*
 * Answers the editors' questions about news: overall totals, what readers did, articles ranked by
 * views, and who has or has not read one article. Nothing is stored here; each request counts
 * afresh from the shared lists of articles, acts, comments and people. The handlers check the
 * right of use first and then gather rows. Where a list is paged, rows are filtered and sorted
 * before `pageOf` cuts them, and are turned into their answer form after it, so the dearer lookups
 * run for one page alone. View counts come from `viewsOf`, both for sorting and for showing, which
 * keeps order and figures in step.
 */
import type { BehaviorType, ChapterBehavior, ChapterViewRow } from '../../src/areas/news/statistics/api'
import { mayUse } from '../home/functions.ts'
import { allow, Envelope, handlers } from '../handlers.ts'
import { momentText } from '../moments.ts'
import { people, personOf, type Person } from '../people/people.ts'
import { pageOf } from '../records.ts'
import { acts, actsOn, articleOf, articles, picturesOf, type ActKind, type Article } from './articles.ts'
import { comments } from './comments.ts'

/**
 * The handlers call this before touching data and ignore what it returns, so a refusal has to come
 * as a thrown error.
 */
const allowEditors = (user: Person) => allow(mayUse(user, 'QIXUANTONGJI'))

/**
 * Groups article types under the ids that the client filters by. A type listed under no group
 * would still count in `publishNumber`, yet show up in none of the groups.
 */
const pubTypes = [
  { id: 'text', name: '图文', types: ['imageText', 'imageList'] },
  { id: 'notice', name: '公告', types: ['title'] },
  { id: 'video', name: '视频', types: ['video'] }
]

/** Beside the app, articles are read on the notice screens and on the public account. */
const otherViews = ({ id }: Article) => Number(id) * 7
/**
 * Article ids must be numeric text, as the second part is reckoned from the id. Article '3' with 4
 * reads in the app gives 4 + 21 = 25.
 */
const viewsOf = (article: Article) => actsOn(article.id, 'read').length + otherViews(article)
const sum = (counts: number[]) => counts.reduce((total, count) => total + count, 0)

const titled = (search = '') => articles.filter(({ title }) => title.includes(search))
/**
 * An unknown `pubType` finds no group, so the test is undefined for each row and the result is
 * empty, not an error.
 */
const ofType = (rows: Article[], pubType: string) =>
  rows.filter(({ type }) => pubTypes.find(({ id }) => id === pubType)?.types.includes(type))

/** Newest first, unless something else is wanted. */
function sorted(rows: Article[], sortName: string, sortDirection = 'DESC'): Article[] {
  // Any sort name other than `viewNumber` falls back to the time of publication.
  const valueOf = (article: Article) => (sortName === 'viewNumber' ? viewsOf(article) : article.published.getTime())
  // `toSorted` works on a copy. Sorting in place could reorder the shared `articles` list for
  // later requests.
  const down = rows.toSorted((one, other) => valueOf(other) - valueOf(one))
  return sortDirection === 'ASC' ? down.toReversed() : down
}

function durationText(seconds: number): string {
  // Rounds before choosing the form, so 59.6 becomes 60 and reads 1分0秒, not 60秒. In the same way
  // 125.4 becomes 2分5秒.
  const whole = Math.round(seconds)
  return whole < 60 ? `${whole}秒` : `${Math.floor(whole / 60)}分${whole % 60}秒`
}

/**
 * Maps what the client asks for to the kind under which acts are kept; `readTime` is the one whose
 * name differs. Comments are left out because they live in a list of their own.
 */
const behaviours: Record<Exclude<BehaviorType, 'comment'>, { kind: ActKind; text: string }> = {
  like: { kind: 'like', text: '点赞了文章' },
  collect: { kind: 'collect', text: '收藏了文章' },
  share: { kind: 'share', text: '转发了文章' },
  readTime: { kind: 'read', text: '阅读了' },
  video: { kind: 'video', text: '播放了视频' }
}

/**
 * The common shape into which acts and comments are brought, so that `behaviourOf` need not know
 * where a row came from.
 */
interface Deed {
  userId: string
  chapterId: string
  at: Date
  text: string
  seconds?: number
  comment?: string
}

function deedsOf(type: BehaviorType): Deed[] {
  if (type === 'comment') return comments.map((comment) => ({ ...comment, text: '评论了文章', comment: comment.content }))
  const { kind, text } = behaviours[type]
  return acts.filter((act) => act.kind === kind).map((act) => ({ ...act, text }))
}

/**
 * The slices cut year-first time text: 5 to 16 leaves month, day, hour and minute, and 5 to 10
 * leaves month and day. Missing or zero seconds give an empty reading time.
 */
function behaviourOf({ userId, chapterId, at, text, seconds, comment = '' }: Deed): ChapterBehavior {
  const article = articleOf(chapterId)
  const { name, avatar } = personOf(userId)
  return {
    chapterId,
    userName: name,
    avatar,
    pubTime: momentText(at).slice(5, 16),
    behaviorType: text,
    readTimeStr: seconds ? durationText(seconds) : '',
    comment,
    image: picturesOf(article)[0] ?? '',
    title: article.title,
    pubDeptName: article.dept,
    behaviorTimeStr: `${momentText(article.published).slice(5, 10)}发布`
  }
}

export const newsStatistics = handlers({
  'api/app/statistics/chapterApi/chapterStatistics'({ user }) {
    allowEditors(user)
    const count = (kind: ActKind) => acts.filter((act) => act.kind === kind).length
    const appViewNumber = count('read')
    const otherViewNumber = sum(articles.map(otherViews))
    // Summed over reads alone, then divided by the number of reads below, so `readTime` is the
    // average for one read and not for one person.
    const seconds = sum(acts.filter(({ kind }) => kind === 'read').map((act) => act.seconds))
    return {
      publishNumber: articles.length,
      totalViewNumber: appViewNumber + otherViewNumber,
      appViewNumber,
      otherViewNumber,
      likeNumber: count('like'),
      collectionNumber: count('collect'),
      commentNumber: comments.length,
      shareNumber: count('share'),
      readTime: durationText(seconds / appViewNumber),
      videoPlayNumber: count('video')
    }
  },
  'api/app/statistics/chapterApi/chapterBehaviorList'({ data, user }) {
    allowEditors(user)
    const page = pageOf(deedsOf(data.type), data)
    return { ...page, content: page.content.map(behaviourOf) }
  },
  'api/app/statistics/chapterApi/pubType'({ data, user }) {
    allowEditors(user)
    const rows = titled(data.search)
    // Groups without articles are dropped from `data`, while the two totals cover whatever the
    // search matched.
    return new Envelope({
      data: pubTypes.map(({ id, name }) => ({ id, name, number: ofType(rows, id).length })).filter(({ number }) => number),
      publishNumber: rows.length,
      totalViewNumber: sum(rows.map(viewsOf))
    })
  },
  'api/app/statistics/chapterApi/pubList'({ data, user }) {
    allowEditors(user)
    const rows = sorted(ofType(titled(data.search), data.chapterPubType), data.sortName, data.sortDirection)
    const page = pageOf(rows, data)
    const rowOf = (article: Article): ChapterViewRow => ({
      id: article.id,
      name: article.title,
      viewNumber: viewsOf(article)
    })
    return { ...page, content: page.content.map(rowOf) }
  },
  'api/app/statistics/chapterApi/viewList'({ data, user }) {
    allowEditors(user)
    // No direction is passed on, so this list runs downwards, unlike `pubList`, where the client
    // may turn it round.
    const page = pageOf(sorted(titled(data.search), data.sortName), data)
    // The views go out as `number` here but as `viewNumber` in `pubList`; the two lists share a
    // row type, not a field.
    const rowOf = (article: Article): ChapterViewRow => ({ id: article.id, name: article.title, number: viewsOf(article) })
    return { ...page, content: page.content.map(rowOf) }
  },
  'api/app/statistics/chapterApi/viewDetail'({ data, user }) {
    allowEditors(user)
    const article = articleOf(data.id)
    return new Envelope({
      data: {
        image: picturesOf(article)[0] ?? '',
        name: article.title,
        sourceDeptName: article.dept,
        publishDeptName: '管理办公室'
      },
      unitPermission: true,
      readPermission: true,
      unreadPermission: true
    })
  },
  'api/app/statistics/chapterApi/viewUserList'({ data, user }) {
    allowEditors(user)
    // Fetched once for the article and then divided among the people of the department, instead of
    // searching the acts anew for each person.
    const reads = actsOn(data.chapterId, 'read')
    // The comparison `>` binds before `===`, so READ keeps those with at least one read and any
    // other type keeps those with none. Reading time is in minutes, rounded up: 61 seconds count
    // as 2, and somebody without reads gets 0.
    return people
      .filter(({ deptId }) => deptId === data.deptId)
      .map((person) => ({ person, own: reads.filter(({ userId }) => userId === person.id) }))
      .filter(({ own }) => own.length > 0 === (data.type === 'READ'))
      .map(({ person: { avatar, name, postName, deptName }, own }) => ({
        avatar,
        name,
        postName,
        deptName,
        number: own.length,
        totalReadTime: Math.ceil(sum(own.map(({ seconds }) => seconds)) / 60)
      }))
  }
})
