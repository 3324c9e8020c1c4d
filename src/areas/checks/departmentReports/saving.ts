import { firstPage } from '@/core/paging'
import { listOf } from '@/core/records'
import { getReply, type RequestOptions } from '@/core/requests'
import { arrImage } from '@/core/text'
import type { ReportToSave } from './api'
import { formOf, reportToSave, type KnownReport } from './reportForm'

/** Where the user finds the reports that they begin */
export const ownReports = () =>
  listOf('api/app/inspect/generalDepartmentInspectApi/inspectList', { ...firstPage, type: 'SEND' })

export const readReport = (id: string, options?: RequestOptions) =>
  getReply('api/app/inspect/generalDepartmentInspectApi/getLogById', { id }, options)

/** Files get other addresses. */
const textOf = (report: object) =>
  JSON.stringify(report, (field, value: unknown) => (field === 'image' ? arrImage(value as string).length : value))

/** Whether a report says all that was sent of it. */
export const isSaved = (stored: KnownReport, sent: ReportToSave) =>
  textOf({ ...reportToSave(formOf(stored)), status: stored.status }) === textOf({ ...sent, id: undefined })
