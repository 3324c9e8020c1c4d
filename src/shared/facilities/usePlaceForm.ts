import { computed, reactive, ref, shallowRef } from 'vue'
import type { FormField } from '@/components/form/FormFields.vue'
import { choicesOf } from '@/components/form/options'
import { useLoadedForm } from '@/components/form/useLoadedForm'
import { createAnswer } from '@/core/answer'
import { currentLocation } from '@/core/currentLocation'
import { toast } from '@/core/feedback'
import type { PathWith } from '@/core/operations'
import { firstPage } from '@/core/paging'
import { pointOf, readPoints, writePoints, type MapPoint } from '@/core/points'
import { checkRecord, listOf, says } from '@/core/records'
import { arrImage, hasText } from '@/core/text'
import type { UserRef } from '@/shared/people/people'
import { textIn, type PlacedRecord, type PlaceKind, type PlaceRow } from './placeKinds'
import { wordsOfCourse, wordsOfPlace } from './wordsOnMap'

/** A course that isn't finished, and in which of its ways it is drawn */
export interface Drawn {
  mode: number
  points: readonly MapPoint[]
}

/** The texts by their names in the record, and what is chosen in other ways */
type PlaceFields = Record<string, unknown> & {
  tags: string[]
  people: UserRef[]
  photos: string[]
  /** Where the pin stands, as records write points */
  place: string
  drawn: Drawn
}

function peopleOf({ managerId, managerName, managerList = [] }: Partial<PlacedRecord>): UserRef[] {
  return managerId ? [{ id: managerId, name: managerName }] : managerList
}

interface Options {
  /** Until it is saved, the form stays on the phone under this name, except for what is secret. */
  draftName: string
  /** Of the record that is changed */
  id?: string
}

