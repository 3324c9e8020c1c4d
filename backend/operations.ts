import { account } from './account.ts'
import { contacts } from './contacts.ts'
import type { Handlers } from './handlers.ts'

export const operations: Handlers = {
  ...account,
  ...contacts
}
