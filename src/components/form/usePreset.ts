import { watchEffect, type Ref } from 'vue'

/** Stores what a row shows by itself, so that the page's record always holds it. What the page has set stays. */
export function usePreset<Value>(model: Ref<Value>, preset: () => Value | undefined) {
  watchEffect(() => {
    const value = preset()
    if (value !== undefined && (model.value ?? '') === '') model.value = value
  })
}
