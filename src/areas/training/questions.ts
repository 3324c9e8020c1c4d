import { reactive } from 'vue'
import type { Received } from '@/core/operations'
import { givenAnswer } from './answers'
import type { AskedQuestion, QuestionOption } from './api'

type AskedOption = Received<QuestionOption>

/** What was chosen is what stands in the answer, or what the back end or the phone remembers. */
export function asked(question: AskedQuestion): AskedQuestion {
  const myAnswer = question.myAnswer || givenAnswer(question)?.myAnswer
  return reactive({
    ...question,
    optionVoList: question.optionVoList?.map((option) => ({
      ...option,
      choice: option.choice || Boolean(myAnswer?.includes(option.optionCode ?? ' '))
    }))
  })
}

export const isAnswered = ({ myAnswer }: AskedQuestion) => Boolean(myAnswer)

/** The user may choose, as nothing was answered yet or the back end didn't take it. */
export function isOpen(question: AskedQuestion) {
  const given = givenAnswer(question)
  return !isAnswered(question) && (!given || given.refusal !== undefined)
}

/** The codes of the right options. */
export const rightCodes = ({ answer = '' }: AskedQuestion) => [...[answer].flat().join('')]

/** The codes of the chosen options, in the options' order. */
export const chosenCodes = ({ optionVoList = [] }: AskedQuestion) =>
  optionVoList.flatMap(({ choice, optionCode = '' }) => (choice ? [optionCode] : []))

export function choose(question: AskedQuestion, option: AskedOption) {
  if (question.type === 'CHECKBOX') {
    option.choice = !option.choice
  } else {
    for (const other of question.optionVoList ?? []) other.choice = other === option
  }
}

/** How an option looks: chosen or not, and once the question is answered, whether that was right. */
export function markOf(question: AskedQuestion, { optionCode = '', choice }: AskedOption) {
  if (!isAnswered(question)) return choice ? 'chosen' : 'open'
  const right = rightCodes(question).includes(optionCode)
  if (choice) return right ? 'right' : 'wrong'
  if (!right) return 'open'
  // Of several right ones it counts which were found.
  return question.type === 'CHECKBOX' ? 'missed' : 'right'
}
