/*
 * Keeps password changes as a growing list in which a person's latest entry wins; without one the
 * common password applies.
 */
import type { Person } from '../people/people.ts'
import { password } from '../people/people.ts'
import { records } from '../records.ts'

const changes = records((): { userId: string; password: string }[] => [])

export const passwordOf = (person: Person) => changes.findLast(({ userId }) => userId === person.id)?.password ?? password

export const changePassword = (person: Person, password: string) => changes.push({ userId: person.id, password })
