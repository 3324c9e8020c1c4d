/*
 * Declares what is asked and answered about sign-ins, outings and posts, merged into `Operations`
 * by path. Apart from `signType`, which takes nothing, and the ranking, which takes a period
 * instead of a day, each question holds a department and a day. Questions that add `PageRequest`
 * are answered a page at a time.
 */
import type { PageData, PageRequest } from '@/core/paging'

interface DeptDay {
  deptId: string
  day: string
}

interface SignInCounts {
  signLogNum: number
  signLogTypeList: { name: string; number: number }[]
  signLogUserList: RankedSigner[]
}

/**
 * Comes both within the day's counts and as the ranking's whole answer, so one function can make
 * the rows for both.
 */
export interface RankedSigner {
  id: string
  sort: number
  avatar: string
  name: string
  number: number
  /**
   * Marks the user's own entry, whose name gets a suffix in the list.
   */
  isMy: boolean
}

interface Outing {
  id: string
  avatar: string
  userName: string
  time: string
  clockInTypeStr: string
  address: string
}

export type RankingPeriod = 'TODAY' | 'WEEK' | 'MONTH' | 'YEAR'

/** Arriving at a post, or leaving it. */
export type PostSignType = 'ARRIVEPOST' | 'LEAVEPOST'

/**
 * Together with a post's `id` this is also the query of the post details page, so a required field
 * added here must be passed when that page is opened.
 */
export type PostQuestion = DeptDay & { type: PostSignType }

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/signLogApi/signLogStaitstics': Get<DeptDay, SignInCounts>
    'api/app/statistics/signLogApi/signLogGooutList': Get<DeptDay & PageRequest, PageData<Outing>>
    'api/app/statistics/signLogApi/signType': Get<Nothing, { text: string; value: string }[]>
    'api/app/statistics/signLogApi/signLogTypeStaitstics': Get<
      DeptDay & { signTypeId: string },
      { userId: string; avatar: string; userName: string; postName: string; signInDate: string }[]
    >
    'api/app/statistics/signLogApi/signLogAllByUsers': Get<{ deptId: string; type: RankingPeriod }, RankedSigner[]>
    'api/app/statistics/signLogPostApi/signLogPostHomePage': Get<
      PostQuestion,
      { scenicPostNum: number; peopleNum: number; arrivedNum: number; leaveNum: number }
    >
    /** What the difference is, the back end says. */
    'api/app/statistics/signLogPostApi/scenicPostList': Get<
      PostQuestion & PageRequest,
      PageData<{ id: string; scenicPostName: string; postUserNum: number; signInNum: number; differenceNum: number }>
    >
    'api/app/statistics/signLogPostApi/signInPostUsers': Get<
      PostQuestion & { id: string },
      { userId: string; userName: string; avatar: string; signInDate: string; postName: string }[]
    >
  }
}
