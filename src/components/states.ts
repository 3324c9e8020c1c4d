/** What a state looks like, the same on chips, in figures, in calendars and on maps. */
const colours = {
  waiting: 'orange',
  underWay: 'blue',
  done: 'green',
  /** Refused, overdue, missing or broken. */
  amiss: 'red',
  /** Over, and plain counts. */
  over: 'grey'
} as const

export type State = keyof typeof colours

/** For dots, markers and lines. */
export const stateColour = (state: State) => `var(--${colours[state]})`

/** For words. */
export const stateTextColour = (state: State) => `var(--on-${colours[state]})`

/** For words on a ground of their own. */
export const stateLook = (state: State) => ({ color: stateTextColour(state), background: `var(--${colours[state]}-soft)` })
