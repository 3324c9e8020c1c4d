import { onErrorCaptured } from 'vue'

/** In a built app Vue tells them by number. What else goes wrong leaves everything in place. */
const whereDrawn = /^(setup|render) function$|runtime-[01]$/

/** Runs when something within the component can't be drawn, which then doesn't concern what lies around the component. */
export function onCantDraw(handler: () => void) {
  onErrorCaptured((error, _, where) => {
    if (!whereDrawn.test(where)) return
    console.error(error)
    handler()
    return false
  })
}
