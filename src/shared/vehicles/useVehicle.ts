import { computed, watch, type Ref } from 'vue'
import { useAnswer } from '@/core/answer'
import type { Received } from '@/core/operations'
import type { ReplyEnvelope } from '@/core/requests'
import { plateOf } from './plates'

interface Form<Vehicle> {
  cells: Ref<string[]>
  /** The reading of the odometer, once the driver has typed it */
  typed: Ref<string | undefined>
  ask: (plate: string) => Promise<ReplyEnvelope<Vehicle>>
  mileageOf: (vehicle: Received<Vehicle>) => number | undefined
  /** The photos show another vehicle than the one that is known by now. */
  dropPhotos: () => void
}

/** What is known of the vehicle whose plate a form shows. Its mileage stands in the field until the driver types another. */
export function useVehicle<Vehicle extends object>({ cells, typed, ask, mileageOf, dropPhotos }: Form<Vehicle>) {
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
  const knownMileage = computed(() => vehicle.value && mileageOf(vehicle.value)?.toString())

  let last: string | undefined
  watch(
    vehicle,
    (known) => {
      if (!known) return
      // A plate that was only corrected is still that of the vehicle before the driver.
      if (last && last !== plate.value) {
        typed.value = undefined
        dropPhotos()
      }
      last = plate.value
    },
    { flush: 'sync' }
  )

  return {
    plate,
    vehicle,
    knownMileage,
    mileage: computed({ get: () => typed.value ?? knownMileage.value ?? '', set: (text) => (typed.value = text) }),
    /** Why nothing is known of it, in words. */
    problem: computed(() => (found.failed ? '查询失败，点击重试' : upToDate.value?.refusal)),
    load: found.load
  }
}
