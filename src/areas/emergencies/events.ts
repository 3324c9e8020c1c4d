import type { Received } from '@/core/operations'
import type { SecurityEvent } from '@/shared/emergencies/events'

/** How many have responded, in words. */
export const responsesOf = ({ responseNumber }: Received<SecurityEvent>) =>
  responseNumber === 0 ? '暂无人响应' : responseNumber && `${responseNumber}人`
