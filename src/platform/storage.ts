import { computed, customRef, shallowReactive, toRaw, type Ref } from 'vue'
import { isApp } from './device'

const { DEV, MODE } = import.meta.env
// The windows of a browser are one phone, which remembers what the user did when they are closed. For trials each is a
// phone of its own, so that two people can be signed in side by side.
const storage = isApp() || !(DEV || MODE === 'test') ? localStorage : sessionStorage

/** Keys of cached answers, which are deleted first when the storage is full. */
const replaceable = new Set<string>()
const unwritten = shallowReactive(new Set<string>())

/** Something is only in memory, as the storage is full. */
export const isPhoneFull = computed(() => unwritten.size > 0)

function read<Value>(key: string): Value | undefined {
  try {
    const text = storage.getItem(key)
    return text === null ? undefined : (JSON.parse(text) as Value)
  } catch {
    return undefined
  }
}

function hasMadeRoom(): boolean {
  const dropped = [...replaceable].filter((key) => storage.getItem(key) !== null)
  dropped.forEach((key) => storage.removeItem(key))
  return dropped.length > 0
}

/** Answers whether it is written. */
function write(key: string, value: unknown): boolean {
  try {
    if (value === undefined) storage.removeItem(key)
    else storage.setItem(key, JSON.stringify(value))
    unwritten.delete(key)
    return true
  } catch (error) {
    if (hasMadeRoom()) return write(key, value)
    if (replaceable.has(key)) return false
    console.error(error)
    unwritten.add(key)
    return false
  }
}

/** Calls when another window has changed something under one of these keys. */
function onChangeElsewhere(isMeant: (key: string) => boolean, follow: () => void) {
  window.addEventListener('storage', ({ storageArea, key }) => {
    if (storageArea === storage && (key === null || isMeant(key))) follow()
  })
  // A page that the browser had put away, and shows again as it was, has heard of nothing.
  window.addEventListener('pageshow', ({ persisted }) => persisted && follow())
}

/** Milliseconds until other windows have heard of a change */
const hearing = 100
/** Milliseconds to wait for the lock: the phone may have put the window to sleep that has it. */
const patience = 60_000

/**
 * Holds a lock that all windows of the browser share, for what each would else do, as sending what waits on the phone. By its
 * turn another window may have done the work.
 */
export async function inOneWindow<Result>(name: string, work: () => Promise<Result>): Promise<Result> {
  // Without https a browser has no locks.
  if (isApp() || !navigator.locks) return work()
  let end = () => {}
  const isOver = new Promise<void>((resolve) => (end = resolve))
  await new Promise<void>((begin) => {
    const signal = AbortSignal.timeout(patience)
    navigator.locks.request(name, { signal }, () => (begin(), isOver)).catch(begin)
  })
  return work().finally(() => setTimeout(end, hearing))
}

function createStoredRef(key: string) {
  let value = read(key)
  return customRef<unknown>((track, trigger) => {
    onChangeElsewhere(
      (changed) => changed === key,
      () => {
        value = read(key)
        trigger()
      }
    )
    return {
      get() {
        track()
        return value
      },
      set(next) {
        value = next
        write(key, next)
        trigger()
      }
    }
  })
}

const refs = new Map<string, Ref<unknown>>()

/**
 * A value that outlives the app, the same for whoever asks for its key. Setting it to undefined removes it. What is
 * `replaceable` makes room when the phone is full.
 */
export function storedRef<Value>(key: string, options: { replaceable?: boolean } = {}): Ref<Value | undefined> {
  if (options.replaceable) replaceable.add(key)
  const known = refs.get(key) ?? createStoredRef(key)
  refs.set(key, known)
  return known as Ref<Value | undefined>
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
  /** Both are counted from when the list was begun, as blocks are. */
  let dropped = 0
  let written = 0

  function load(): Item[] {
    dropped = read(droppedKey) ?? 0
    const first = Math.floor(dropped / blockLength)
    const blocks: Item[][] = []
    for (let block = read<Item[]>(blockKey(first)); block; block = read(blockKey(first + blocks.length))) blocks.push(block)
    const items = blocks.flat().slice(dropped % blockLength)
    written = dropped + items.length
    return shallowReactive(items)
  }

  const items = customRef<Item[]>((track, trigger) => {
    let known: Item[] | undefined
    onChangeElsewhere(
      (changed) => changed.startsWith(`${key}.`),
      () => {
        known = undefined
        trigger()
      }
    )
    return {
      get() {
        track()
        return (known ??= load())
      },
      // Replaces the array: whoever still shows the old one keeps it.
      set(others) {
        known = shallowReactive(others)
        trigger()
      }
    }
  })

  function writeRest() {
    const all = toRaw(items.value)
    const end = dropped + all.length
    while (written < end) {
      const block = Math.floor(written / blockLength)
      const begin = block * blockLength
      const length = Math.min(blockLength, end - begin)
      // Dropped items are null in the first block.
      const part = Array.from({ length }, (_, place) => all[begin + place - dropped] ?? null)
      if (!write(blockKey(block), part)) return
      written = begin + length
    }
  }

  function clear() {
    const { length } = items.value
    for (let block = Math.floor((dropped + length) / blockLength); block >= 0; block--) write(blockKey(block), undefined)
    write(droppedKey, undefined)
    dropped = written = 0
    items.value = []
  }

  return {
    get items() {
      return items.value
    },
    add(item) {
      items.value.push(item)
      writeRest()
    },
    dropFirst(count) {
      const rest = toRaw(items.value).slice(count)
      if (!rest.length) return clear()
      let first = Math.floor(dropped / blockLength)
      dropped += count
      written = Math.max(written, dropped)
      if (write(droppedKey, dropped)) {
        for (; first < Math.floor(dropped / blockLength); first++) write(blockKey(first), undefined)
      }
      items.value = rest
    },
    clear
  }
}

/** Whether a stored value contains the name, other than the one under that key. */
export const isNamed = (name: string, exceptKey: string) =>
  Object.entries(storage).some(([key, text]) => key !== exceptKey && String(text).includes(name))
