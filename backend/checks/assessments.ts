/*
 * Keeps monthly assessments in which staff score themselves and are scored by the person who leads
 * them. Both sets of scores meet in one record per person and month, which log creates when the
 * first of them arrives and fills in when the second does. The percentages and titles are worked
 * out from that record on each request. What is still open this month is found by looking for
 * records without the scores in question.
 */
import type { AssessmentRow, ItemScore, LoggedScore, Scores } from '../../src/areas/checks/assessments/api'
import { getDate } from '../../src/core/dates.ts'
import { chance } from '../chance.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { getNow, inDays, minuteText } from '../moments.ts'
import { leads, people, personOf, userRefOf, type Person } from '../people/people.ts'
import { found, newId, pageOf, records } from '../records.ts'

const items = ['工作态度', '岗位纪律', '业务能力', '团队协作', '服务质量', '安全意识'].map((name, index) => ({
  id: String(index + 1),
  seq: index + 1,
  name
}))

/** How somebody did in a month, by themselves and by whoever leads them. */
interface Assessment {
  id: string
  userId: string
  /** YYYY-MM */
  month: string
  time: string
  own: ItemScore[]
  leader: ItemScore[]
}

/** Around today, so that it can always be tried. */
const period = () => {
  // Day 0 of the next month is the last day of this one. The window runs from two days ago to
  // three days ahead, cut off at the ends of the month: on 30 April it is 28 to 30, on the 1st it
  // is 1 to 4.
  const today = getNow()
  const lastDay = new Date(today.getFullYear(), today.getMonth() + 1, 0).getDate()
  return { startDay: Math.max(today.getDate() - 2, 1), endDay: Math.min(today.getDate() + 3, lastDay) }
}

/**
 * Covers direct staff, and leaves out the leader even if they are entered as their own leader.
 */
const isLedBy = (leader: Person) => (person: Person) => person !== leader && person.leaderId === leader.id

/** Newest first: the months that have passed. */
const assessments = records(() =>
  [25, 55, 85].flatMap((days, months) =>
    people.map(({ id }): Assessment => {
      // Gives 6 to 10 points per item. The salts 1 and 9 plus the month's place never coincide, so
      // own and leader scores are drawn from different seeds.
      const scores = (salt: number) =>
        items.map(({ id: itemId }) => ({
          itemId,
          score: 6 + Math.floor(chance(Number(id), Number(itemId), salt + months) * 5)
        }))
      // Going back by today's day of the month reaches the last day of the previous month, and 25,
      // 55 or 85 days more fall into three different past months. On 10 June they give 6 May, 6
      // April and 7 March, so nothing is seeded for the current month.
      const time = `${inDays(-days - Number(getDate().slice(8)))} 16:30`
      return { id: newId(), userId: id, month: time.slice(0, 7), time, own: scores(1), leader: months === 2 ? [] : scores(9) }
    })
  )
)

/**
 * Percentage of the full 10 points per item: six scores of 8 make 48 of 60, so 80. No scores give
 * 0.
 */
const scoreOf = (scores: ItemScore[]) =>
  scores.length && Math.round((scores.reduce((sum, { score }) => sum + score, 0) * 100) / (items.length * 10))

/** What their leader says counts for more. */
function scoresOf({ own, leader }: Pick<Assessment, 'own' | 'leader'>): Scores {
  // The total stays 0 until both sides have scored. With 80 from the person and 90 from the leader
  // it is 24 + 63 = 87.
  const [userScore, leaderScore] = [scoreOf(own), scoreOf(leader)]
  return { userScore, leaderScore, totalScore: userScore && leaderScore && Math.round(userScore * 0.3 + leaderScore * 0.7) }
}

function rowOf(assessment: Assessment): AssessmentRow {
  const { id, userId, month, time } = assessment
  const [year, number] = month.split('-').map(Number)
  return { id, title: `${personOf(userId).name}${year}年${number}月考核`, createTime: time, ...scoresOf(assessment) }
}

const thisMonths = (person: Person) => assessments.find(({ userId, month }) => userId === person.id && month === getDate(true))

/**
 * Somebody without any record this month counts as left too, as does somebody who has so far
 * scored only themselves.
 */
const staffLeft = (leader: Person) => people.filter(isLedBy(leader)).filter((person) => !thisMonths(person)?.leader.length)

function log(person: Person, part: 'own' | 'leader', scores: ItemScore[], now: Date) {
  // Every item needs a score from 1 to 10. This and the next refusal come before a record is
  // created, so a refused attempt does not leave an empty one.
  const complete = items.every(({ id }) => scores.some(({ itemId, score }) => itemId === id && score >= 1 && score <= 10))
  if (!complete) throw new Refusal('请为每一项评分')
  let assessment = thisMonths(person)
  if (assessment?.[part].length) throw new Refusal('本月已经评估过')
  if (!assessment) {
    assessment = { id: newId(), userId: person.id, month: getDate(true), time: '', own: [], leader: [] }
    assessments.unshift(assessment)
  }
  assessment[part] = scores
  // Shared by both parts, so the later of the two submissions sets the time that is shown.
  assessment.time = minuteText(now)
}

const logged = (scores: ItemScore[]): LoggedScore[] =>
  scores.map(({ itemId, score }) => {
    const { seq, name: itemName } = found(items, itemId)
    return { seq, itemName, score }
  })

export const assessmentOperations = handlers({
  'api/app/assessment/workAssessmentLogApi/workAssessmentHome'({ user }) {
    const own = thisMonths(user)
    const left = staffLeft(user).length
    return {
      ...period(),
      ...scoresOf(own ?? { own: [], leader: [] }),
      modifyTime: own?.time ?? '',
      isMySelf: !own?.own.length,
      isStaff: left > 0,
      staffNumber: left
    }
  },
  'api/app/assessment/workAssessmentLogApi/checkItem': () => items,
  'api/app/assessment/workAssessmentLogApi/saveMyself'({ data, user, now }) {
    log(user, 'own', data.userLogItemList, now)
    return null
  },
  'api/app/assessment/workAssessmentLogApi/saveStaff'({ data, user, now }) {
    const person = personOf(data.userId)
    allow(isLedBy(user)(person), '您不能考核该员工')
    log(person, 'leader', data.leaderLogItemList, now)
    return null
  },
  'api/app/assessment/workAssessmentLogApi/getUserList': ({ user }) => staffLeft(user).map(userRefOf),
  'api/app/assessment/workAssessmentLogApi/list'({ data, user }) {
    // Own records are listed even before the leader has scored them; those of staff appear once
    // leader scores exist.
    const isShown = data.type === 'MYSELF' ? (person: Person) => person === user : isLedBy(user)
    const page = pageOf(
      assessments.filter(({ userId, leader }) => isShown(personOf(userId)) && (data.type === 'MYSELF' || leader.length)),
      data
    )
    return { ...page, content: page.content.map(rowOf) }
  },
  'api/app/assessment/workAssessmentLogApi/get'({ data, user }) {
    const assessment = found(assessments, data.id)
    const person = personOf(assessment.userId)
    allow(person === user || leads(user, person))
    const { name: userName, avatar } = person
    const { own, leader } = assessment
    return { ...rowOf(assessment), userName, avatar, userLogItemList: logged(own), leaderLogItemList: logged(leader) }
  }
})
