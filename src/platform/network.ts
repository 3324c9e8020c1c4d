import { Network } from '@capacitor/network'

export const isOnline = async () => (await Network.getStatus()).connected
