import type { Ref } from 'vue'
import { scanCode } from '@/components/scan/scanCode'
import { usePage } from '@/core/page'
import { getResult } from '@/core/requests'
import type { FacilityRef } from '@/shared/facilities/facilities'

/** The device that a form is about: chosen from the register, or found by the code that sticks to it. */
export function useDevice(device: Ref<FacilityRef | undefined>) {
  const { choose } = usePage()

  async function chooseDevice() {
    device.value = (await choose('/pages/index/workList/point/recordList/recordList', { typeId: 2 })) ?? device.value
  }

  async function scan() {
    const qrCode = await scanCode()
    const found = qrCode && (await getResult('api/app/facilities/facilitiesApi/findByQrCode', { qrCode }, { masked: true }))
    if (found) device.value = found
  }

  return { chooseDevice, scan }
}
