import { openLayer, usePageOnTop } from '@/platform/pages'
import { askChoice, askText, closeWithSuccess, confirm, laterOnThisPage, toastSuccess } from './feedback'
import { back, choose, openPage, replace, switchTab } from './navigation'

/**
 * What a page does to the app. It may have waited for something first: after the user has moved on, it opens, closes and
 * asks nothing any more, and whoever awaits an answer gets none.
 */
export function usePage() {
  const isOnTop = usePageOnTop()
  const whileHere = <Act extends (...values: never[]) => unknown>(act: Act) =>
    ((...values) => (isOnTop() ? act(...values) : Promise.resolve())) as Act

  return {
    openPage: whileHere(openPage),
    replace: whileHere(replace),
    choose: whileHere(choose),
    back: whileHere(back),
    switchTab: whileHere(switchTab),
    openLayer: whileHere(openLayer),
    confirm: whileHere(confirm),
    askText: whileHere(askText),
    askChoice: whileHere(askChoice),
    toastSuccess: whileHere(toastSuccess),
    closeWithSuccess: whileHere(closeWithSuccess),
    later: whileHere(laterOnThisPage)
  }
}
