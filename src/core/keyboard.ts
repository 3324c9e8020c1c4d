import { watch } from 'vue'
import { showAccessoryBar, shrinkAboveKeyboard } from '@/platform/keyboard'
import { topPage } from '@/platform/pages'

export function followKeyboardOptions() {
  watch(() => Boolean(topPage.value?.options.shrinks), shrinkAboveKeyboard, { immediate: true })
  watch(() => !topPage.value?.options.withoutAccessoryBar, showAccessoryBar, { immediate: true })
}
