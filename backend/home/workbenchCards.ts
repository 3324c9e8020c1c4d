/*
 * Keeps which cards each person wants to see on the workbench, as a log of choices in which the
 * last one of a person counts. Without one, all kinds are shown.
 */
import type { CardKind } from '../../src/areas/home/workbench/cards/api'
import { handlers } from '../handlers.ts'
import { records } from '../records.ts'

const kinds: CardKind[] = ['TODO', 'MEETING', 'CLOCK_IN']

const choices = records((): { userId: string; show: CardKind[] }[] => [])

/**
 * An empty choice stays empty and hides all cards, as only a missing one falls back to kinds.
 */
const shownTo = (userId: string) => choices.findLast((choice) => choice.userId === userId)?.show ?? kinds

export const workbenchCards = handlers({
  'api/app/user/WorkbenchCardApi/getWorkbenchCard'({ user }) {
    const show = shownTo(user.id)
    return { TODO: show.includes('TODO'), MEETING: show.includes('MEETING'), CLOCK_IN: show.includes('CLOCK_IN') }
  },
  'api/app/user/WorkbenchCardApi/getWorkbenchCardByIsShow'({ user }) {
    const show = shownTo(user.id)
    return { show, hide: kinds.filter((kind) => !show.includes(kind)) }
  },
  'api/app/user/WorkbenchCardApi/saveWorkbenchCard'({ data, user }) {
    choices.push({ userId: user.id, show: data.cardTypes })
    return null
  }
})
