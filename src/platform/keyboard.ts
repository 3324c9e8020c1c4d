import { isIphoneApp } from './device'

/**
 * Whether the page shrinks above the soft keyboard. Otherwise it pans until the field can be seen. That is up to browsers:
 * in the packaged app it always shrinks.
 */
export function shrinkAboveKeyboard(shrinks: boolean) {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')!
  const others = viewport.content.replace(/, interactive-widget.*/, '')
  viewport.content = `${others}, interactive-widget=${shrinks ? 'resizes-content' : 'resizes-visual'}`
}

/** An iPhone shrinks the page once the keyboard is there, and leaves the field where it was, which may be below the end. */
export function keepFieldInSight() {
  let height = innerHeight
  addEventListener('resize', () => {
    const field = document.activeElement
    if (innerHeight < height && field?.matches('input, textarea')) field.scrollIntoView({ block: 'center' })
    height = innerHeight
  })
}

/** Shows or hides the bar of arrows that iPhones lay above the keyboard. */
export async function showAccessoryBar(isVisible: boolean) {
  if (!isIphoneApp()) return
  const { Keyboard } = await import('@capacitor/keyboard')
  await Keyboard.setAccessoryBarVisible({ isVisible })
}
