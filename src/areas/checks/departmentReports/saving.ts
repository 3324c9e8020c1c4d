import { getResult, postResult } from '@/core/requests'
import type { ReportToSave } from './api'
import { formOf, reportToSave, type KnownReport } from './reportForm'

const quiet = { quiet: true }

export const readReport = async (id: string) =>
  (await getResult('api/app/inspect/generalDepartmentInspectApi/getLogById', { id }, quiet))?.data

/** For `lookUp`: the user's newest report, if it is the one that they have just sent. */
export async function findNewest(isIt: (report: KnownReport) => boolean) {
  const page = { pageNumber: 1, pageSize: 1, type: 'SEND' } as const
  const own = await getResult('api/app/inspect/generalDepartmentInspectApi/inspectList', page, quiet)
  const [newest] = own?.data?.content ?? []
  const report = newest && (await readReport(newest.id))
  return report && isIt(report) ? { data: { id: newest.id } } : undefined
}

/** Saves a report once, be it that its answer gets lost. */
export function saveReport(report: ReportToSave) {
  const { id, status, ...content } = report
  const isIt = (stored: KnownReport) =>
    stored.status === status && JSON.stringify(reportToSave(formOf(stored))) === JSON.stringify(content)

  async function lookUp() {
    if (!id) return findNewest(isIt)
    const stored = await readReport(id)
    return stored && isIt(stored) ? { data: { id } } : undefined
  }
  return postResult('api/app/inspect/generalDepartmentInspectApi/save', report, { masked: true, lookUp })
}
