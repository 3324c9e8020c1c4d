import { customRef, shallowReactive, toRaw, type Ref } from 'vue'
import { isApp } from './device'

// In a browser each window is a phone of its own, so that two people can be signed in side by side.
const storage = isApp() ? localStorage : sessionStorage

function read<Value>(key: string): Value | undefined {
  try {
    const text = storage.getItem(key)
    return text === null ? undefined : (JSON.parse(text) as Value)
  } catch {
    return undefined
  }
}

/** Answers whether it is written. */
function write(key: string, value: unknown): boolean {
  try {
    if (value === undefined) storage.removeItem(key)
    else storage.setItem(key, JSON.stringify(value))
    return true
  } catch (error) {
    // The storage is full. The value is still there while the app runs.
    console.error(error)
    return false
  }
}

/** A value that outlives the app. Setting it to undefined removes it. */
export function storedRef<Value>(key: string): Ref<Value | undefined> {
  let value = read<Value>(key)
  return customRef((track, trigger) => ({
    get() {
      track()
      return value
    },
    set(next) {
      value = next
      write(key, next)
      trigger()
    }
  }))
}

export interface StoredList<Item> {
  readonly items: readonly Item[]
  add: (item: Item) => void
  /** For what is done with, as points of a track that have been sent */
  dropFirst: (count: number) => void
  clear: () => void
}

/** So many items are written together. */
const blockLength = 100

/**
 * A list that outlives the app and may grow for hours: adding to its end and dropping from its beginning cost the same
 * however long it is. Where the storage is full it comes back without its end, never with gaps.
 */
export function storedList<Item>(key: string): StoredList<Item> {
  const blockKey = (block: number) => `${key}.${block}`
  const droppedKey = `${key}.dropped`
  let dropped = read<number>(droppedKey) ?? 0
  const list = shallowReactive({ items: shallowReactive(readBlocks()) })
  /** Counted with those that were dropped, as blocks are */
  let written = dropped + list.items.length

  function readBlocks(): Item[] {
    const first = Math.floor(dropped / blockLength)
    const blocks: Item[][] = []
    for (let block = read<Item[]>(blockKey(first)); block; block = read(blockKey(first + blocks.length))) blocks.push(block)
    return blocks.flat().slice(dropped % blockLength)
  }

  function writeRest() {
    const items = toRaw(list.items)
    const end = dropped + items.length
    while (written < end) {
      const block = Math.floor(written / blockLength)
      const begin = block * blockLength
      const length = Math.min(blockLength, end - begin)
      // What was dropped leaves its places in the first block.
      const part = Array.from({ length }, (_, place) => items[begin + place - dropped] ?? null)
      if (!write(blockKey(block), part)) return
      written = begin + length
    }
  }

  function clear() {
    for (let block = Math.floor(written / blockLength); block >= 0; block--) write(blockKey(block), undefined)
    write(droppedKey, undefined)
    dropped = written = 0
    // Whoever still shows the old one keeps it.
    list.items = shallowReactive([])
  }

  return {
    get items() {
      return list.items
    },
    add(item) {
      list.items.push(item)
      writeRest()
    },
    dropFirst(count) {
      const rest = toRaw(list.items).slice(count)
      if (!rest.length) return clear()
      let first = Math.floor(dropped / blockLength)
      dropped += count
      written = Math.max(written, dropped)
      if (write(droppedKey, dropped)) {
        for (; first < Math.floor(dropped / blockLength); first++) write(blockKey(first), undefined)
      }
      list.items = shallowReactive(rest)
    },
    clear
  }
}
