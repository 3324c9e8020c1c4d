/*
 * Types the requests for counting visitors with free tickets. Areas bring their gates, a gate's id
 * asks for its ticket types with today's numbers, and entries are saved by gate and type. What was
 * let in is read back as admissions, either by day and gate or by the question behind a figure,
 * and an admission is changed or deleted by its id.
 */
import type { DayRange } from '@/core/periods'

export interface Gate {
  entranceAndExitId: string
  entranceAndExitName?: string
}

interface GateArea {
  spotName: string
  children: Gate[]
}

interface FreeTicketType {
  id: string
  name: string
  /** How many have come in today. */
  number: number
}

/**
 * Saving takes a list of these, so one request can cover several ticket types.
 */
export interface FreeTicketEntry {
  gateId: string
  freeTypeId: string
  number: number
}

/** So many were let in at once. */
export interface Admission {
  id: string
  createUserName: string
  number: number
  createTime: string
  freeTypeName: string
}

/** Those that a figure adds up. */
export interface AdmissionQuestion extends DayRange {
  gateIds: string
  scenicSpotId: string
  freeTypeId: string
}

/**
 * This adds to the interface instead of replacing it, because the import above makes the file a
 * module.
 */
declare module '@/core/operations' {
  interface Operations {
    'api/app/handover/onDutyLogApi/selectArea': Get<Nothing, GateArea[]>
    'api/app/handover/onDutyLogApi/freeTypeList': Get<{ gateId: string }, FreeTicketType[]>
    'api/app/handover/onDutyLogApi/save': Makes<'api/app/handover/onDutyLogApi/list', Post<FreeTicketEntry[], null>>
    /** Without a gate, those of all gates. */
    'api/app/handover/onDutyLogApi/list': Get<{ day: string; gateId: string }, Admission[]>
    'api/app/statistics/onDutyLogApi/freeTypeList': Get<
      AdmissionQuestion,
      { resultList: Admission[]; scenicSpotName: string; time: string }
    >
    'api/app/handover/onDutyLogApi/update': Get<{ id: string; number: number }, null>
    'api/app/handover/onDutyLogApi/delete': Once<Post<{ id: string }, null>>
  }
}
