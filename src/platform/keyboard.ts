import { isIphoneApp } from './device'

export interface KeyboardOptions {
  /** Whether the page shrinks above the keyboard. Otherwise it pans until the field can be seen. */
  shrinks: boolean
  accessoryBar: boolean
}

/** How the page gives way to the soft keyboard. */
export async function setKeyboard({ shrinks, accessoryBar }: KeyboardOptions) {
  const viewport = document.querySelector<HTMLMetaElement>('meta[name=viewport]')!
  const content = viewport.content.replace(/, interactive-widget.*/, '')
  viewport.content = `${content}, interactive-widget=${shrinks ? 'resizes-content' : 'resizes-visual'}`

  if (!isIphoneApp()) return
  const { Keyboard, KeyboardResize } = await import('@capacitor/keyboard')
  await Keyboard.setResizeMode({ mode: shrinks ? KeyboardResize.Native : KeyboardResize.None })
  await Keyboard.setAccessoryBarVisible({ isVisible: accessoryBar })
}
