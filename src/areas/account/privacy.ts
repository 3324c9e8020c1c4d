import { isAndroidApp } from '@/platform/device'
import { storedRef } from '@/platform/storage'

/** Whoever has accepted another version is asked again. */
const version = '1.0.17'
const accepted = storedRef<string>('acceptedPrivacy')

/** Other phones have no such prompt: they ask for each thing when it is first needed. */
export const needsPrivacyPrompt = () => isAndroidApp() && accepted.value !== version

export function acceptPrivacy() {
  accepted.value = version
}
