/*
 * Shows one day's sales of a ski field as a table, with a row for each ticket type and its tickets
 * as rows beneath. Changing the day or the field changes the question.
 */
import type { Received } from '@/core/operations'
import { postResult } from '@/core/requests'
import { useDayUpToNow } from '@/shared/figures/choices'
import { figures, sectionOf, type TableRow } from '@/shared/figures/figures'
import type { OfflineSourceQuestion, Sales } from './api'
import { useSkiField } from './skiDay'

async function ask(question: OfflineSourceQuestion) {
  // A reply without data becomes an empty list, so the table keeps its heads; a missing reply is
  // passed on unchanged.
  const reply = await postResult('api/open/data/snow/queryDailyReports', question)
  return reply && { data: reply.data ?? [] }
}

/** What has only one of the two figures shows it across both columns. */
function salesCells({ num, account }: Received<Sales>): TableRow['cells'] {
  // Three sold without an amount gives the single cell 3. With both figures known, 3 and 0 gives 3
  // and a dash.
  if (num === undefined || account === undefined) return [account || num || '-']
  return [num, account || '-']
}

/** What a ski field's tickets brought in on a day. */
export default figures(() => {
  const [day, skiField] = [useDayUpToNow(), useSkiField()]
  // The request wants a range, so the chosen day is both its ends.
  const question = () => ({ beginDate: day.value, endDate: day.value, merchantId: skiField.value })

  return {
    title: '雪场每日报表',
    choices: [day, skiField],
    sections: [
      sectionOf('', question, ask, (types) => [
        {
          table: {
            heads: ['类型', '数量', '营收'],
            rows: types.map(({ ticketType, itemList, ...sales }) => ({
              cells: [ticketType, ...salesCells(sales)],
              rows: itemList?.map(({ ticketName, num = 0, account }) => ({ cells: [ticketName, num, account || '-'] }))
            }))
          }
        }
      ])
    ]
  }
})
