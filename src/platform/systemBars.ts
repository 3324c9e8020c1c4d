import { SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core'
import { onScopeDispose, ref, shallowReactive, watch } from 'vue'
import { isApp } from './device'
import { usePageOnTop } from './pages'

interface Ground {
  isInSight: () => boolean
  isDark: (edge: 'top' | 'bottom') => boolean
}

/** What lies at the edges of the screen, the uppermost last */
const grounds = shallowReactive(new Set<Ground>())

/** Tells what lies at the edges of the page or layer, so that time, battery and Android's keys can be read there. */
export function useGround(isDark: Ground['isDark']) {
  const ground = { isInSight: usePageOnTop(), isDark }
  grounds.add(ground)
  onScopeDispose(() => grounds.delete(ground))
}

/** Lets the phone write in white where what lies uppermost is dark, and else in black. */
export function followGrounds() {
  if (!isApp()) return
  // Beside older web views Android shows light strips of its own. The page has nothing to keep clear of then.
  const probe = document.createElement('i')
  probe.style.cssText = 'position: fixed; height: env(safe-area-inset-top)'
  document.body.append(probe)
  const behindBar = ref(0)
  new ResizeObserver(() => (behindBar.value = probe.offsetHeight)).observe(probe)

  const styleAt = (edge: 'top' | 'bottom') =>
    behindBar.value && [...grounds].findLast(({ isInSight }) => isInSight())?.isDark(edge)
      ? SystemBarsStyle.Dark
      : SystemBarsStyle.Light
  watch(
    [() => styleAt('bottom'), () => styleAt('top')],
    ([ofKeys, ofTime]) => {
      // An iPhone, which has no such keys, takes the last for its time and battery.
      void SystemBars.setStyle({ bar: SystemBarType.NavigationBar, style: ofKeys })
      void SystemBars.setStyle({ bar: SystemBarType.StatusBar, style: ofTime })
    },
    { immediate: true }
  )
}
