/*
 * Answers the calls of the news pages: channels, article lists, reading, likes, favourites, shares
 * and comments. Articles and acts come from articles.ts and comments from comments.ts, while the
 * channels people choose are kept here. List calls cut out a page first and build summaries for
 * that page alone. Calls that change something look up the article or comment first, so an unknown
 * id is refused before anything is stored.
 */
import type { OwnListType } from '../../src/areas/news/api'
import { publish } from '../files.ts'
import { Envelope, handlers, Refusal } from '../handlers.ts'
import { minuteText } from '../moments.ts'
import type { Person } from '../people/people.ts'
import { found, newId, pageOf, records } from '../records.ts'
import {
  act,
  acts,
  actsOn,
  articleOf,
  articles,
  hasDone,
  picturesOf,
  setDone,
  summaryOf,
  videoOf,
  type Article
} from './articles.ts'
import { comments, commentsOn, shownTo } from './comments.ts'
import { channels } from './texts.ts'

/**
 * Ids follow from position: the second channel is 2 and its third category 203. Reordering the
 * channels would change what saved ids mean.
 */
const types = Object.entries(channels).map(([name, categories], index) => ({
  id: String(index + 1),
  name,
  children: categories.map((category, place) => ({ id: `${index + 1}0${place + 1}`, name: category }))
}))
/**
 * The first channel stands for all articles, so it must stay first in texts.ts.
 */
const all = types[0]!

const typeOf = ({ id, name }: (typeof types)[number]) => ({ id, name })

/** Which channels people have chosen, in their order. */
const chosen = records((): { userId: string; typeIds: string[] }[] => [])

function channelsOf({ id }: Person) {
  // Saves are appended, so the last entry for a person is the current choice. Whoever has never
  // chosen gets the first six channels.
  const typeIds = chosen.findLast(({ userId }) => userId === id)?.typeIds ?? types.slice(0, 6).map((type) => type.id)
  return typeIds.map((typeId) => typeOf(found(types, typeId)))
}

/**
 * The number includes answers, not just the comments that begin threads.
 */
const rowOf = (article: Article) => summaryOf(article, commentsOn(article.id).length)

function feed(typeId: string, categoryId: string): Article[] {
  const { name, children } = found(types, typeId, '频道不存在')
  // A category id that isn't in this channel gives undefined, and then the whole channel is shown.
  const category = children.find(({ id }) => id === categoryId)?.name
  // The filter makes a copy, so sorting leaves the shared list alone. The sort is stable: pinned
  // articles come first, and both parts stay newest first.
  return articles
    .filter((article) => (typeId === all.id || article.channel === name) && (!category || article.category === category))
    .sort((one, other) => Number(other.pinned) - Number(one.pinned))
}

/**
 * From the list names of the app to kinds of act. Comments have no entry, as they are not acts.
 */
const kinds = { collection: 'collect', praise: 'like', share: 'share' } as const

/** The articles that somebody has kept, praised, commented on or shared, the latest first. */
export function ownArticles(user: Person, type: OwnListType): Article[] {
  const done = type === 'comment' ? comments : acts.filter(({ kind }) => kind === kinds[type])
  // An article may turn up several times, and the Set keeps its first place: 5, 3, 5 becomes 5, 3.
  // With the newest act first, that is the latest one.
  return [...new Set(done.filter(({ userId }) => userId === user.id).map(({ chapterId }) => chapterId))].map(articleOf)
}

function bodyOf(article: Article): string {
  // The picture of a video is its poster, sent apart from the text, so the body leaves it out.
  const pictures = article.type === 'video' ? [] : picturesOf(article)
  const parts = article.paragraphs.map((paragraph, index) => {
    // Pictures are paired with paragraphs by index. Paragraphs beyond the last picture stand
    // alone, and pictures beyond the last paragraph don't appear.
    const picture = pictures[index]
    return `<p>${paragraph}</p>${picture ? `<p><img src="${picture}" alt=""></p>` : ''}`
  })
  return parts.join('')
}

/** What people see who were sent an article and may not have the app. */
const articlePage = (article: Article) => `<!doctype html>
<meta name="viewport" content="width=device-width">
<title>${article.title}</title>
<style>body { max-width: 40em; margin: auto; padding: 20px; font: 17px/1.7 sans-serif } img, video { width: 100% }</style>
<h1>${article.title}</h1>
${article.type === 'video' ? `<video src="${videoOf(article)}" controls playsinline></video>` : ''}
${bodyOf(article)}`

/** The taps of one viewing lie close together. */
const viewing = 10 * 60_000

/**
 * Serves both liking and unliking, for two kinds of target: CHAPTER means an article, and any
 * other type is looked up as a comment.
 */
function praise(user: Person, { id, type }: { id: string; type: string }, praised: boolean, now: Date) {
  if (type === 'CHAPTER') return void setDone(user, articleOf(id).id, 'like', praised, now)
  const comment = found(comments, id, '评论已删除')
  // Removing the person first makes both directions repeatable: a second like still leaves one
  // entry, and an unlike without a like changes nothing.
  comment.praisedBy = comment.praisedBy.filter((userId) => userId !== user.id)
  if (praised) comment.praisedBy.push(user.id)
}

