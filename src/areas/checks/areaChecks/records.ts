/*
 * Turns a record of an area check into what is shown of it: the look of its result and the name of
 * its area, found under the field of its kind.
 */
import type { Status } from '@/components/StatusChip.vue'
import type { Received } from '@/core/operations'
import type { AreaCheckResult, AreaCheckRow } from './api'
import { checkKinds, type CheckKind } from './kinds'

const looks = { QUALIFIED: { kind: 'done', text: '正常' }, UNQUALIFIED: { kind: 'amiss', text: '异常' } } as const

/**
 * A missing result stays `undefined` rather than passing for one of the two looks.
 */
export const areaCheckStatus = (result?: AreaCheckResult): Status | undefined => result && looks[result]

/** A safety check may be about no area in particular. */
export const shownArea = (kind: CheckKind, record: Pick<Received<AreaCheckRow>, NameField>) =>
  record[checkKinds[kind].fields.areaName] || (kind === 'safety' ? '暂无点位' : undefined)

type NameField = (typeof checkKinds)[CheckKind]['fields']['areaName']
