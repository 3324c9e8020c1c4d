import { computed, ref, watch } from 'vue'
import { inForeground } from '@/platform/pages'
import { beginDay, getDate } from './dates'

/** Begins a new day at midnight, or as soon as the phone is awake again, whose timers rest while it sleeps. */
export function followMidnight() {
  let timer: ReturnType<typeof setTimeout>
  function look() {
    beginDay()
    clearTimeout(timer)
    timer = setTimeout(look, new Date().setHours(24, 0, 0, 0) - Date.now())
  }
  watch(inForeground, look, { immediate: true })
}

/** The day that a page is about, or the month, for the user to change. Where none is given it is today, also after midnight. */
export function useChosenDay(given?: string, today = () => getDate()) {
  const chosen = ref(given)
  return computed({
    get: () => chosen.value || today(),
    set: (day) => (chosen.value = day === today() ? '' : day)
  })
}
