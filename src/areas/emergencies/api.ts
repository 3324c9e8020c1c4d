import type { PageData, PageRequest } from '@/core/paging'
import type { MapPoint } from '@/core/points'
import type { EventReport, SecurityEvent } from '@/shared/emergencies/events'

/** A kind of emergency. */
export interface SecurityType {
  id: string
  name: string
  description: string
  /** Stands for calling the command centre. */
  commandCentre: boolean
}

/** What to do in an emergency of one kind. */
export interface SecurityInstruction {
  title: string
  summary: string
  createTime: string
  /** HTML */
  content: string
}

export type ResponseType = 'VIEW' | 'PHONE' | 'VIDEO' | 'RESPONSE'

/** What somebody did about an event. */
interface SecurityResponse {
  responseType: ResponseType
  responseTypeComment: string
  createTime: string
  userName: string
  avatar: string
}

interface NewResponse {
  responseType: ResponseType
  scenicSpotSecurityEventId: string
}

export interface GroupMember {
  /** Some back ends leave it out. */
  userId?: string
  postName: string
  name: string
  avatar: string
}

/** Who leads the response to one kind of emergency. */
export interface CommandGroup {
  scenicSpotSecurityTypeName: string
  leaders: GroupMember[]
  deputyLeaders: GroupMember[]
  users: GroupMember[]
  duty: string
}

/** Anything but the first two is over. */
export type EventTaskStatus = 'NEW' | 'ONGOING' | 'FINISHED'

/** What somebody has to do on site about an event. */
export interface EventTask extends EventReport {
  id: string
  title: string
  content: string
  taskStatus: EventTaskStatus
  taskStatusComment: string
  responseLevel: 'FIRST' | 'SECOND'
  responseLevelComment: string
  startTime: string
  showDate: string
  createUserName: string
  assessment?: string
}

/** What was found and done on site. */
export interface EventLogEntry {
  content: string
  /** Photos and videos, joined by commas. */
  url: string
  createTime: string
  address: string
}

interface NewLogEntry extends Partial<MapPoint> {
  content: string
  eventTaskId: string
  url: string
}

export interface Camera {
  name: string
  liteImage: string
  /** Address of the page that shows what the camera sees. */
  mediaUrl: string
}

declare module '@/core/operations' {
  interface Operations {
    'api/app/securityManagement/scenicSpotSecurityEventApi/securityTypeList': Get<Nothing, SecurityType[]>
    'api/app/securityManagement/scenicSpotSecurityEventApi/getSecurityConfig': Get<
      { scenicSpotSecurityTypeId: string },
      SecurityInstruction
    >
    'api/app/securityManagement/scenicSpotSecurityEventApi/commandGroup': Get<
      { scenicSpotSecurityTypeId: string },
      CommandGroup
    >
    'api/app/securityManagement/scenicSpotSecurityEventApi/get': Get<{ id: string }, SecurityEvent>
    'api/app/securityManagement/scenicSpotSecurityEventApi/latestSecurityTypeRecord': Get<
      { scenicSpotSecurityTypeId: string },
      SecurityEvent | null
    >
    /** Newest first. */
    'api/app/securityManagement/scenicSpotSecurityEventApi/securityResponseList': Get<
      PageRequest & { scenicSpotSecurityEventId: string },
      PageData<SecurityResponse>
    >
    /** Every look and call is noted, while somebody comes to help once. */
    'api/app/securityManagement/scenicSpotSecurityEventApi/saveSecurityResponse':
      Post<NewResponse, null> | Once<Post<NewResponse, null>>
    /** Says that the user deals with an alert. */
    'api/app/security/securityEventPushApi/processing': Once<Get<{ id: string }, null>>

    'api/app/securityManagement/scenicSpotSecurityEventApi/eventTaskList': Get<
      PageRequest & { type: 'ING' | 'FINISHED' },
      PageData<EventTask>
    >
    'api/app/securityManagement/scenicSpotSecurityEventApi/getEventTask': Get<{ id: string }, EventTask>
    /** Takes the task to its next state; `taskStatus` is the present one. */
    'api/app/securityManagement/scenicSpotSecurityEventApi/updateTaskStatus': Once<
      Post<{ id: string; taskStatus: EventTaskStatus }, null>
    >
    /** Of a task. */
    'api/app/securityManagement/scenicSpotSecurityEventApi/eventLoggingList': Get<{ id: string }, EventLogEntry[]>
    'api/app/securityManagement/scenicSpotSecurityEventApi/saveEventLogging': Makes<
      'api/app/securityManagement/scenicSpotSecurityEventApi/eventLoggingList',
      Post<NewLogEntry, null>
    >

    /** By the name of their group. */
    'api/app/security/securityApi/cameraList': Get<Nothing, Record<string, Camera[]>>
    'api/app/security/securityApi/commonCameraList': Get<Nothing, Camera[]>
  }
}
