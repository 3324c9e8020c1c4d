import { defineComponent, h, type Ref, type VNodeChild } from 'vue'
import type { Action } from '@/components/action'
import type Card from '@/components/Card.vue'
import type Bars from '@/components/charts/Bars.vue'
import type { Change } from '@/components/charts/ChangeText.vue'
import type Curves from '@/components/charts/Curves.vue'
import type ProvinceMap from '@/components/charts/ProvinceMap.vue'
import type Radar from '@/components/charts/Radar.vue'
import type Ring from '@/components/charts/Ring.vue'
import type { Fact } from '@/components/facts'
import type { State } from '@/components/states'
import type { Status } from '@/components/StatusChip.vue'
import type { PageReply } from '@/components/usePagedList'
import type { Answer } from '@/core/answer'
import type { Answers, PathWith, Received, Takes } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import { getResult } from '@/core/requests'
import type { Choice, FilterChoice, OptionChoice, Period } from './choices'
import FiguresPage from './FiguresPage.vue'

/** A page of figures: what it is about, and what it shows of that from top to bottom. */
export interface Figures {
  title: string
  /** Leaves the title bar out. */
  bare?: boolean
  /** A word at the end of the title bar, as 导出. */
  action?: Action
  choices?: readonly Choice[]
  filters?: FilterChoice
  period?: Period
  /** Says since when its figures stand: when the page was opened, or last pulled down. */
  dated?: boolean
  /** What needs no answer of the back end is a card right away. */
  sections?: readonly (Section | FigureCard)[]
  /** Or several views of them, to swipe through, each with a list below if it has one. `tab` is the one in sight. */
  views?: readonly { name: string; sections: readonly Section[]; list?: RowList }[]
  /** Lists below the figures, a tab each. */
  lists?: readonly RowList[]
  /** The same where the back end says which there are. */
  tabs?: Answer<readonly RowList[]>
  /** Position of the tab in sight, for pages whose figures follow it. */
  tab?: Ref<number>
  /** Asks anew each time the page is shown. */
  onShow?: boolean
  /** At the bottom of the page. */
  button?: Action
}

/** Makes a page of its table. The table is written as a setup: it may read the query and open pages. */
export const figures = (write: () => Figures) =>
  defineComponent(() => {
    const table = write()
    return () => h(FiguresPage, { of: table })
  })

/** Cards that are drawn from one answer of the back end, which is asked for anew when the question changes. */
export interface Section {
  /** On the first card, or above a period or an option, whatever becomes of the answer. It may be empty. */
  title: string
  /** A period of its own. */
  period?: Period
  /** Or one of a few views. */
  option?: OptionChoice
  question: () => unknown
  ask: () => Promise<{ data?: () => readonly FigureCard[] } | undefined>
}

type Views = Pick<Section, 'period' | 'option'>

export const section = <P extends PathWith<'GET'>>(
  title: string,
  path: P,
  question: () => Takes<P>,
  cards: (answer: NonNullable<Received<Answers<P>>>, asked: Takes<P>) => readonly FigureCard[],
  views?: Views
) => sectionOf(title, question, (asked) => getResult(path, asked), cards, views)

/** The same for what isn't one GET. */
export const sectionOf = <Question, Data>(
  title: string,
  question: () => Question,
  ask: (asked: Question) => Promise<{ data?: Data } | undefined>,
  cards: (answer: NonNullable<Data>, asked: Question) => readonly FigureCard[],
  views?: Views
): Section => ({
  title,
  ...views,
  question,
  async ask() {
    const asked = question()
    const reply = await ask(asked)
    const show = () => {
      // A good answer may hold nothing.
      const shown = reply?.data ? cards(reply.data, asked) : []
      return shown.length ? shown : [{ people: [] }]
    }
    return reply && { data: show }
  }
})

type Props<Component extends abstract new (...values: never[]) => { $props: unknown }> = InstanceType<Component>['$props']

