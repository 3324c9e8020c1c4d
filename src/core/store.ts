import { personalRef } from './session'

export const store = {
  /** The unit whose contacts are shown. */
  unitId: personalRef('')
}
