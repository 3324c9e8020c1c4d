import { onScopeDispose, readonly, ref } from 'vue'
import { Network } from '@capacitor/network'

/** A browser has to fetch the plugin's code first, which may fail. */
export const isOnline = () =>
  Network.getStatus().then(
    ({ connected }) => connected,
    () => navigator.onLine
  )

/** Whether the phone has a connection, as long as somebody wants to know. */
export function useOnline() {
  const online = ref(true)
  const listener = Network.addListener('networkStatusChange', ({ connected }) => (online.value = connected))
  onScopeDispose(async () => (await listener).remove())
  void isOnline().then((connected) => (online.value = connected))
  return readonly(online)
}
