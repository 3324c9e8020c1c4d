import { watch } from 'vue'
import { useOnline } from '@/platform/network'
import { usePageCovered, usePageShown } from '@/platform/pages'
import { quietly } from './feedback'
import { lastSave } from './waiting'

/** Something was saved since, or other things are asked for: the answer is on its way, takes long, or couldn't be had. */
export type Doubt = 'awaited' | 'late' | 'failed'

/** What a page shows of the back end, as an answer or a list. */
interface Shown {
  /** It belongs to an earlier question, and the answer to the new one is on its way. */
  readonly outdated?: boolean
  /** Something was saved since: until the next answer, what could be done before may not fit any more. */
  unsure?: Doubt
  refresh: () => Promise<unknown>
}

interface Options {
  hasFailed: () => boolean
  /**
   * Also each time the user comes to the page, and already when something was saved on a page over it, so that it is right
   * by the time they are back, or couldn't be saved on the page itself.
   */
  onShow: boolean
}

/** In milliseconds. In a dead spot an answer may take long: nobody waits for it before they go on. */
const patience = 3000

/** Asks anew for what couldn't be had, when the user or the connection is back, and for what may have changed. */
export function keepUpToDate(shown: Shown, { hasFailed, onShow }: Options) {
  const inSight = usePageShown()
  const covered = usePageCovered()

  let timer: ReturnType<typeof setTimeout>
  function followSave() {
    shown.unsure = 'awaited'
    clearTimeout(timer)
    timer = setTimeout(() => {
      if (shown.unsure === 'awaited') shown.unsure = 'late'
    }, patience)
    void quietly(shown.refresh)
  }

  watch(lastSave, ({ unheard }) => {
    if (onShow && covered.value) followSave()
    // In a dead spot that takes long, so its buttons don't wait.
    else if (onShow && unheard && inSight.value) void quietly(shown.refresh)
  })
  // Whoever comes back with a choice has another question, which is asked anyway.
  const isAsked = () => shown.unsure === 'awaited' || shown.outdated
  watch(inSight, () => inSight.value && !isAsked() && (onShow || hasFailed()) && shown.refresh(), { flush: 'post' })
  watch(useOnline(), (online) => online && inSight.value && hasFailed() && quietly(shown.refresh))
}
