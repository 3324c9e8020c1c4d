import { onScopeDispose, readonly, ref } from 'vue'
import { Network } from '@capacitor/network'

export const isOnline = async () => (await Network.getStatus()).connected

/** Whether the phone has a connection, as long as somebody wants to know. */
export function useOnline() {
  const online = ref(true)
  const listener = Network.addListener('networkStatusChange', ({ connected }) => (online.value = connected))
  onScopeDispose(async () => (await listener).remove())
  void isOnline().then((connected) => (online.value = connected))
  return readonly(online)
}
