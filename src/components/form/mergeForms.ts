type Entry = Readonly<Record<string, unknown>>

/** Chooses where both have changed the same value. */
type Decide = (mine: unknown, theirs: unknown) => unknown

const isSame = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other)

const isEntry = (value: unknown): value is Entry => typeof value === 'object' && value !== null && !Array.isArray(value)

/** What tells an entry of a list from all others, also from those that somebody else adds meanwhile. */
const idOf = (value: unknown) => (isEntry(value) ? (value.id ?? value.key) : value)

const hasIds = (value: unknown): value is readonly unknown[] =>
  Array.isArray(value) && value.every((entry) => idOf(entry) !== undefined)

function mergeValues(before: unknown, mine: unknown, theirs: unknown, decide: Decide): unknown {
  if (isSame(mine, before) || isSame(mine, theirs)) return theirs
  if (isSame(theirs, before)) return mine
  if (hasIds(mine) && hasIds(theirs)) return mergeLists(hasIds(before) ? before : [], mine, theirs, decide)
  if (isEntry(mine) && isEntry(theirs) && idOf(mine) !== undefined && idOf(mine) === idOf(theirs)) {
    return mergeFields(isEntry(before) ? before : {}, mine, theirs, () => decide)
  }
  return decide(mine, theirs)
}

/** What either has added is there, what either has taken out is gone, unless the other has worked on it meanwhile. */
function mergeLists(before: readonly unknown[], mine: readonly unknown[], theirs: readonly unknown[], decide: Decide) {
  const findIn = (list: readonly unknown[], entry: unknown) => list.find((other) => idOf(other) === idOf(entry))
  const isNews = (entry: unknown) => !isSame(entry, findIn(before, entry))
  const kept = theirs.flatMap((entry) => {
    const own = findIn(mine, entry)
    if (own !== undefined) return [mergeValues(findIn(before, entry), own, entry, decide)]
    return isNews(entry) ? [entry] : []
  })
  return [...kept, ...mine.filter((entry) => findIn(theirs, entry) === undefined && isNews(entry))]
}

function mergeFields(before: Entry, mine: Entry, theirs: Entry, decideOn: (field: string) => Decide): Entry {
  const fields = Object.keys({ ...theirs, ...mine })
  return Object.fromEntries(
    fields.map((field) => [field, mergeValues(before[field], mine[field], theirs[field], decideOn(field))])
  )
}

/** Where the user and somebody else have changed the same value since it was read */
export interface Clash<Form> {
  field: keyof Form & string
  mine: unknown
  theirs: unknown
}

/** The form as others have changed it since it was read, with what the user has changed on top of that. */
export const mergeForms = <Form extends object>(
  before: Form,
  mine: Form,
  theirs: Form,
  decide: (clash: Clash<Form>) => unknown
) =>
  mergeFields(
    before as Entry,
    mine as Entry,
    theirs as Entry,
    (field) => (mine, theirs) => decide({ field: field as Clash<Form>['field'], mine, theirs })
  ) as Form
