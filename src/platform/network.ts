import { onScopeDispose, readonly, ref } from 'vue'
import { useEventListener } from '@vueuse/core'
import { Network } from '@capacitor/network'
import { isApp } from './device'

/** Browsers know it without the plugin, whose code they would have to fetch first. */
export const isOnline = async () => (isApp() ? (await Network.getStatus()).connected : navigator.onLine)

/** Whether the phone has a connection, as long as somebody wants to know. */
export function useOnline() {
  const online = ref(navigator.onLine)
  const look = async () => (online.value = await isOnline())
  if (isApp()) {
    const listener = Network.addListener('networkStatusChange', look)
    onScopeDispose(async () => (await listener).remove())
    void look()
  } else {
    useEventListener(window, ['online', 'offline'], look)
  }
  return readonly(online)
}
