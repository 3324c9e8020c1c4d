import type { Transfer } from '@/platform/http'
import { sendFile } from './requests'

/** Gives a file to the back end, which answers the address that records can have. The user isn't told of a failure. */
export const uploadFile = (file: File, transfer?: Transfer) =>
  sendFile<{ url?: string; msg?: string }>('api/app/facilities/commonApi/common/upload', file, transfer)
