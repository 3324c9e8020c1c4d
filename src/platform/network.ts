import { readonly, ref } from 'vue'
import { Network } from '@capacitor/network'
import { isApp } from './device'
import { sleep } from './sleep'

/**
 * Either may be wrong: Android takes a net for none from which it can't reach its maker's servers. Browsers know it without
 * the plugin, whose code they would have to fetch first.
 */
export const isOnline = async () => navigator.onLine || (isApp() && (await Network.getStatus()).connected)

/** In milliseconds: several hundred phones that get their net back together don't all use it in the same moment. */
const longestDelay = 1000

function followConnection() {
  const online = ref(navigator.onLine)
  async function look() {
    if (!online.value) await sleep(Math.random() * longestDelay)
    online.value = await isOnline()
  }
  if (isApp()) {
    void Network.addListener('networkStatusChange', look)
    void look()
  } else {
    for (const change of ['online', 'offline']) addEventListener(change, look)
  }
  return readonly(online)
}

let online: ReturnType<typeof followConnection> | undefined

/** Whether the phone has a connection. */
export const useOnline = () => (online ??= followConnection())
