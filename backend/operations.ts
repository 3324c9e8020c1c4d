import { account } from './account.ts'
import type { Handlers } from './handlers.ts'

export const operations: Handlers = {
  ...account
}
