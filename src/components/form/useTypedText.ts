import { nextTick, type Ref } from 'vue'

/** Takes over what is typed, and shows what the page made of it where that is another text. */
export function useTypedText(text: Ref<string>) {
  return async (event: Event) => {
    const field = event.target as HTMLInputElement | HTMLTextAreaElement
    text.value = field.value
    await nextTick()
    // A keyboard that is still composing a word must not be disturbed.
    if (!(event as InputEvent).isComposing && field.value !== text.value) field.value = text.value
  }
}
