import { people, type Person } from '../people/people.ts'

/** Who is signed in, by token. */
export const openSessions = new Map<string, string>()

export function signedIn(token: string): Person | undefined {
  const id = openSessions.get(token)
  return people.find((person) => person.id === id)
}
