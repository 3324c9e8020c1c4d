import { closePages, openLayer, useOnceOnTop, usePageOnTop } from '@/platform/pages'
import { askChoice, askText, confirm, toastSuccess } from './feedback'
import { back, choose, openPage, replace, switchTab } from './navigation'

/**
 * What a page does to the app. It may have waited for something first: after the user has moved on, it opens and asks
 * nothing any more, and whoever awaits an answer gets none. What ends the page waits for them, as they may come back from an
 * alert to a form that was sent meanwhile.
 */
export function usePage() {
  const isOnTop = usePageOnTop()
  const whileHere = <Act extends (...values: never[]) => unknown>(act: Act) =>
    ((...values) => (isOnTop() ? act(...values) : Promise.resolve())) as Act
  const onceHere = useOnceOnTop()
  /** In milliseconds, by default as long as a success shows */
  const later = (step: () => void, delay = 2000) => void setTimeout(onceHere(step), delay)

  return {
    openPage: whileHere(openPage),
    replace: onceHere(replace),
    choose: whileHere(choose),
    back: onceHere(back),
    switchTab: onceHere(switchTab),
    openLayer: whileHere(openLayer),
    confirm: whileHere(confirm),
    askText: whileHere(askText),
    askChoice: whileHere(askChoice),
    toastSuccess: onceHere(toastSuccess),
    closeWithSuccess: onceHere((text?: string) => {
      toastSuccess(text)
      later(closePages)
    }),
    later
  }
}
