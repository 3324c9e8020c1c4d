import { shallowReactive } from 'vue'
import { storedList } from '@/platform/storage'
import { userId } from './session'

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
