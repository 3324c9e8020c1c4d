import { computed, watch, type Ref } from 'vue'
import { useAnswer } from '@/core/answer'
import { plateOf } from './plates'

interface Form<Vehicle> {
  cells: Ref<string[]>
  mileage: Ref<string>
  ask: (plate: string) => Promise<{ data?: Vehicle } | undefined>
  mileageOf: (vehicle: Vehicle) => number | undefined
}

/** What is known of the vehicle whose plate a form shows. Its mileage fills the field, unless the driver has typed another. */
export function useVehicle<Vehicle extends object>({ cells, mileage, ask, mileageOf }: Form<Vehicle>) {
  const plate = computed(() => plateOf(cells.value))
  const vehicle = useAnswer(() => plate.value && ask(plate.value), { follows: [plate] })

  let filled = ''
  watch(plate, () => {
    if (mileage.value === filled) mileage.value = ''
  })
  watch(
    () => vehicle.answer,
    (known) => {
      if (!mileage.value) mileage.value = filled = String((known && mileageOf(known)) ?? '')
    }
  )

  return { plate, vehicle }
}
