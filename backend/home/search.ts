/*
 * Searches everything a user can look up, by one text. Each entry of the table yields all hits of
 * its kind for the user, and hitsIn keeps those with the text in one of the searched fields. The
 * same hits serve the short lists of all kinds at once and the pages of a single kind. No hits are
 * kept between requests, so each search builds them anew.
 */
import type { SearchHit } from '../../src/areas/home/search/api'
import { openTasksOf } from '../approvals/approvals.ts'
import { conversationsOf } from '../messages/chat.ts'
import { groupOf } from '../messages/groups.ts'
import { codesOf } from './functions.ts'
import { itemOf } from './menus.ts'
import { Envelope, handlers } from '../handlers.ts'
import { meetingsOf } from '../duty/meetings.ts'
import { minuteText } from '../moments.ts'
import { articles, picturesOf, videoOf, type Article } from '../news/articles.ts'
import { commentsOn } from '../news/comments.ts'
import { ownArticles } from '../news/news.ts'
import { isStar } from '../people/contacts.ts'
import { departments, people, personOf, units, type Person } from '../people/people.ts'
import { found, pageOf } from '../records.ts'

function articleHit(article: Article): SearchHit {
  const { id, title, type: listStyle, dept: deptName, published } = article
  // A video's first picture becomes its videoImg and is left out of summaryImgs; other articles
  // give all their pictures there, joined by commas.
  const [cover, ...others] = picturesOf(article)
  return {
    id,
    title,
    listStyle,
    deptName,
    publishTime: minuteText(published),
    commentNumber: commentsOn(id).length,
    summaryImgs: listStyle === 'video' ? others.join() : picturesOf(article).join(),
    ...(listStyle === 'video' && { videoImg: cover, video: videoOf(article), time: minuteText(published) })
  }
}

function chatHits(user: Person): SearchHit[] {
  return conversationsOf(user).map(({ key, date, content }, index) => {
    // The id is only the place in the list, counted from 1, so it doesn't name the conversation
    // beyond this reply.
    const chat = { id: String(index + 1), createTime: minuteText(date), content }
    // A key with a groupId belongs to a group; otherwise its userId names the other person.
    if (key.groupId) return { ...chat, groupMessage: true, groupId: key.groupId, groupName: groupOf(user, key.groupId).name }
    const { id: targetUserId, name: targetUserName, avatar: targetAvatar } = personOf(key.userId ?? '')
    return { ...chat, groupMessage: false, targetUserId, targetUserName, targetAvatar }
  })
}

interface Kind {
  name: string
  comment: string
  all: (user: Person) => SearchHit[]
}

/** What can be searched for, in the order in which it is shown. */
const kinds: Kind[] = [
  {
    name: 'function',
    comment: '应用',
    // Takes away the parentCode that itemOf sets.
    all: (user) => codesOf(user).map((code) => ({ ...itemOf(code), parentCode: undefined }))
  },
  {
    name: 'user',
    comment: '联系人',
    all: (user) =>
      people.map((person) => {
        // unitName goes out but isn't a searched field: people are found by name or postName.
        const { id, name, avatar, unitId, postName } = person
        return { id, name, avatar, postName, unitName: found(units, unitId).unitName, starUser: isStar(user, person) }
      })
  },
  {
    name: 'org',
    comment: '组织',
    all: () => [
      ...units.map(({ id: code, unitName: name }) => ({ code, name })),
      ...departments.map(({ id: code, deptName: name }) => ({ code, name }))
    ]
  },
  {
    name: 'meeting',
    comment: '会议',
    all: (user) => meetingsOf(user).map(({ id, title, start, address }) => ({ id, title, time: minuteText(start), address }))
  },
  {
    name: 'task',
    comment: '任务',
    all: (user) =>
      openTasksOf(user).map(({ id, model, kind, applicant }) => {
        return { id, label: `${applicant}的${kind}`, typeName: kind, assigneeLabel: user.name, type: model }
      })
  },
  { name: 'chat', comment: '聊天', all: chatHits },
  { name: 'chapter', comment: '资讯', all: () => articles.map(articleHit) },
  { name: 'collection', comment: '收藏', all: (user) => ownArticles(user, 'collection').map(articleHit) }
]

/** What is read of a hit. */
const searched = ['name', 'title', 'postName', 'address', 'label', 'groupName', 'targetUserName', 'content'] as const

/**
 * Upper and lower case differ. An empty text is in every string, so it finds each hit that has one
 * of the fields.
 */
const hitsIn = ({ all }: Kind, user: Person, search: string) =>
  all(user).filter((hit) => searched.some((field) => hit[field]?.includes(search)))

const mostOnTop = 3

/**
 * The lists of searchTop carry no name, and empty ones stay in, so their place is what ties them
 * to the kinds of searchType.
 */
export const searchOperations = handlers({
  'api/search/searchType': () => kinds.map(({ name, comment }) => ({ name, comment })),
  'api/search/searchTop': ({ data, user }) =>
    kinds.map((kind) => ({ data: hitsIn(kind, user, data.search).slice(0, kind.name === 'function' ? 4 : mostOnTop) })),
  'api/search/searchList'({ data, user }) {
    // An unknown type gives an empty page, not a refusal.
    const kind = kinds.find(({ name }) => name === data.type)
    return new Envelope({ data: null, ...pageOf(kind ? hitsIn(kind, user, data.search) : [], data) })
  }
})
