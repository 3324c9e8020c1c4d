import { CapacitorHttp } from '@capacitor/core'

/** Whether a file lies where its address says. Left to themselves, phones go wherever they are sent on to. */
export function isInPlace(url: string): Promise<boolean> {
  return CapacitorHttp.request({ url, method: 'HEAD', disableRedirects: true }).then(
    ({ status }) => status < 300 || status >= 400,
    () => false
  )
}
