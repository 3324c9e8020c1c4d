import { nextTick, type Ref } from 'vue'

/** Beside `v-model`: puts the page's value back into the field where the page has changed what was typed. */
export function useKeptText(text: Ref<string>) {
  return async (event: Event) => {
    await nextTick()
    const field = event.target as HTMLInputElement | HTMLTextAreaElement
    // A keyboard that is still composing a word must not be disturbed.
    if (!(event as InputEvent).isComposing) field.value = text.value
  }
}
