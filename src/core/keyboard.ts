/*
 * Sets keyboard behaviour from the top page's options, at once and on each change.
 */
import { watch } from 'vue'
import { keepFieldInSight, showAccessoryBar, shrinkAboveKeyboard } from '@/platform/keyboard'
import { topPage } from '@/platform/pages'

export function followKeyboard() {
  watch(() => Boolean(topPage.value?.options.shrinks), shrinkAboveKeyboard, { immediate: true })
  // With no top page this gives true, the shrinking above false.
  watch(() => !topPage.value?.options.withoutAccessoryBar, showAccessoryBar, { immediate: true })
  keepFieldInSight()
}
