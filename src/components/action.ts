/** Something that can be done with a record: on its card, and at the bottom of its page. */
export interface Action {
  text: string
  /**
   * Its weight: what comes next, what may be done as well, what turns down or takes away, and anything else. `off` is
   * what comes next while something is still missing: it looks disabled, yet can be tapped.
   */
  look?: 'main' | 'soft' | 'grave' | 'plain' | 'off'
  disabled?: boolean
  /** It takes nothing from the page's fields: photos on their way don't hold it up. */
  asIs?: boolean
  /** Its promise is awaited: further taps do nothing until then. */
  press: () => unknown
}
