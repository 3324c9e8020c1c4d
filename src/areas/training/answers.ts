import { computed, shallowRef } from 'vue'
import { toast } from '@/core/feedback'
import { useSingleRun } from '@/core/singleRun'
import { leavesByItself } from '@/core/onTheWay'
import { sendWhile } from '@/core/polling'
import { myRequest, type ReplyEnvelope } from '@/core/requests'
import { isLogin, personalStoredRef, userId } from '@/core/session'
import type { AskedQuestion } from './api'

/** An answer that the user has confirmed. */
interface GivenAnswer {
  /** That of the question, which several exams may have */
  readonly id: string
  readonly examRecordId: string
  readonly seq?: number
  /** The codes of the chosen options */
  readonly myAnswer: string
  /** The back end has been asked to take it, and may have done so. */
  readonly posted?: boolean
  /** Why the back end didn't take it, in words. It waits for the user then. */
  readonly refusal?: string
}

type OfQuestion = Pick<AskedQuestion, 'id' | 'examRecordId'>
export type MarkedQuestion = OfQuestion & Partial<AskedQuestion>

const longestPause = 5000

/** They stay on the phone until the back end has them, whichever page is open. */
const given = personalStoredRef<readonly GivenAnswer[]>('examAnswers', [])
/** How many tries in a row broke off */
const failures = shallowRef(0)
export const heldUp = computed(() => failures.value > 0)
/** The question whose answer the back end has taken last, with its solution. */
export const lastMarked = shallowRef<MarkedQuestion>()

export const isSame = (one: OfQuestion, other: OfQuestion) => one.id === other.id && one.examRecordId === other.examRecordId

/** What the user has answered as long as the back end doesn't have it. */
export const givenAnswer = (question: OfQuestion) => given.value.find((answer) => isSame(answer, question))

const isOnItsWay = ({ refusal }: GivenAnswer) => refusal === undefined
leavesByItself(() => given.value.some(isOnItsWay) && '考试答案')
export const countOnTheirWay = (examRecordId: string) =>
  given.value.filter((answer) => answer.examRecordId === examRecordId && isOnItsWay(answer)).length

const without = (gone: OfQuestion) => given.value.filter((answer) => !isSame(answer, gone))

const options = { repeated: true }

/** The exam itself knows whether a question has been answered. Answers nothing where it hasn't, or can't be read. */
async function look(answer: GivenAnswer): Promise<ReplyEnvelope<MarkedQuestion> | undefined> {
  const { id, examRecordId } = answer
  const exam = await myRequest('GET', 'api/app/exam/examRecordApi/continueAnswer', { id: examRecordId }, options)
  if (exam.error) return exam.lost ? exam : lookAmongOwn(answer)
  const stored = exam.data?.find((question) => question.id === id && question.myAnswer)
  return stored && { code: 0, data: stored }
}

/**
 * Until the exam is begun, only the user's own lists tell: what is neither left nor wrong is right, unless the exam is gone
 * from them altogether.
 */
async function lookAmongOwn({ id, examRecordId, myAnswer }: GivenAnswer): Promise<ReplyEnvelope<MarkedQuestion> | undefined> {
  let hasOthers = false
  for (const type of ['MYNOTDONE', 'MYERROR'] as const) {
    const own = await myRequest('GET', 'api/app/exam/examRecordApi/homePagePenetration', { type }, options)
    if (own.error) return own.lost ? own : undefined
    const stored = own.data?.find((question) => isSame(question, { id, examRecordId }))
    if (stored) return type === 'MYERROR' ? { code: 0, data: stored } : undefined
    hasOthers ||= own.data?.some((question) => question.examRecordId === examRecordId) ?? false
  }
  return hasOthers ? { code: 0, data: { id, examRecordId, myAnswer, answer: myAnswer, answerType: 'CORRECT' } } : undefined
}

/** An answer can't be given twice. */
async function send(answer: GivenAnswer): Promise<ReplyEnvelope<MarkedQuestion>> {
  const { id, examRecordId, myAnswer, posted } = answer
  const known = posted && (await look(answer))
  if (known) return known
  const reply = await myRequest('POST', 'api/app/exam/examRecordApi/examAnswer', { id, examRecordId, myAnswer }, options)
  return reply.error && !reply.reported ? ((await look(answer)) ?? reply) : reply
}

/** Answers false while there is no getting through. */
async function settle(answer: GivenAnswer) {
  const { id, examRecordId, myAnswer, seq = '' } = answer
  const user = userId.value
  const posted = { ...answer, posted: true }
  given.value = [posted, ...without(answer)]
  const reply = await send(answer)
  // What is given from here on is given by whoever has signed in since.
  if (userId.value !== user) return true
  if (!reply.error) {
    const counts = reply.data?.myAnswer || myAnswer
    given.value = without(answer)
    lastMarked.value = { ...reply.data, id, examRecordId, myAnswer: counts }
    if (counts !== myAnswer) toast(`第${seq}题已在别处作答，以那次的答案为准`)
  } else if (reply.lost) {
    // Should the back end fail at this one alone, the others get there all the same.
    given.value = [...without(answer), posted]
    return false
  } else if (!reply.reported) {
    given.value = [...without(answer), { ...answer, refusal: reply.msg }]
    const refused = given.value
      .filter((other) => other.examRecordId === examRecordId && !isOnItsWay(other))
      .sort((one, other) => Number(one.seq) - Number(other.seq))
    toast(`第${refused.map((other) => other.seq).join('、')}题未提交：${reply.msg}`)
  }
  return true
}

const nextAnswer = () => (isLogin() ? given.value.find(isOnItsWay) : undefined)

const { run: sendAll } = useSingleRun(async () => {
  for (let next = nextAnswer(); next; next = nextAnswer()) {
    failures.value = (await settle(next)) ? 0 : failures.value + 1
    if (failures.value === 1) toast('答案已保存在手机上，稍后自动提交')
    if (heldUp.value) return
  }
})

/** For when there is reason to believe that the connection is back. */
export const tryNow = sendWhile(
  () => given.value.some(isOnItsWay),
  async () => {
    await sendAll()
    return Math.min(250 * 2 ** failures.value, longestPause)
  }
)

export function giveAnswer({ id, examRecordId = '', seq }: AskedQuestion, myAnswer: string) {
  const answer = { id, examRecordId, seq, myAnswer }
  given.value = [...without(answer), answer]
  tryNow()
}
