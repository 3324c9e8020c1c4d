import { onUnmounted } from 'vue'
import { useKeepQuestion } from '@/core/leaving'
import { toast } from '@/core/feedback'
import { usePage } from '@/core/page'
import { onBackPress } from '@/platform/pages'
import type { Walk } from './walk'

/** For a list from which walks are begun: what is to become of the one that isn't finished. */
export function useUnfinishedWalk<About extends object>(walk: Walk<About>, open: (about: About) => void) {
  const { confirm } = usePage()
  const goOn = () => walk.about && open(walk.about)

  async function giveUp() {
    if (await confirm({ content: '放弃后，本次巡检的数据不再保存', grave: true })) walk.forget()
  }

  async function ask() {
    const agreed = await confirm({ content: '已有巡检线路，是否继续巡检', cancelText: '结束', confirmText: '继续' })
    if (agreed) goOn()
    if (agreed === false) await giveUp()
  }

  return { ask, goOn, giveUp }
}

interface Leaving {
  /** Answers whether anything was done yet. */
  hasData: () => boolean
  /** Without it leaving asks nothing, and the walk is given up elsewhere. */
  giveUp?: () => unknown
  /** Asks whether what was done is to be kept. */
  question?: string
}

/** Whoever leaves the page of a walk can go on with it later, unless they give it up. One without anything in it goes. */
export function useWalkLeaving(walk: Walk, { hasData, giveUp, question }: Leaving) {
  const isWorthKeeping = () => walk.about !== undefined && hasData()
  if (giveUp) useKeepQuestion({ isWorthKeeping, forget: giveUp, question })
  else {
    onBackPress(() => {
      if (isWorthKeeping()) toast(walk.about?.endTime ? '报告还没有提交，回来后可以继续' : '巡查已暂停，回来后可以继续')
      return false
    })
  }
  onUnmounted(() => isWorthKeeping() || walk.forget())
}
