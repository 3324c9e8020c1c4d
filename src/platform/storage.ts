import { computed, customRef, shallowReactive, toRaw, type Ref } from 'vue'
import { isApp } from './device'

const { DEV, MODE } = import.meta.env
// The windows of a browser are one phone, which remembers what the user did when they are closed. For trials each is a
// phone of its own, so that two people can be signed in side by side.
const storage = isApp() || !(DEV || MODE === 'test') ? localStorage : sessionStorage

/** Answers that can be asked for again. They make room for what the user has done. */
const replaceable = new Set<string>()
const unwritten = shallowReactive(new Set<string>())

/** Something is only there while the app runs, as the phone has no room for it. */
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
}

/** In milliseconds: so soon other windows have heard of a change. */
const hearing = 100
/** So long a window is waited for. The phone may have put it to sleep. */
const patience = 60_000

/**
 * For what would else be done by each window, as sending what waits on the phone: one of them does it at a time. By then
 * another may have done it.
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
      // Whoever still shows the old ones keeps them.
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
      // What was dropped leaves its places in the first block.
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

/** Whether anything that is stored names it, but for what lies under that key itself. */
export const isNamed = (name: string, exceptKey: string) =>
  Object.entries(storage).some(([key, text]) => key !== exceptKey && String(text).includes(name))
