import { nextTick, type Ref } from 'vue'

/** Beside `v-model`: a field shows what the page keeps, also where that is another text than was typed. */
export function useKeptText(text: Ref<string>) {
  return async (event: Event) => {
    await nextTick()
    const field = event.target as HTMLInputElement | HTMLTextAreaElement
    // A keyboard that is still composing a word must not be disturbed.
    if (!(event as InputEvent).isComposing) field.value = text.value
  }
}
