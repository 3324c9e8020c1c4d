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
  if (value === undefined) storage.removeItem(key)
  else storage.setItem(key, JSON.stringify(value))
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
