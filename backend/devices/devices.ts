import { handlers } from '../handlers.ts'
import { photoAt } from '../photos.ts'

export const devices = handlers({
  /** Devices with an even last number answer. */
  'api/app/common/commonApi/checkOnlineStatus': ({ data }) => {
    const number = Number(data.ip.split('.').at(-1))
    return { status: number % 2 === 0, image: photoAt(number) }
  }
})
