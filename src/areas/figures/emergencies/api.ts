/*
 * Types the requests about emergencies and their answers. Most questions build on Since, the paged
 * ones add PageRequest, and the answers share a few small shapes so that the same cards and rows
 * can show them. The operations are merged into the shared Operations interface, keyed by path.
 */
import type { PageData, PageRequest } from '@/core/paging'

/** A day, or the present week, month or year. */
export interface Since {
  /**
   * Sent instead of type, not with it: usePeriodSince puts exactly one of the two in its question.
   */
  day?: string
  type?: 'WEEK' | 'MONTH' | 'YEAR'
}

/**
 * Common to the counts of one kind and to the totals, which lets one function in cards.ts make the
 * figures for both.
 */
interface Reactions {
  viewNumber: number
  responseNumber: number
}

/** The emergencies of one kind, by how they were reported. */
export interface EventCounts extends Reactions {
  totalNumber: number
  videoNumber: number
  voiceNumber: number
  sosNumber: number
}

/**
 * The eventType and the url together decide how event.ts shows the record, and time matters only
 * for a voice recording.
 */
export interface ReportedEvent {
  title: string
  address: string
  eventType: 'VIDEO' | 'VOICE' | 'SOS'
  /** The recording or the video. */
  url: string
  /** Length of the recording. */
  time: string | number
  /**
   * The cover of a video, or the picture itself when there is no url.
   */
  image: string
  viewNumber: number
  responseNumber: number
  averageResponseTime: string
}

interface Named {
  id: string
  name: string
}

/**
 * The answer of both lists of events, so kind.ts can turn either into rows with one function.
 */
type EventPage = PageData<{ id: string; title: string }>

declare module '@/core/operations' {
  interface Operations {
    'api/app/statistics/scenicSpotSecurityApi/homePageData': Get<
      Since,
      { eventNumber: number; centerNumber: number; notRresponseNumber: number }
    >
    'api/app/statistics/scenicSpotSecurityApi/eventTotalStatistics': Get<
      Since,
      Reactions & { typeList: { name: string; value: number }[] }
    >
    'api/app/statistics/scenicSpotSecurityApi/eventTypeListStatistics': Get<
      Since,
      (EventCounts & { scenicSpotSecurityTypeId: string; scenicSpotSecurityTypeName: string })[]
    >
    'api/app/statistics/scenicSpotSecurityApi/eventTypeStatistics': Get<
      Since & { scenicSpotSecurityTypeId: string },
      EventCounts
    >
    'api/app/statistics/scenicSpotSecurityApi/securityType': Get<Nothing, Named[]>
    /** The ways to report an event. */
    'api/app/statistics/scenicSpotSecurityApi/eventType': Get<Nothing, Named[]>
    'api/app/statistics/scenicSpotSecurityApi/securityTypeList': Get<
      Since & PageRequest & { scenicSpotSecurityTypeId: string },
      EventPage
    >
    'api/app/statistics/scenicSpotSecurityApi/eventTypeList': Get<
      Since & PageRequest & { scenicSpotSecurityTypeId: string; eventType: string },
      EventPage
    >
    'api/app/statistics/scenicSpotSecurityApi/getScenicSpotSecurityEvent': Get<{ id: string }, ReportedEvent>
    'api/app/statistics/scenicSpotSecurityApi/responseList': Get<
      PageRequest & { scenicSpotSecurityEventId: string; responseType: 'RESPONSE' | 'VIEW' },
      PageData<{ avatar: string; userName: string; postName: string; responseTime: string }>
    >
  }
}
