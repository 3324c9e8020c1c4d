import { inject, onScopeDispose, provide, shallowReactive, type InjectionKey } from 'vue'

/** What a scrolling area tells those inside it. */
export interface Scroller {
  /** Whether it is in sight; areas under tabs mostly aren't. */
  readonly shown: () => boolean
  readonly scrolled: Set<(top: number) => void>
  /** Told whenever the end is near, and whether the user has just arrived there. */
  readonly reachedBottom: Set<(arrived: boolean) => void>
  /** Whether the end is near now. */
  isNearBottom: () => boolean
  readonly pulledDown: Set<() => Promise<unknown> | void>
}

const scrollerKey: InjectionKey<Scroller> = Symbol('scroller')

export function createScroller(shown = () => true): Scroller {
  return {
    shown,
    scrolled: new Set(),
    reachedBottom: new Set(),
    isNearBottom: () => false,
    // The area can be pulled once somebody inside it listens, which is after it was drawn.
    pulledDown: shallowReactive(new Set<() => Promise<unknown> | void>())
  }
}

export function provideScroller(scroller = createScroller()): Scroller {
  provide(scrollerKey, scroller)
  return scroller
}

export function useScroller(): Scroller {
  const scroller = inject(scrollerKey)
  if (!scroller) throw new Error('A scrolling area lies outside of any page')
  return scroller
}

function listen<Handler>(handlers: Set<Handler>, handler: Handler) {
  handlers.add(handler)
  onScopeDispose(() => handlers.delete(handler))
}

export const onPageScroll = (handler: (top: number) => void) => listen(useScroller().scrolled, handler)
export const onReachBottom = (handler: (arrived: boolean) => void) => listen(useScroller().reachedBottom, handler)
export const onPullDownRefresh = (handler: () => Promise<unknown> | void) => listen(useScroller().pulledDown, handler)
