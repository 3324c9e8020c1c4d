import { reactive, shallowRef } from 'vue'
import type { FormField } from '@/components/form/FormFields.vue'
import { withStored } from '@/components/form/options'
import { useAnswer } from '@/core/answer'
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { pointOf, type MapPoint } from '@/core/points'
import { arrImage, hasText } from '@/core/text'
import type { UserRef } from '@/shared/people/people'
import type { ScenicSpot } from './facilities'
import { textIn, type PlacedRecord, type PlaceKind, type PlaceRow } from './placeKinds'

type Offered = Received<ScenicSpot>[]

/**
 * The row as the form draws it, and the text that it begins with: none where only the words of a choice are known. What
 * a stored record lacks isn't chosen for the user.
 */
function rowOf(row: PlaceRow, offered: Offered, record?: PlacedRecord): { field: FormField<string>; text?: string } {
  const { name, title, told = name, options, dated, placeholder, inputmode, secret } = row
  const common = { name, title, required: Boolean(row.required) }
  const words = textIn(record, told)
  if (dated) return { field: { ...common, type: 'date', preset: !record }, text: words.slice(0, 10) }
  if (!options) return { field: { ...common, type: 'input', placeholder, inputmode, secret }, text: words }
  const id = textIn(record, name) || (words && offered.findLast((option) => option.name === words)?.id) || ''
  return {
    field: {
      ...common,
      type: 'picker',
      options: withStored(offered, { id, name: words }),
      preset: !record,
      placeholder: words || undefined
    },
    text: id || (words ? undefined : '')
  }
}

function peopleOf({ managerId, managerName, managerList = [] }: Partial<PlacedRecord>): UserRef[] {
  return managerId ? [{ id: managerId, name: managerName }] : managerList
}

function formOf(kind: PlaceKind, lists: Offered[], tagOptions: Offered, record?: PlacedRecord) {
  const rows = kind.rows.map((row, index) => rowOf(row, lists[index]!, record))
  const carried = (kind.carried ?? []).map((name) => [name, record ? record[name] : ''] as const)
  const { tagNames = [], intro = '', image } = record ?? {}
  const tags = tagOptions.filter(({ name = '' }) => tagNames.includes(name)).map(({ id }) => id)
  const texts = Object.fromEntries([
    ...rows.map(({ text }, index) => [kind.rows[index]!.name, text] as const),
    ...carried,
    ...(kind.described ? [['intro', intro] as const] : [])
  ]) as Record<string, string>
  const chosen = reactive({ tags, people: peopleOf(record ?? {}), photos: arrImage(image) })
  return {
    kind,
    fields: rows.map(({ field }) => field),
    texts: reactive(texts),
    tagOptions,
    chosen,
    /** Some are no longer offered, and stay unless the user chooses anew. */
    keptTags: tags.length < tagNames.length ? chosen.tags : undefined
  }
}
type PlaceForm = ReturnType<typeof formOf>

/** What the record still lacks or has wrong, in words. */
function missing({ kind, texts, chosen }: PlaceForm, place?: MapPoint): string | undefined {
  if (kind.people && !chosen.people.length) return '请选择负责人'
  for (const { name, required, check } of kind.rows) {
    const text = texts[name] ?? ''
    if (typeof required === 'string' && !hasText(text)) return required
    const wrong = check?.(text)
    if (wrong) return wrong
  }
  return place ? undefined : '请移动地图选择位置'
}

/** The form of a record that lies on the map, new or stored. `PlaceFormPage` shows it. */
export function usePlaceForm(kind: () => PlaceKind, id?: string) {
  /** Where the pin stands */
  const place = shallowRef<MapPoint>()

  const form = useAnswer(
    async () => {
      const asked = kind()
      const none = { data: undefined }
      const [stored, tags, ...lists] = await Promise.all([
        id ? asked.load(id) : none,
        asked.tags ? asked.tags.options() : none,
        ...asked.rows.map(({ options }) => (options ? options() : none))
      ])
      if (!stored || (id && !stored.data) || !tags || lists.includes(undefined)) return undefined
      place.value = pointOf(stored.data) ?? place.value
      return { data: formOf(asked, lists.map((list) => list?.data ?? []), tags.data ?? [], stored.data) }
    },
    { follows: [kind] }
  )

  /** Answers whether it was saved. */
  async function save(): Promise<boolean> {
    if (!form.answer) return false
    const lack = missing(form.answer, place.value)
    if (lack) {
      toast(lack)
      return false
    }
    const { kind: saved, texts, chosen, keptTags } = form.answer
    const { tags, people, photos } = chosen
    const saving = saved.save({
      ...texts,
      ...(saved.tags && { tagIds: tags === keptTags ? undefined : tags }),
      ...(saved.people?.single && { managerId: people[0]?.id }),
      ...(saved.people && !saved.people.single && { managersIds: people.map((person) => person.id) }),
      ...(saved.photographed && { image: photos.join() }),
      ...place.value,
      id
    })
    return Boolean(await saving)
  }

  return { form, place, save }
}
