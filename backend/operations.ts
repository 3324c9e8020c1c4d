import { account } from './account.ts'
import { approvals } from './approvals.ts'
import { attendance } from './attendance.ts'
import { contacts } from './contacts.ts'
import { devices } from './devices.ts'
import { geocoding } from './geocoding.ts'
import type { Handlers } from './handlers.ts'
import { home } from './home.ts'
import { leaveOperations } from './leave.ts'
import { meeting } from './meetings.ts'
import { messages } from './messages.ts'
import { securityAlerts } from './securityAlerts.ts'
import { swapOperations } from './shiftSwaps.ts'
import { signIn } from './signIn.ts'
import { trailHandlers } from './trail.ts'
import { workbenchCards } from './workbenchCards.ts'

export const operations: Handlers = {
  ...account,
  ...contacts,
  ...approvals,
  ...attendance,
  ...devices,
  ...geocoding,
  ...home,
  ...leaveOperations,
  ...meeting,
  ...messages,
  ...securityAlerts,
  ...swapOperations,
  ...signIn,
  ...trailHandlers,
  ...workbenchCards
}
