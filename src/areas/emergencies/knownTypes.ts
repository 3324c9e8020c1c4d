import type { Received } from '@/core/operations'
import { storedRef } from '@/platform/storage'
import type { SecurityType } from './api'

/** The kinds of emergency as they were read last */
export const knownTypes = storedRef<Received<SecurityType>[]>('securityTypes')
