/*
 * Keeps all users' ready-made sentences in one shared array, whose order is the order shown, and
 * lets the handlers reach a caller's own entries through phraseOf or the same userId filter.
 */
import { handlers, Refusal } from '../handlers.ts'
import { accounts, type Person } from '../people/people.ts'
import { found, newId, records } from '../records.ts'

interface Phrase {
  id: string
  userId: string
  content: string
}

/** Each user's own, in their order. */
const phrases = records((): Phrase[] =>
  ['收到，马上安排整改。', '已整改完成，请复查。', '需要工程部配合，正在协调。'].map((content) => ({
    id: newId(),
    userId: accounts.manager.id,
    content
  }))
)

/**
 * Callers write to the result or pass it to phrases.indexOf, so it has to be the stored object and
 * not a copy.
 */
const phraseOf = (user: Person, id: string) =>
  found(
    phrases.filter(({ userId }) => userId === user.id),
    id,
    '该常用语不存在'
  )

export const phraseOperations = handlers({
  'api/app/base/usefulWord/list': ({ user }) =>
    phrases
      .filter(({ userId }) => userId === user.id)
      .map(({ id, content }) => ({ id, content, wordType: 'RECTIFICATION_NOTICE' })),
  'api/app/base/usefulWord/save'({ data: { id, content }, user }) {
    if (!content.trim()) throw new Refusal('请输入常用语')
    if (id) phraseOf(user, id).content = content
    else phrases.push({ id: newId(), userId: user.id, content })
    return null
  },
  'api/app/base/usefulWord/sort'({ data, user }) {
    const moved = phraseOf(user, data.fromId)
    // Taken before the removal: with A, B, C, moving A onto C gives place 2 and then B, C, A,
    // while moving C onto A gives place 0 and then C, A, B.
    const place = phrases.indexOf(phraseOf(user, data.targetId))
    phrases.splice(phrases.indexOf(moved), 1)
    phrases.splice(place, 0, moved)
    return null
  },
  'api/app/base/usefulWord/delete'({ data, user }) {
    phrases.splice(phrases.indexOf(phraseOf(user, data.id)), 1)
    return null
  }
})
