import { ref } from 'vue'
import { personalRef } from './session'

export const store = {
  /** Position in its chat of the voice message started last, -1 for none. */
  lastVideoIndex: ref(-1),
  /** Position of the recording that plays in the complaint list, -1 for none. */
  voiceIndex: ref(-1),
  /** The unit whose contacts are shown. */
  unitId: personalRef('')
}
