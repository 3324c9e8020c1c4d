import { toValue, type MaybeRefOrGetter } from 'vue'
import { onBackPress } from '@/platform/pages'
import { usePage } from './page'

export interface KeepOptions {
  isWorthKeeping: () => boolean
  /** Answers once it is given up. */
  forget: () => unknown
  question?: MaybeRefOrGetter<string | undefined>
}

/** Leaving keeps what was done, unless the user chooses to give it up. */
export function useKeepQuestion({ isWorthKeeping, forget, question }: KeepOptions) {
  const { confirm, back } = usePage()

  async function leave() {
    const content = toValue(question) ?? '是否保留未提交的内容？'
    const keep = await confirm({ content, confirmText: '保留', cancelText: '不保留' })
    if (keep === undefined) return
    if (!keep) await forget()
    back()
  }

  onBackPress(() => {
    if (!isWorthKeeping()) return false
    void leave()
    return true
  })
}

/** Asks once before the user leaves the page with something that isn't saved. */
export function useLeaveQuestion(isUnsaved: () => boolean, question = '还没有提交，确定离开吗？') {
  const { confirm, back } = usePage()

  onBackPress(() => {
    if (!isUnsaved()) return false
    void confirm(question).then((agreed) => agreed && back())
    return true
  })
}
