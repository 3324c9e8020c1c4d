import { isIphoneApp } from './device'

/** Whether the page shrinks above the soft keyboard. Otherwise it pans until the field can be seen. */
export async function shrinkAboveKeyboard(shrinks: boolean) {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')!
  const others = viewport.content.replace(/, interactive-widget.*/, '')
  viewport.content = `${others}, interactive-widget=${shrinks ? 'resizes-content' : 'resizes-visual'}`

  if (!isIphoneApp()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  await Keyboard.setResizeMode({ mode: shrinks ? KeyboardResize.Native : KeyboardResize.None })
}

/** Shows or hides the bar of arrows that iPhones lay above the keyboard. */
export async function showAccessoryBar(isVisible: boolean) {
  if (!isIphoneApp()) return
  const { Keyboard } = await import('@capacitor/keyboard')
  await Keyboard.setAccessoryBarVisible({ isVisible })
}
