import { account } from './account.ts'
import { contacts } from './contacts.ts'
import type { Handlers } from './handlers.ts'
import { home } from './home.ts'
import { messages } from './messages.ts'

export const operations: Handlers = {
  ...account,
  ...contacts,
  ...home,
  ...messages
}
