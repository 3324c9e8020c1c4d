import { usePage } from '@/core/page'
import { onBackPress } from '@/platform/pages'
import type { Walk } from './walk'

/** For a list from which walks are begun: asks what is to become of the one that isn't finished. */
export function useUnfinishedWalk<About extends object>(walk: Walk<About>, goOn: (about: About) => void) {
  const { confirm } = usePage()

  return async () => {
    const agreed = await confirm({ content: '已有巡检线路, 是否继续巡检', cancelText: '结束', confirmText: '继续' })
    if (agreed === false) walk.forget()
    else if (agreed && walk.about) goOn(walk.about)
  }
}

interface GivingUp {
  question: string
  /** Answers whether there is anything to lose. */
  hasData: () => boolean
  /** Answers whether the user may go. */
  giveUp?: () => Promise<boolean>
}

/** Whoever leaves the page of a walk gives the walk up, and is asked first. */
export function useGivingUp(walk: Walk, { question, hasData, giveUp = () => Promise.resolve(true) }: GivingUp) {
  const { confirm, back } = usePage()

  async function ask() {
    if (!(await confirm(question)) || !(await giveUp())) return
    walk.forget()
    back()
  }

  onBackPress(() => {
    if (!walk.about) return false
    const asks = hasData()
    if (asks) void ask()
    else walk.forget()
    return asks
  })
}
