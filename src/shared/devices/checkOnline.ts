import { getResult } from '@/core/requests'
import { openLayer } from '@/platform/pages'
import OnlineDialog from './OnlineDialog.vue'

declare module '@/core/operations' {
  interface Operations {
    /** `applyId` is the record from which the device is checked, where there is one. */
    'api/app/common/commonApi/checkOnlineStatus': Get<{ ip: string; applyId?: string }, { status: boolean; image?: string }>
  }
}

/** Asks whether a device answers in the network, and shows what came of it. */
export async function checkOnline(name: string, ip: string, applyId?: string) {
  const reply = await getResult('api/app/common/commonApi/checkOnlineStatus', { ip, applyId }, { masked: true })
  if (reply) await openLayer(OnlineDialog, { name, online: Boolean(reply.data?.status), picture: reply.data?.image })
}