export const news = handlers({
  'api/app/study/studyApi/getUserChannel': ({ user }) => channelsOf(user),
  'api/app/study/studyApi/getUserChannelAndRecommendedChannel'({ user }) {
    const userChannel = channelsOf(user)
    // Recommended are simply the channels not yet chosen, in their usual order.
    const others = types.filter(({ id }) => !userChannel.some((channel) => channel.id === id))
    return { userChannel, recommendedChannel: others.map(typeOf) }
  },
  'api/app/study/studyApi/saveUserChannel'({ data, user }) {
    // An empty list is refused here too, as its first element is undefined.
    if (data.chapterTypeIds[0] !== all.id) throw new Refusal(`“${all.name}”须排在第一位`)
    // Checks every id before saving, so one unknown channel leaves the earlier choice in force.
    data.chapterTypeIds.forEach((id) => found(types, id, '频道不存在'))
    chosen.push({ userId: user.id, typeIds: data.chapterTypeIds })
    return null
  },
  'api/app/study/studyApi/chapterTypeList': () => types.map(typeOf),
  'api/app/study/studyApi/secondLevelChapterTypeList': () => types,
  'api/app/study/studyApi/list'({ data }) {
    const page = pageOf(feed(data.chapterTypeId, data.secondLevelTypeId), data)
    return { ...page, content: page.content.map(rowOf) }
  },
  'api/app/user/myCenterApi/chapterList'({ data, user }) {
    const page = pageOf(ownArticles(user, data.type), data)
    return { ...page, content: page.content.map(rowOf) }
  },
  'api/app/study/studyApi/get'({ data, user }) {
    const article = articleOf(data.id)
    const { id, title, dept, published } = article
    // viewNumber counts different readers through a Set: three readings by one person add 1. The
    // praise and collection flags are those of the asking user.
    return {
      id,
      title,
      deptName: dept,
      publishTime: minuteText(published),
      content: bodyOf(article),
      viewNumber: new Set(actsOn(id, 'read').map(({ userId }) => userId)).size,
      video: videoOf(article),
      videoImg: article.type === 'video' ? picturesOf(article)[0]! : '',
      myPraise: hasDone(user, id, 'like'),
      myCollection: hasDone(user, id, 'collect')
    }
  },
  'api/app/study/studyApi/read'({ data, user, now }) {
    // One call reports two things: with a time it is a finished reading, stored each time with its
    // length, and without one it is a tap on the video.
    if (data.time !== undefined) {
      act(user, data.chapterId, 'read', now, Number(data.time))
    } else {
      const last = actsOn(data.chapterId, 'video').find(({ userId }) => userId === user.id)
      // Measured from the last stored view, not the last tap. Taps at 10:00, 10:06 and 10:12 store
      // the first and the third, because 10:06 was never stored.
      if (!last || now.getTime() - last.at.getTime() > viewing) act(user, data.chapterId, 'video', now)
    }
    return null
  },
  'api/app/study/studyApi/chapterPraise'({ data, user, now }) {
    praise(user, data, true, now)
    return null
  },
  'api/app/study/studyApi/chapterRemovePraise'({ data, user, now }) {
    praise(user, data, false, now)
    return null
  },
  'api/app/study/studyApi/chapterCollection'({ data, user, now }) {
    // Any type but COLLECT takes the favourite back. Removing checks no article itself, hence the
    // lookup here.
    setDone(user, articleOf(data.id).id, 'collect', data.type === 'COLLECT', now)
    return null
  },
  'api/app/study/studyApi/chapterShare'({ data, user, now }) {
    // Comes before publishing: act refuses an unknown article, so no page is made for it.
    act(user, data.id, 'share', now)
    // What publish returns travels in msg, with data left null. The file is named after the
    // article, so sharing it again uses the same name.
    return new Envelope({ data: null, msg: publish(`${data.id}.html`, articlePage(articleOf(data.id))) })
  },
  'api/app/study/studyApi/chapterCommentList'({ data, user }) {
    // Lists only comments that begin a thread; their answers are fetched by replyList.
    const page = pageOf(
      commentsOn(data.chapterId).filter(({ srcId }) => !srcId),
      data
    )
    return { ...page, content: page.content.map((comment) => shownTo(user, comment)) }
  },
  'api/app/study/studyApi/replyList': ({ data, user }) =>
    comments.filter(({ srcId }) => srcId === data.commentId).map((reply) => shownTo(user, reply)),
  'api/app/study/studyApi/saveChapterComment'({ data, user, now }) {
    const { content, replyId, srcId } = data
    const chapterId = articleOf(data.chapterId).id
    if (!content.trim()) throw new Refusal('评论不能为空')
    // An empty replyId means a new thread and skips the check. Otherwise the comment being
    // answered must still exist.
    if (replyId) found(comments, replyId, '评论已删除')
    const comment = { id: newId(), chapterId, userId: user.id, content, at: now, replyId, srcId, praisedBy: [] }
    // Goes to the front to keep the newest first, and the reply shows the comment as its author
    // sees it.
    comments.unshift(comment)
    return shownTo(user, comment)
  }
})
