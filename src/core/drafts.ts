import { shallowReactive, watch } from 'vue'
import { onBackPress } from '@/platform/pages'
import { storedList } from '@/platform/storage'
import { usePage } from './page'
import { personalStoredRef, userId } from './session'

/**
 * Keeps what a form holds on the phone, for its user alone, until the page forgets it: after it was sent. What an
 * earlier visit has left there is filled in again. Answers whether there was something.
 */
export function useDraft<Form extends object>(key: string, form: Form) {
  const first = JSON.stringify(form)
  const kept = personalStoredRef<Partial<Form> | undefined>(key, undefined)
  const restored = kept.value !== undefined
  Object.assign(form, kept.value)
  const stop = watch(form, () => (kept.value = { ...form }), { deep: true })

  function forget() {
    stop()
    kept.value = undefined
  }

  /** Whether it holds something that is neither sent nor forgotten. */
  const isWorthKeeping = () => kept.value !== undefined && JSON.stringify(form) !== first

  return { restored, forget, isWorthKeeping }
}

/** Asks whoever leaves a form unsent whether its draft is to be kept. */
export function useDraftQuestion({ isWorthKeeping, forget }: Pick<ReturnType<typeof useDraft>, 'isWorthKeeping' | 'forget'>) {
  const { confirm, back } = usePage()

  async function leave() {
    const keep = await confirm({ content: '保存此次编辑', confirmText: '保留', cancelText: '不保留' })
    if (keep === undefined) return
    if (!keep) forget()
    back()
  }

  onBackPress(() => {
    if (!isWorthKeeping()) return false
    void leave()
    return true
  })
}

/**
 * A record that grows, such as a track: kept like a draft, but only what is new is written each time. It is always the
 * signed-in user's own.
 */
export function personalList<Item>(key: string) {
  const lists = new Map<string | undefined, { items: Item[]; stored: ReturnType<typeof storedList<Item>> }>()

  function own() {
    const known = lists.get(userId.value)
    if (known) return known
    const stored = storedList<Item>(`${key}.${userId.value}`)
    const list = shallowReactive({ items: shallowReactive(stored.read()), stored })
    lists.set(userId.value, list)
    return list
  }

  return {
    get items(): readonly Item[] {
      return own().items
    },
    add(item: Item) {
      own().items.push(item)
      own().stored.append(item)
    },
    clear() {
      // Whoever still shows the old one keeps it.
      own().items = shallowReactive([])
      own().stored.clear()
    }
  }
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
