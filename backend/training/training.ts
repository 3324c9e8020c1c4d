/*
 * Lists the exams with how far the user has got, hands out their questions and takes the answers.
 * The questions are built once on loading, while answers and begun grow with use and are restored
 * by a reset. Whether a question is open, right or wrong is not stored: stateOf works it out from
 * answers at each request, and the counts and statuses follow from that through questionsOf.
 * Inside, an exam goes by its place from 0; outside, by a record id, which examOf turns back into
 * the place.
 */
import type { ExamQuestion } from '../../src/areas/training/api'
import { allow, handlers, Refusal } from '../handlers.ts'
import { accounts, type Person } from '../people/people.ts'
import { found, pageOf, records } from '../records.ts'
import { exams } from './exams.ts'

interface Answered {
  userId: string
  questionId: string
  myAnswer: string
}

/** Every question by its exam and its number there, as 1-3. */
const questions = exams.flatMap(({ questions }, exam) =>
  questions.map((question, index) => ({ ...question, exam, id: `${exam + 1}-${index + 1}`, seq: index + 1 }))
)
/**
 * Here exam counts from 0 but the id from 1: the third question of the first exam has exam 0 and
 * id 1-3.
 */
type Question = (typeof questions)[number]

const { guard, manager } = accounts

/**
 * The rows mix persons with texts, which is why the casts are needed. Several chosen options are
 * written as one text, as ABC.
 */
const answers = records((): Answered[] =>
  [
    [manager, '1-1', 'C'],
    [manager, '1-2', 'A'],
    [manager, '3-1', 'B'],
    [manager, '3-2', 'C'],
    [manager, '3-3', 'ABC'],
    [guard, '1-1', 'C'],
    [guard, '2-1', 'B'],
    [guard, '2-2', 'B']
  ].map(([user, questionId, myAnswer]) => ({ userId: (user as Person).id, questionId, myAnswer }) as Answered)
)

/** Everybody has one record of each exam. */
const recordId = (user: Person, exam: number) => `${exam + 1}-${user.id}`

/** Single questions can be answered without that. */
const begun = records(() => [recordId(manager, 0), recordId(manager, 2), recordId(guard, 0), recordId(guard, 1)])

/**
 * Builds this user's record id for one exam after another and compares. The record of somebody
 * else matches none, which gives -1.
 */
function examOf(id: string, user: Person): number {
  const exam = exams.findIndex((_, place) => recordId(user, place) === id)
  allow(exam >= 0, '这不是您的考试')
  return exam
}

/**
 * An empty text means not answered yet. examAnswer refuses empty answers, so the two can't be
 * confused.
 */
const answerOf = (user: Person, { id }: Question) =>
  answers.find(({ userId, questionId }) => userId === user.id && questionId === id)?.myAnswer ?? ''

type State = 'open' | 'right' | 'wrong'

function stateOf(user: Person, question: Question): State {
  const answer = answerOf(user, question)
  if (!answer) return 'open'
  // The whole text has to match: where ABC is right, AB is wrong and so is CBA.
  return answer === question.right ? 'right' : 'wrong'
}

/** The questions of one exam, or of all, in a certain state. */
const questionsOf = (user: Person, { exam, state }: { exam?: number; state?: State }) =>
  questions.filter(
    (question) => (exam ?? question.exam) === question.exam && (state ?? stateOf(user, question)) === stateOf(user, question)
  )

function shownTo(user: Person, question: Question): ExamQuestion {
  // The options get their letters from ABCDEF, so a question can have six at most. More than one
  // letter in right makes it a question with several choices.
  const { id, exam, seq, text, options, right, analysis } = question
  const state = stateOf(user, question)
  return {
    id,
    examRecordId: recordId(user, exam),
    seq,
    questionName: text,
    type: right.length > 1 ? 'CHECKBOX' : 'RADIO',
    optionVoList: options.map((option, place) => ({ optionCode: 'ABCDEF'[place]!, optionContent: option })),
    answer: right,
    myAnswer: answerOf(user, question),
    answerType: state === 'open' ? undefined : state === 'right' ? 'CORRECT' : 'ERROR',
    answerAnalysis: analysis
  }
}

const shown = (user: Person, which: Parameters<typeof questionsOf>[1]) =>
  questionsOf(user, which).map((question) => shownTo(user, question))

export const training = handlers({
  'api/app/exam/examRecordApi/getHomePage': ({ user }) => ({
    errorNumber: questionsOf(user, { state: 'wrong' }).length,
    noQuestionNumber: questionsOf(user, { state: 'open' }).length
  }),
  'api/app/exam/examRecordApi/list': ({ data, user }) =>
    pageOf(
      exams.map(({ name, about }, exam) => {
        const id = recordId(user, exam)
        // The first exam is 0. questionsOf fills gaps with ??, so 0 still picks that exam, where
        // || would take in the questions of all.
        const questionNumber = questionsOf(user, { exam }).length
        const answerNumber = questionNumber - questionsOf(user, { exam, state: 'open' }).length
        // An exam stays NEW until it is started, even if single questions of it have been
        // answered. Once begun, 5 questions with 2 open give an answerNumber of 3 and so DOING.
        const status = !begun.includes(id) ? 'NEW' : answerNumber === questionNumber ? 'DONE' : 'DOING'
        return { id, examName: name, explainContent: about, questionNumber, answerNumber, status }
      }),
      data
    ),
  'api/app/exam/examRecordApi/homePagePenetration': ({ data, user }) =>
    shown(user, { state: data.type === 'MYERROR' ? 'wrong' : 'open' }),
  'api/app/exam/examRecordApi/startAnswer'({ data, user }) {
    // Comes first, so that an id that isn't this user's is refused before it can get into begun.
    const exam = examOf(data.id, user)
    allow(!begun.includes(data.id), '考试已经开始')
    begun.push(data.id)
    return shown(user, { exam })
  },
  'api/app/exam/examRecordApi/continueAnswer'({ data, user }) {
    // begun holds the records of all users, so somebody else's would pass this line. examOf then
    // refuses it.
    allow(begun.includes(data.id), '考试还没有开始')
    return shown(user, { exam: examOf(data.id, user) })
  },
  'api/app/exam/examRecordApi/getQuestionType': ({ data, user }) =>
    shown(user, { exam: examOf(data.examRecordId, user), state: data.type === 'ERROR' ? 'wrong' : 'open' }),
  'api/app/exam/examRecordApi/examAnswer'({ data, user }) {
    const question = found(questions, data.id, '题目不存在')
    allow(question.exam === examOf(data.examRecordId, user), '题目不属于这次考试')
    if (!data.myAnswer) throw new Refusal('请选择答案')
    // An answer is final, which keeps answers at one row for each user and question.
    if (answerOf(user, question)) throw new Refusal('这道题您已经答过了')
    answers.push({ userId: user.id, questionId: question.id, myAnswer: data.myAnswer })
    // Worked out after the push, so the reply already tells whether the answer was right.
    return shownTo(user, question)
  },
  'api/app/exam/examRecordApi/lastQuestion'({ data, user }) {
    const exam = examOf(data.examRecordId, user)
    // A question is in exactly one of the three states, so the counts add up to the number of
    // questions in the exam.
    const count = (state: State) => questionsOf(user, { exam, state }).length
    return { correctNumber: count('right'), errorNumber: count('wrong'), noQuestionNumber: count('open') }
  }
})