/** What a card shows, in this order. */
export interface FigureCard {
  title?: string
  /** At the end of the title's line. */
  note?: string
  /** Where a tap on the card leads. */
  open?: () => unknown
  /** What needs looking after. */
  warning?: string
  /** What only this card has. */
  extra?: () => VNodeChild
  /** What it comes to, with its change. */
  headline?: Pick<Figure, 'value' | 'unit' | 'change'>
  /** A total in the cells of a counter, with zeros in front. */
  counter?: { name?: string; value?: number | string; unit?: string; cells?: number }
  figures?: readonly Figure[]
  ring?: Props<typeof Ring>
  bars?: Props<typeof Bars>
  curves?: Props<typeof Curves>
  radar?: Props<typeof Radar>
  provinces?: Props<typeof ProvinceMap>
  table?: FigureTable
  facts?: readonly Fact[]
  people?: readonly ListedPerson[]
}

export interface Figure {
  name?: string
  value?: number | string
  unit?: string
  state?: State
  change?: Change
  /** Where a tap leads: to the people or things behind the figure. */
  open?: () => unknown
}

export const persons = (
  name: string | undefined,
  value: Figure['value'],
  more?: Omit<Figure, 'name' | 'value' | 'unit'>
): Figure => ({
  name,
  value,
  unit: '人',
  ...more
})

export interface FigureTable {
  heads: readonly string[]
  rows: readonly TableRow[]
  /** How many are shown until the user wants more. */
  first?: number
  /** Whoever asks for another period begins with the first again. */
  beginsAnew?: boolean
}

export interface TableRow {
  /** First a name. The last spreads over the columns that are left. */
  cells: readonly (string | number | Change | undefined)[]
  /** Where a tap leads. */
  open?: () => unknown
  /** What a tap unfolds below it. Where the row leads somewhere, too, that is a tap on its name. */
  rows?: readonly TableRow[] | (() => Promise<readonly TableRow[] | undefined>)
}

/** A list below the figures. It starts anew when its question changes. */
export interface RowList {
  name: string
  /** At the end of the line with its name, unless it is one of several. */
  note?: string
  question: () => unknown
  load: (page: PageRequest, before: number) => PageReply<ListedRow>
}

export interface ListedPerson {
  name?: string
  avatar?: string
  /** Under the name, as the department. */
  detail?: string
  status?: Status
  rank?: number
  /** At the end of the line. */
  end?: string
  /** What that counts. */
  ending?: string
  state?: State
  /** Below, as the shifts of the day: side by side as far as there is room. */
  lines?: readonly string[]
  open?: () => unknown
}

interface ListedCard {
  card: Props<typeof Card>
  open?: () => unknown
}

type ListedRow = ListedPerson | ListedCard

type RowOf<Answer> = Answer extends { content?: readonly (infer Row)[] }
  ? Row
  : Answer extends readonly (infer Row)[]
    ? Row
    : never
type ToRow<P extends PathWith<'GET'>> = (row: RowOf<Received<Answers<P>>>, index: number) => ListedRow

/** Rows that come a page at a time. */
export function pagedList<P extends PathWith<'GET'>>(
  name: string,
  path: P,
  question: () => Omit<Takes<P>, keyof PageRequest>,
  toRow: ToRow<P>,
  note?: string
): RowList {
  return {
    name,
    note,
    question,
    async load(page, before) {
      const reply = await getResult(path, { ...question(), ...page })
      const data = reply?.data as Partial<PageData<RowOf<Received<Answers<P>>>>> | undefined
      return reply && { data: { ...data, content: data?.content?.map((row, index) => toRow(row, before + index)) } }
    }
  }
}

/** Rows that come all at once. */
export function wholeList<P extends PathWith<'GET'>>(
  name: string,
  path: P,
  question: () => Takes<P>,
  toRow: ToRow<P>
): RowList {
  return {
    name,
    question,
    async load() {
      const reply = await getResult(path, question())
      const rows = reply?.data as RowOf<Received<Answers<P>>>[] | undefined
      return reply && { data: { content: rows?.map(toRow), totalPages: 1 } }
    }
  }
}
