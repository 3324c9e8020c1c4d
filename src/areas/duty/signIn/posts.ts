/*
 * Tells at which post the user is, and whether an arrival or a departure has taken effect there.
 * The two exports need each other: postSignIns asks through findArrival, which settles postSignIns
 * with each state it finds.
 */
import { toast } from '@/core/feedback'
import type { Received } from '@/core/operations'
import { getResult, type RequestOptions } from '@/core/requests'
import { createTurns } from '@/shared/punches/turns'
import type { Arrival } from './api'

/** Where somebody has arrived and not left */
interface AtPost {
  arrival?: Received<Arrival>
}

/** Arriving at a post, and leaving it */
export const postSignIns = createTurns('postSignInDoubt', {
  path: 'api/app/work/signLogApi/savePostSignLog',
  ask: findArrival,
  // Arriving has worked if the user is at that post, leaving if they aren't. After leaving there
  // is no arrival, so false equals false and the answer is true.
  isAfter: ({ arrival }: AtPost, turn) =>
    turn.signType !== 'GOOUT' && (arrival?.scenicPostId === turn.scenicPostId) === (turn.signType === 'ARRIVEPOST'),
  tell: () => toast('签到成功', 'success')
})

export async function findArrival(options?: RequestOptions): Promise<AtPost | undefined> {
  const last = await getResult('api/app/work/signLogApi/getLastSignLog', {}, options)
  // Undefined means that there was no answer. A user who is at no post gets a state without an
  // arrival instead, and that is settled too.
  if (!last) return undefined
  const state = { arrival: last.data ?? undefined }
  postSignIns.settle(state)
  return state
}
