import { scanCode } from '@/components/scan/scanCode'
import { usePage } from '@/core/page'
import { getResult } from '@/core/requests'
import type { MaintenanceType } from './maintenance'

/** Finds a facility by the code that sticks to it, and opens its check, which may belong to a walk along a line. */
export function useScannedCheck(typeMaintenance: MaintenanceType, lineLogId = () => undefined as string | undefined) {
  const { openPage } = usePage()

  return async () => {
    const qrCode = await scanCode()
    if (!qrCode) return
    const query = { qrCode, type: typeMaintenance }
    const found = await getResult('api/app/facilities/facilitiesApi/findByQrCodeAndType', query, { masked: true })
    if (!found) return
    const { id, name, address, latitude, longitude, ip, typeId, typeName } = found
    openPage('/pages/index/workList/maintenance/addPoint/addPoint', {
      typeMaintenance,
      pointValue: { id, name, address, latitude, longitude, ip },
      item: { id: typeId, name: typeName },
      maintenanceLineLogId: lineLogId()
    })
  }
}
