import { watch } from 'vue'
import { usePageShown } from '@/platform/pages'

/** Does something at once and then again and again, while the page is in sight and as long as that is wanted. */
export function repeatInSight(act: () => unknown, pause: number, wanted = () => true) {
  const shown = usePageShown()
  watch(
    () => shown.value && wanted(),
    (goesOn, _before, onCleanup) => {
      if (!goesOn) return
      const timer = setInterval(act, pause)
      onCleanup(() => clearInterval(timer))
      act()
    },
    { immediate: true }
  )
}
