import { masked } from '@/core/feedback'
import { usePage } from '@/core/page'
import { findLostPunch, judgePunch, punchText, savePunch, type Punch } from './punch'
import PunchQuestion from './PunchQuestion.vue'
import PunchSuccess from './PunchSuccess.vue'

/**
 * Clocks in or out: has the punch judged, asks the user, saves it and tells that it went well.
 * Answers what was saved. `prepare` finds out what punch to make, and answers nothing when none can be made.
 */
export function usePunch(prepare: () => Promise<Punch | undefined>) {
  const { openLayer, openPage } = usePage()

  async function prepareAndJudge() {
    const punch = await prepare()
    const judgement = punch && (await judgePunch(punch))
    return judgement && { punch, ...judgement }
  }

  async function showSuccess(time: string, text: string) {
    const wantsRecords = await openLayer<boolean>(PunchSuccess, { time, text })
    if (wantsRecords) openPage('/pages/index/workList/clockIn/recordList/recordListNew')
  }

  return async function makePunch(): Promise<Punch | undefined> {
    const lost = await findLostPunch()
    if (lost) {
      void showSuccess(lost.time.slice(0, 5), `${punchText(lost)}成功`)
      return lost
    }
    const judged = await prepareAndJudge()
    if (!judged) return undefined
    const { punch, question, address } = judged
    const time = await openLayer<string>(PunchQuestion, { question, address })
    if (!time || !(await masked(savePunch(punch)))) return undefined
    void showSuccess(time.slice(0, 5), `${punchText(punch)}成功`)
    return punch
  }
}
