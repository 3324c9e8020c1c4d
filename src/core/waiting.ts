import { computed, shallowReactive, shallowRef } from 'vue'
import { topPage } from '@/platform/pages'
import { nextTouch } from '@/platform/touch'
import { toastOnThisPage } from './feedback'
import { userId } from './session'

/**
 * What was saved last, or was to be. The pages below the one in sight may be out of date by it, and where it failed, or its
 * user had gone on, that one, too.
 */
export const lastSave = shallowRef({ unheard: false })

const isGood = (reply: unknown) => typeof reply === 'object' && !(reply as { error?: boolean }).error

/** In milliseconds since the user pressed: whoever has waited so long can go on. */
const longWait = 10_000
/** The same: so long nobody waits. */
const longestWait = 25_000
/** Masks that lie no further apart are one wait. */
const breath = 500

interface Mask {
  page: typeof topPage.value
  text: string
  canLeave: boolean
  leave: (this: void) => void
}

const masks = shallowReactive(new Set<Mask>())
let pressed = -Infinity
let unmasked = -Infinity

/** The mask over the page in sight, while anything masked is under way there */
export const shownMask = computed(() => [...masks].findLast(({ page }) => page === topPage.value))

interface MaskOptions {
  text?: string
  /** Something is saved, which may succeed after its user has gone on. */
  saving?: boolean
}

/** Covers the page until the work has ended or its user is let go. Until then nobody goes back from it either. */
async function cover(work: Promise<unknown>, text: string): Promise<void> {
  const page = topPage.value
  const start = performance.now()
  if (!masks.size && start - unmasked > breath) pressed = start
  const mask: Mask = shallowReactive({ page, text, canLeave: false, leave: () => {} })
  const left = new Promise<void>((resolve) => (mask.leave = resolve))
  const timers = [
    setTimeout(() => (mask.canLeave = true), pressed + longWait - start),
    setTimeout(mask.leave, pressed + longestWait - start)
  ]
  const stay = () => true
  masks.add(mask)
  page?.backHandlers.add(stay)
  try {
    await Promise.race([work, left])
  } finally {
    timers.forEach(clearTimeout)
    masks.delete(mask)
    page?.backHandlers.delete(stay)
    unmasked = performance.now()
  }
}

/** What the user reads who is let go while something may still succeed */
export const unanswered = '没有收到回复，可能已经送达。稍后再点一次即可，不会重复'

/**
 * Lets the user wait for the work in sight. Nothing is called back: whoever has gone on may find it done later, and what
 * was to follow does so by itself as long as they have touched nothing else. Otherwise it answers nothing, nor does it to
 * whoever has signed in since.
 */
export async function masked<Result>(
  work: Promise<Result>,
  { text = '加载中', saving = false }: MaskOptions = {}
): Promise<Result | undefined> {
  const user = userId.value
  const tell = toastOnThisPage()
  let isOver = false
  const result = work.finally(() => (isOver = true))
  await cover(result, text)
  let hasGoneOn = false
  if (!isOver) {
    tell(saving ? unanswered : '还没有完成，请稍后再试')
    await Promise.race([result, nextTouch().then(() => (hasGoneOn = true))])
  }
  if (saving) void result.then((reply) => (lastSave.value = { unheard: hasGoneOn || !isGood(reply) }))
  return hasGoneOn || userId.value !== user ? undefined : result
}

/** The same for work that answers nothing: whether its user has waited for it, or is at something else by now. */
export const waitedFor = (work: Promise<unknown>, text?: string) =>
  masked(
    work.then(() => true),
    { text }
  )
