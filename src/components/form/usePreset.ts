import { watchEffect, type Ref } from 'vue'

/** Stores what a row shows by itself, so that the page's record always holds it. What counts already stays. */
export function usePreset<Value>(model: Ref<Value>, missing: () => Value | undefined) {
  watchEffect(() => {
    const value = missing()
    if (value !== undefined) model.value = value
  })
}
