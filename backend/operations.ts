import { account } from './account/account.ts'
import { approvals } from './approvals/approvals.ts'
import { devices } from './devices/devices.ts'
import { securityAlerts } from './emergencies/securityAlerts.ts'
import type { Handlers } from './handlers.ts'
import { home } from './home/home.ts'
import { workbenchCards } from './home/workbenchCards.ts'
import { leaveOperations } from './leave/leave.ts'
import { geocoding } from './map/geocoding.ts'
import { materialOperations } from './materials/materials.ts'
import { meeting } from './meetings/meetings.ts'
import { messages } from './messages/messages.ts'
import { noticeOperations } from './notices/notices.ts'
import { contacts } from './people/contacts.ts'
import { attendance } from './punches/attendance.ts'
import { trailHandlers } from './punches/trail.ts'
import { swapOperations } from './shiftSwaps/shiftSwaps.ts'
import { signIn } from './signIn/signIn.ts'

export const operations: Handlers = {
  ...account,
  ...contacts,
  ...approvals,
  ...attendance,
  ...devices,
  ...geocoding,
  ...home,
  ...leaveOperations,
  ...materialOperations,
  ...meeting,
  ...messages,
  ...noticeOperations,
  ...securityAlerts,
  ...swapOperations,
  ...signIn,
  ...trailHandlers,
  ...workbenchCards
}
