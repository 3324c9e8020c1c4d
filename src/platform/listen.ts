import { onScopeDispose } from 'vue'

/** Listens to the window for as long as whoever asks is there. VueUse can do the same, and comes with the pages. */
export function listen<Type extends keyof WindowEventMap>(
  type: Type,
  handler: (event: WindowEventMap[Type]) => void,
  options?: AddEventListenerOptions
) {
  addEventListener(type, handler, options)
  onScopeDispose(() => removeEventListener(type, handler, options))
}

/** The same for what the soft keyboard leaves of the window, which moves and shrinks by itself. */
export function listenToView(type: 'resize' | 'scroll', handler: () => void) {
  window.visualViewport?.addEventListener(type, handler)
  onScopeDispose(() => window.visualViewport?.removeEventListener(type, handler))
}
