/*
 * Checks the rules on who may do what to a ticket, as plain functions without page or backend. A
 * small builder makes tickets from a stage, the status shown and a few further fields, and the
 * user's id is passed in beside them. Unless a test says otherwise, user 7 handles the ticket and
 * user 8 is the outsider.
 */
import { expect, test } from 'vitest'
import type { TicketStatus } from '@/areas/faults/tickets/api'
import { isAssigner, mayChange, mayTick, stepsOf } from '@/areas/faults/tickets/ticketSteps'

/**
 * Taken from the function's own parameter, so the tests follow when that type changes.
 */
type Ticket = Parameters<typeof stepsOf>[0]

/**
 * The status shown equals the stage unless given, and differs after a rejection. More is spread
 * last, so it can override the handler, even with undefined.
 */
const ticket = (stage: TicketStatus, shown: TicketStatus = stage, more: object = {}) =>
  ({ id: '1', orderStatus: stage, orderStatusValue: shown, handleUserId: '7', ...more }) as Ticket

test('what can be done follows the stage, and a rejection is answered before anything else', () => {
  // Joined into one string, so the order of the steps is checked too, and no steps give an empty
  // string.
  const steps = (stage: TicketStatus, shown?: TicketStatus) => stepsOf(ticket(stage, shown), '7').join(' ')
  expect(steps('NEW')).toBe('start assess close')
  expect(steps('ASSESSMENT')).toBe('start close')
  expect(steps('ASSESSMENT_AUDIT')).toBe('start')
  // The same stage as two lines above, but the rejection replaces start with assessAgain.
  expect(steps('ASSESSMENT', 'ASSESSMENT_FAIL')).toBe('assessAgain close')
  expect(steps('PROCESSING')).toBe('complete')
  expect(steps('MATERIAL', 'MATERIAL_FAIL')).toBe('declareAgain close')
  // The status shown wins over the stage: a rejected assessment is answered first although the
  // stage is about materials.
  expect(steps('MATERIAL_AUDIT', 'ASSESSMENT_FAIL')).toBe('assessAgain close')
  for (const stage of ['FINISH', 'CLOSE', 'APPROVAL'] as const) expect(steps(stage)).toBe('')
})

test('a ticket is anybody’s until somebody has assessed it or begun', () => {
  const assessment = { assessmentUserId: '8', status: 'NEW' }
  const nobodys = ticket('NEW', 'NEW', { handleUserId: undefined })
  expect(isAssigner(nobodys, '7')).toBe(true)
  // Without a handler, the one who assessed it decides: 8 may go on, 7 may not.
  expect(isAssigner({ ...nobodys, assessment } as Ticket, '7')).toBe(false)
  expect(isAssigner({ ...nobodys, assessment } as Ticket, '8')).toBe(true)
  // Whoever handles it counts, whoever assessed it.
  expect(isAssigner(ticket('PROCESSING', 'PROCESSING', { handleUserId: '7', assessment }), '7')).toBe(true)
  // An outsider gets no steps at all, where the handler would get complete.
  expect(stepsOf(ticket('PROCESSING'), '8')).toEqual([])
})

test('rows are ticked, and submissions changed, by those who may', () => {
  const assessed = { handleUserId: undefined, assessment: { assessmentUserId: '7', status: 'NEW' } }
  expect(mayTick(ticket('NEW', 'NEW', { handleUserId: undefined }), '8')).toBe(true)
  // An assigner of its own closes the ticket to others, even while it is new.
  expect(mayTick(ticket('NEW', 'NEW', { handleUserId: undefined, assigner: { id: '7' } }), '8')).toBe(false)
  expect(mayTick(ticket('ASSESSMENT_AUDIT', 'ASSESSMENT_AUDIT', assessed), '8')).toBe(false)
  expect(mayTick(ticket('ASSESSMENT_AUDIT', 'ASSESSMENT_AUDIT', assessed), '7')).toBe(true)
  // Once in progress there is nothing left to begin, so not even the handler may tick it.
  expect(mayTick(ticket('PROCESSING'), '7')).toBe(false)

  expect(mayChange(ticket('ASSESSMENT', 'ASSESSMENT', assessed), 'ASSESSMENT', '7')).toBe(true)
  expect(mayChange(ticket('ASSESSMENT', 'ASSESSMENT', assessed), 'ASSESSMENT', '8')).toBe(false)
  // A declaration exists, but the finished stage ends all changes to it.
  expect(mayChange(ticket('FINISH', 'FINISH', { material: { id: '1' } }), 'MATERIAL', '7')).toBe(false)
  expect(mayChange(ticket('MATERIAL', 'MATERIAL', { material: { id: '1' } }), 'MATERIAL', '7')).toBe(true)
})
