/*
 * Holds the comments on articles in one flat list and turns them into replies for a given viewer.
 * A thread is not nested: its answers carry the id of the comment that began it in srcId, and the
 * one they answer directly in replyId. Both are empty on the comment that begins a thread, which
 * is how threads and answers are told apart. The sample threads are laid out newest first within
 * each article.
 */
import type { ChapterComment } from '../../src/areas/news/api'
import { minutesAgo } from '../moments.ts'
import { personNamed, personOf, type Person } from '../people/people.ts'
import { newId, records } from '../records.ts'
import { agoText, articles } from './articles.ts'

interface Comment {
  id: string
  chapterId: string
  userId: string
  content: string
  at: Date
  /** The comment that it answers, and the one that began the thread. */
  replyId: string
  srcId: string
  /**
   * Ids of the people who like it. The length is the number of likes, so nobody may appear twice.
   */
  praisedBy: string[]
}

type Said = [name: string, content: string, ...replies: [name: string, content: string][]]

/** By the title of the article, newest first, each with what was answered, oldest first. */
const said: Record<string, Said[]> = {
  雨雪天步道防滑: [
    [
      '王敏',
      '北坡第三个转弯处背阴，建议再加一块提示牌。',
      ['周立', '已经安排了，今天下午装。'],
      ['王敏', '太好了，辛苦周班长！'],
      ['何伟', '装的时候叫我一声，我带梯子过去。']
    ],
    ['赵建国', '融雪剂在西线第二个岗亭，记得登记领用。'],
    ['陈晓芸', '昨天早班走了一遍，观景台下那段石阶也很滑。', ['周立', '收到，已加到巡查路线里。']],
    ['田桂芳', '撒过融雪剂以后台阶上有白印，我们上午会冲洗。'],
    ['孙浩', '已学习。'],
    ['马国强', '防滑鞋套还有吗？我的破了。', ['崔敏', '库房有，带旧的来换。']],
    ['罗志刚', '夜班也走了一遍，目前没有结冰。'],
    ['侯佳', '带团时会提醒游客扶栏杆。'],
    ['韩磊', '建议把警戒带放在岗亭门口，拿起来方便。'],
    ['曹阳', '收到！'],
    ['邓军', '北坡的照明坏了两盏，已报修。', ['陆海', '今晚之前修好。']],
    ['李清', '请各班组长当班落实，有问题直接打我电话。'],
    ['彭勇', '学习了，图很清楚。']
  ],
  她在检票口: [
    ['余娜', '跟着蒋经理学了三年，最佩服她的耐心。'],
    ['戴鹏', '榜样！'],
    ['李清', '向一线的同事致敬。']
  ],
  元宵灯会: [['毛军', '东线会不会太堵？要不要加一趟车？', ['康胜利', '今晚加两趟。']]],
  本周食堂菜单: [
    ['金大勇', '羊肉火锅，期待！'],
    ['任玉兰', '能不能多些清淡的菜？']
  ]
}

/** Newest first. */
export const comments = records(() =>
  Object.entries(said).flatMap(([title, threads]) => {
    // Each key must be the beginning of an article's title; without a match, reading id would
    // throw.
    const chapterId = articles.find((article) => article.title.startsWith(title))!.id
    return threads.flatMap(([name, content, ...replies], index) => {
      // Made before the comment itself, because the answers need it and are built first.
      const srcId = newId()
      // Threads begin 25, 72, 119 and so on minutes ago, so later entries are older.
      const begun = 25 + index * 47
      // Without a replyId, srcId becomes empty too, which marks the beginning of a thread. Likes
      // fall from 12 by 3 with each thread, and are none from the fifth on.
      const written = (by: string, text: string, minutes: number, id = newId(), replyId = '') => ({
        id,
        chapterId,
        userId: personNamed(by).id,
        content: text,
        at: minutesAgo(minutes),
        replyId,
        srcId: replyId && srcId,
        praisedBy: Array.from({ length: Math.max(12 - 3 * index, 0) }, (_, person) => String(person + 20))
      })
      // Moves along the thread: the first answer points to the opening comment, each later one to
      // the answer before it.
      let answered = srcId
      const answers = replies.map(([by, text], place): Comment => {
        // Answers follow at steps of five minutes: a thread begun 25 minutes ago has them at 20,
        // 15 and 10. The likes are cleared after the spread, or they would take over the thread's
        // number.
        const reply = { ...written(by, text, begun - 5 * (place + 1), newId(), answered), praisedBy: [] }
        answered = reply.id
        return reply
      })
      // Built oldest first for the chain of ids, then reversed, with the opening comment last as
      // the oldest.
      return [...answers.reverse(), written(name, content, begun, srcId)]
    })
  })
)

export const commentsOn = (chapterId: string) => comments.filter((comment) => comment.chapterId === chapterId)

export function shownTo(user: Person, comment: Comment): ChapterComment {
  const { id, userId, content, at, replyId, srcId, praisedBy } = comment
  const { name, avatar } = personOf(userId)
  // An empty replyId matches no comment, so the name stays empty.
  const answered = comments.find((other) => other.id === replyId)
  // commentNumber counts the whole thread, answers to answers included, as they all share its
  // srcId. An answer itself therefore shows 0.
  return {
    id,
    userName: name,
    avatar,
    content,
    time: agoText(at),
    likeNumber: praisedBy.length,
    isPraise: praisedBy.includes(user.id),
    commentNumber: comments.filter((other) => other.srcId === id).length,
    replyId,
    replyName: answered ? personOf(answered.userId).name : '',
    srcId
  }
}
