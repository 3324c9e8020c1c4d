/*
 * Tells whether a device is online from the parity of its address's last number, which also picks
 * its photo.
 */
import { handlers } from '../handlers.ts'
import { photoAt } from '../photos.ts'

const numberOf = (ip: string) => Number(ip.split('.').at(-1))

/** Devices with an even last number answer. */
export const isOnline = (ip: string) => numberOf(ip) % 2 === 0

export const devices = handlers({
  'api/app/common/commonApi/checkOnlineStatus': ({ data }) => ({ status: isOnline(data.ip), image: photoAt(numberOf(data.ip)) })
})
