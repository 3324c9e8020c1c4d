import { SystemBars, SystemBarsStyle } from '@capacitor/core'
import { watch } from 'vue'
import { isApp } from './device'
import { usePageShown } from './pages'

/** While the page is in sight, time and battery are written in white where something dark lies beneath them. */
export function useStatusBar(isDark: () => boolean) {
  if (!isApp()) return
  const shown = usePageShown()
  watch(
    () => (shown.value ? isDark() : undefined),
    (dark) => {
      if (dark === undefined) return
      void SystemBars.setStyle({ style: dark ? SystemBarsStyle.Dark : SystemBarsStyle.Light })
    },
    { immediate: true }
  )
}
