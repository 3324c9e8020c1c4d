/*
 * Types what is sent and received when areas are checked, for all kinds of check at once. The
 * names of fields and the paths come from `checkKinds` through `FieldOf` and `PathOf`, so a kind
 * added there is covered here without a change. The operations are gathered in one interface and
 * then merged into the app-wide `Operations`.
 */
import type { Get, Makes, Nothing, Post } from '@/core/operations'
import type { PageData, PageRequest } from '@/core/paging'
import type { CheckItem } from '@/shared/checks/checkItems'
import type { UserRef } from '@/shared/people/people'
import type { FieldOf, PathOf } from './kinds'

export interface CheckArea {
  areaId: string
  areaName: string
  typeId: string
}

interface CheckAreaType {
  typeName: string
  areaNum: number
  areaList: CheckArea[]
}

export type AreaCheckResult = 'QUALIFIED' | 'UNQUALIFIED'

export interface AreaCheckLogItem {
  itemId: string
  itemName?: string
  seq?: number
  result?: AreaCheckResult
  /** The value that was typed. */
  count?: string
}

/** Each kind has its own names for the area and its type. */
export interface AreaCheckForm extends Partial<Record<FieldOf<'area' | 'type'>, string>> {
  address?: string
  latitude?: number
  longitude?: number
  remark: string
  image: string | null
  logItemList: AreaCheckLogItem[]
  /** Who is on duty: typed, or chosen from the contacts. */
  dutyUserName?: string
  usersIds?: string[]
}

/**
 * Holds the name fields of all the kinds, each optional, so the compiler can't tell which one is
 * filled. Pick it by kind, as `shownArea` does.
 */
type AreaNames = Partial<Record<FieldOf<'areaName'>, string>>

export interface AreaCheckRow extends AreaNames {
  id: string
  result: AreaCheckResult
  inspectTitel: string
  managersNames: string[]
  checkTime: string
}

export interface AreaCheckRecord extends AreaNames {
  checkTime: string
  avatar: string
  checkUserName: string
  checkUserPost: string
  dutyUserName?: string
  usersNames?: UserRef[]
  logItemList: (AreaCheckLogItem & { resultComment?: string })[]
  remark: string
  image: string | null
}

/**
 * Each `PathOf` is a union with one path for each kind, and `Record` turns it into as many
 * entries: four kinds with five uses make 20 operations.
 */
interface AreaCheckOperations
  extends
    Record<PathOf<'types'>, Get<Nothing, CheckAreaType[]>>,
    Record<PathOf<'items'>, Get<{ id: string }, CheckItem[]>>,
    Record<PathOf<'save'>, Makes<PathOf<'list'>, Post<AreaCheckForm, null>>>,
    Record<PathOf<'list'>, Get<PageRequest, PageData<AreaCheckRow>>>,
    Record<PathOf<'get'>, Get<{ id: string }, AreaCheckRecord>> {}

declare module '@/core/operations' {
  interface Operations extends AreaCheckOperations {}
}
