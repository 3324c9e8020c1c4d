import { readonly, ref } from 'vue'
import { createGlobalState, useEventListener } from '@vueuse/core'
import { Network } from '@capacitor/network'
import { isApp } from './device'

/** Browsers know it without the plugin, whose code they would have to fetch first. */
export const isOnline = async () => (isApp() ? (await Network.getStatus()).connected : navigator.onLine)

/** In milliseconds: several hundred phones that get their net back together don't all use it in the same moment. */
const longestWait = 1000

/** Whether the phone has a connection. */
export const useOnline = createGlobalState(() => {
  const online = ref(navigator.onLine)
  async function look() {
    if (!online.value) await new Promise((resolve) => setTimeout(resolve, Math.random() * longestWait))
    online.value = await isOnline()
  }
  if (isApp()) {
    void Network.addListener('networkStatusChange', look)
    void look()
  } else {
    useEventListener(window, ['online', 'offline'], look)
  }
  return readonly(online)
})
