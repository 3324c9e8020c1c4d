import { customRef, type Ref } from 'vue'

// Each window works on a copy of its own, so that two people can be signed in side by side in one browser;
// a new window starts with what was stored last.
if (!sessionStorage.length) {
  for (const key of Object.keys(localStorage)) sessionStorage.setItem(key, localStorage.getItem(key) ?? '')
}

function read<Value>(key: string): Value | undefined {
  try {
    const text = sessionStorage.getItem(key)
    return text === null ? undefined : (JSON.parse(text) as Value)
  } catch {
    return undefined
  }
}

function write(key: string, value: unknown) {
  for (const storage of [sessionStorage, localStorage]) {
    if (value === undefined) storage.removeItem(key)
    else storage.setItem(key, JSON.stringify(value))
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
