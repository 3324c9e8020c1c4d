import { customRef, type Ref } from 'vue'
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

function write(key: string, value: unknown) {
  try {
    if (value === undefined) storage.removeItem(key)
    else storage.setItem(key, JSON.stringify(value))
  } catch (error) {
    // The storage is full. The value is still there while the app runs.
    console.error(error)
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

/** So many items are written together. */
const blockLength = 100

/** A list that outlives the app and may grow for hours: what is added costs the same at its end as at its start. */
export function storedList<Item>(key: string) {
  const blockKey = (block: number) => `${key}.${block}`
  const blocks: Item[][] = []
  for (let block = read<Item[]>(blockKey(0)); block; block = read<Item[]>(blockKey(blocks.length))) blocks.push(block)

  const append = (item: Item) => {
    if ((blocks.at(-1)?.length ?? blockLength) === blockLength) blocks.push([])
    blocks.at(-1)!.push(item)
    write(blockKey(blocks.length - 1), blocks.at(-1))
  }

  const clear = () => {
    blocks.forEach((_, block) => write(blockKey(block), undefined))
    blocks.length = 0
  }

  return { read: () => blocks.flat(), append, clear }
}
