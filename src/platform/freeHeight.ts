import { readonly, ref } from 'vue'
import { listenToView } from './listen'

/** How high the part of the window is that the soft keyboard leaves free, in pixels. */
export function useFreeHeight() {
  const free = ref(innerHeight)
  const visible = window.visualViewport
  listenToView('resize', () => (free.value = visible?.height ?? innerHeight))
  return readonly(free)
}

/**
 * How much of the page lies under the soft keyboard, in pixels, for a field at its end. It is nothing where the page
 * shrinks, and as soon as the phone has moved the page up far enough.
 */
export function useHiddenByKeyboard() {
  const hidden = ref(0)
  const visible = window.visualViewport
  const measure = () => {
    if (visible) hidden.value = Math.max(Math.round(innerHeight - visible.height - visible.offsetTop), 0)
  }
  listenToView('resize', measure)
  listenToView('scroll', measure)
  return readonly(hidden)
}
