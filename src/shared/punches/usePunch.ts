import { timeText } from '@/core/dates'
import { locate } from '@/core/location'
import { usePage } from '@/core/page'
import { masked } from '@/core/waiting'
import { judgePunch, punchText, recallPunch, savePunch, type Punch } from './punch'
import PunchQuestion from './PunchQuestion.vue'
import PunchSuccess from './PunchSuccess.vue'

/**
 * Clocks in or out: has the punch judged, asks the user, saves it and tells that it went well.
 * Answers what was saved. `prepare` finds out what punch to make, and answers nothing when none can be made.
 */
export function usePunch(prepare: () => Promise<Punch | undefined>) {
  const { openLayer, openPage } = usePage()

  async function prepareAndJudge() {
    const [punch, position] = await Promise.all([prepare(), locate()])
    const judgement = punch && position && (await judgePunch(punch, position))
    return judgement && { punch, ...judgement }
  }

  async function showSuccess(time: string, text: string) {
    const wantsRecords = await openLayer<boolean>(PunchSuccess, { time, text })
    if (wantsRecords) openPage('/pages/index/workList/clockIn/recordList/recordListNew')
  }

  return async function makePunch(): Promise<Punch | undefined> {
    const earlier = await recallPunch()
    if (earlier !== true) return earlier || undefined
    const judged = await masked(prepareAndJudge(), { text: '正在核对' })
    if (!judged) return undefined
    const { punch, question, address } = judged
    const confirmed = await openLayer<Date>(PunchQuestion, { question, address })
    if (!confirmed || !(await savePunch(punch, confirmed))) return undefined
    void showSuccess(timeText(confirmed).slice(0, 5), `${punchText(punch)}成功`)
    return punch
  }
}