/** The form of a record that lies on the map, new or stored. `PlaceFormPage` shows it. */
export function usePlaceForm(kind: PlaceKind, { draftName, id }: Options) {
  // One that fails leaves its row without options.
  const lists = kind.rows.map(({ options }) => options && createAnswer(options))
  const tags = kind.tags && createAnswer(kind.tags.options)
  const choices = [...lists, tags].flatMap((list) => list ?? [])
  const asked = Promise.all(choices.map((list) => list.load()))

  /** The record as it was read last */
  const stored = shallowRef<PlacedRecord>()
  const secrets = reactive<Record<string, string>>({})

  /** A record may have only the name of what was chosen. Without an option of that name the field is left out. */
  function textOf({ name, told = name, options, dated }: PlaceRow, record?: Partial<PlacedRecord>) {
    const words = textIn(record, told)
    if (!options) return dated ? words.slice(0, 10) : words
    const offered = lists[kind.rows.findIndex((row) => row.name === name)]?.answer
    const chosen = textIn(record, name) || (words && offered?.findLast((option) => option.name === words)?.id)
    return chosen || (words ? undefined : '')
  }

  function fieldsOf(record: Partial<PlacedRecord> = {}): PlaceFields {
    const { tagNames = [], intro = '', image } = record
    const place = pointOf(record)
    return {
      ...Object.fromEntries(kind.rows.filter(({ secret }) => !secret).map((row) => [row.name, textOf(row, record)])),
      ...Object.fromEntries(Object.keys(kind.carried ?? {}).map((name) => [name, record[name] ?? ''])),
      intro,
      tags: (tags?.answer ?? []).filter(({ name = '' }) => tagNames.includes(name)).map((tag) => tag.id),
      people: peopleOf(record),
      photos: arrImage(image),
      place: place ? writePoints([place]) : '',
      drawn: { mode: 0, points: [] }
    }
  }

  /** Changes of colleagues are taken over, those of the user stay. */
  function takeSecrets(record: PlacedRecord) {
    for (const { name } of kind.rows.filter(({ secret }) => secret)) {
      if ((secrets[name] ?? '') === textIn(stored.value, name)) secrets[name] = textIn(record, name)
    }
  }

  const form = useLoadedForm(
    async (_own?: PlaceFields, before?: PlaceFields) => {
      const [reply] = await Promise.all([id ? kind.load(id) : undefined, asked])
      // What was added last is what the next one begins with.
      if (!reply) return { ...fieldsOf(), ...before }
      if (reply.error || !reply.data) return undefined
      takeSecrets(reply.data)
      stored.value = reply.data
      return fieldsOf(reply.data)
    },
    draftName,
    listOf<PathWith<'GET'>, { id: string }>(kind.list, () => ({
      ...firstPage,
      ...(kind.searched && { [kind.searched]: texts.name })
    }))
  )

  /** All texts alike, wherever they are kept */
  const texts: Record<string, string> = {}
  for (const name of [...kind.rows.map((row) => row.name), ...Object.keys(kind.carried ?? {}), 'intro']) {
    const isSecret = kind.rows.some((row) => row.secret && row.name === name)
    const values = () => (isSecret ? secrets : (form.answer ?? {})) as Record<string, string>
    Object.defineProperty(texts, name, { get: () => values()[name] ?? '', set: (text: string) => (values()[name] = text) })
  }

  const place = computed({
    get: () => readPoints(form.answer?.place)[0],
    set(point) {
      const place = point ? writePoints([point]) : ''
      const move = () => form.answer && (form.answer.place = place)
      // The pin goes along with the user.
      if (currentLocation.value && place === writePoints([currentLocation.value])) form.fillIn(move)
      else move()
    }
  })

  const drawn = computed({
    get: () => form.answer?.drawn ?? { mode: 0, points: [] },
    set: (course) => form.answer && (form.answer.drawn = course)
  })

  const rows = computed(() =>
    kind.rows.map((row, index): FormField<string> => {
      const { name, title, told = name, options, dated, placeholder, inputmode, secret } = row
      const common = { name, title, required: Boolean(row.required) }
      if (dated) return { ...common, type: 'date', preset: !id }
      if (!options) return { ...common, type: 'input', placeholder, inputmode, secret }
      const words = textIn(stored.value, told)
      const earlier = { id: textOf(row, stored.value), name: words }
      const offered = choicesOf(lists[index]!, earlier)
      return { ...common, type: 'picker', options: offered, preset: !id, placeholder: words || undefined }
    })
  )

  /** What the record still lacks or has wrong, in words. */
  function missing({ people }: PlaceFields): string | undefined {
    if (kind.people && !people.length) return '请选择负责人'
    for (const { name, required, check } of kind.rows) {
      const text = texts[name] ?? ''
      if (typeof required === 'string' && !hasText(text)) return required
      const wrong = check?.(text)
      if (wrong) return wrong
    }
    return place.value ? undefined : '请移动地图选择位置'
  }

  /** Some tags are no longer offered, and stay unless the user chooses anew. */
  function tagIdsOf({ tags }: PlaceFields) {
    const before = fieldsOf(stored.value).tags
    const isUntouched = tags.join() === before.join() && before.length < (stored.value?.tagNames ?? []).length
    return isUntouched ? undefined : tags
  }

  const recordOf = (fields: PlaceFields) => ({
    ...Object.fromEntries(kind.rows.map(({ name, secret }) => [name, secret ? (secrets[name] ?? '') : fields[name]])),
    ...Object.fromEntries(Object.keys(kind.carried ?? {}).map((name) => [name, fields[name] || (stored.value?.[name] ?? '')])),
    ...(kind.described && { intro: fields.intro }),
    ...(kind.tags && { tagIds: tagIdsOf(fields) }),
    ...(kind.people?.single && { managerId: fields.people[0]?.id }),
    ...(kind.people && !kind.people.single && { managersIds: fields.people.map((person) => person.id) }),
    ...(kind.photographed && { image: fields.photos.join() }),
    ...readPoints(fields.place)[0],
    id
  })

  /** What the user is told of whom a colleague has changed the same. */
  const titles = () => ({
    ...Object.fromEntries(kind.rows.map(({ name, title }, index) => [name, { title, options: lists[index]?.answer }])),
    ...Object.fromEntries(Object.entries(kind.carried ?? {}).map(([name, title]) => [name, { title, words: wordsOfCourse }])),
    intro: { title: '点位简介', joins: true },
    tags: { title: kind.tags?.title ?? '', options: tags?.answer },
    people: kind.people?.title ?? '',
    photos: '现场照片',
    place: { title: '位置', words: wordsOfPlace },
    drawn: '线路'
  })

  /** Lists tell little: only the record itself has all that was sent. */
  const isIt = ({ id }: { id: string }, sent: object) =>
    checkRecord(kind.load(id, { quiet: true }), (stored) => says(recordOf(fieldsOf(stored)), sent))

  /** Answers whether it was saved. */
  async function save(): Promise<boolean> {
    const lack = form.answer ? missing(form.answer) : '加载中'
    if (lack) {
      toast(lack)
      return false
    }
    // The table holds the record to what its operation takes.
    return Boolean(await form.save(titles(), (fields) => form.send(kind.save, recordOf(fields) as never, { says: isIt })))
  }

  /** Counts the records that are added one after the other. */
  const round = ref(0)

  /** The next one stands where the user is by now. */
  function goOn() {
    place.value = undefined
    round.value += 1
  }

  return {
    kind,
    isStored: id !== undefined,
    form,
    rows,
    texts,
    tags,
    place,
    drawn,
    /** Where the map's button leads in place of the user */
    home: computed((): MapPoint | undefined => (kind.staysPut ? pointOf(stored.value) : undefined)),
    round,
    save,
    goOn
  }
}
