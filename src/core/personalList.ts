import { storedList, type StoredList } from '@/platform/storage'
import { userId } from './session'

/**
 * A record that grows, such as a track: kept like a draft, but only what is new is written each time. It is always the
 * signed-in user's own.
 */
export function personalList<Item>(key: string): StoredList<Item> {
  const lists = new Map<string | undefined, StoredList<Item>>()

  function own() {
    const list = lists.get(userId.value) ?? storedList<Item>(`${key}.${userId.value}`)
    lists.set(userId.value, list)
    return list
  }

  return {
    get items() {
      return own().items
    },
    add: (item) => own().add(item),
    dropFirst: (count) => own().dropFirst(count),
    clear: () => own().clear()
  }
}
