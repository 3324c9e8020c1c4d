import { computed, watch, type Ref } from 'vue'
import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import type { ReplyEnvelope } from '@/core/requests'
import { plateOf } from './plates'

interface Form<Vehicle> {
  cells: Ref<string[]>
  mileage: Ref<string>
  ask: (plate: string) => Promise<ReplyEnvelope<Vehicle>>
  mileageOf: (vehicle: Received<Vehicle>) => number | undefined
  /** The plate is that of another vehicle now. What else was entered of the first goes, as its mileage does. */
  onOther?: () => void
}

/** What is known of the vehicle whose plate a form shows. Its mileage fills the field, unless the driver has typed it already. */
export function useVehicle<Vehicle extends object>({ cells, mileage, ask, mileageOf, onOther }: Form<Vehicle>) {
  const plate = computed(() => plateOf(cells.value))

  /** Seven characters are a plate, and an eighth may follow: that there is no such vehicle is no reason for a toast. */
  async function lookUp(): Promise<{ data: { vehicle?: Received<Vehicle>; refusal?: string } } | undefined> {
    const reply = await ask(plate.value)
    if (!reply.error) return { data: { vehicle: reply.data } }
    return reply.lost || reply.reported ? undefined : { data: { refusal: reply.msg } }
  }
  const found = useAnswer(() => plate.value && lookUp(), { follows: [plate] })
  const upToDate = computed(() => (found.outdated ? undefined : found.answer))
  const vehicle = computed(() => upToDate.value?.vehicle)

  let last = plate.value
  watch(plate, (now) => {
    if (!now) return
    if (last && last !== now) {
      mileage.value = ''
      onOther?.()
    }
    last = now
  })
  watch(vehicle, (known) => (mileage.value ||= String((known && mileageOf(known)) ?? '')), { flush: 'sync' })

  return {
    plate,
    vehicle,
    /** Why nothing is known of it, in words. */
    problem: computed(() => (found.failed ? '查询失败，点击重试' : upToDate.value?.refusal)),
    load: found.load
  }
}
