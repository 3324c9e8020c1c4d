import { onErrorCaptured } from 'vue'

/** Vue's names for errors in setup and render, which are numbers in a built app. Errors elsewhere leave the page standing. */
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
