import { watch, type Ref } from 'vue'
import { useFillIn } from '@/core/fillIn'

/** Stores what a row shows by itself, so that the page's record always holds it. What the page has set stays. */
export function usePreset<Value>(model: Ref<Value>, preset: () => Value | undefined, fillIn = useFillIn()) {
  watch(
    () => ((model.value ?? '') === '' ? preset() : undefined),
    (value) => value !== undefined && fillIn(() => (model.value = value)),
    { immediate: true }
  )
}
