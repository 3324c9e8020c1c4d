import { computed, reactive } from 'vue'
import { dayText, timeText } from '@/core/dates'
import { toast } from '@/core/feedback'
import { getLocation, usePosition, type LocationFix } from '@/core/location'
import { useClock } from '../useClock'

/** Here and now, for pages on which the user records having been somewhere. */
export function useHere(purpose: '打卡' | '签到') {
  const { position, located } = usePosition()
  const now = useClock()

  /** Answers a position read since the page was opened. Tries once more where there is none, and then says so. */
  async function locate(): Promise<LocationFix | undefined> {
    await located
    position.value ??= (await getLocation()) || undefined
    if (!position.value) toast(`未获取到当前位置，无法${purpose}`, 'none', 'bottom')
    return position.value
  }

  return reactive({
    position,
    day: computed(() => dayText(now.value)),
    time: computed(() => timeText(now.value)),
    locate
  })
}

export type Here = ReturnType<typeof useHere>
