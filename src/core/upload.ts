import type { Transfer } from '@/platform/http'
import { timeouts } from './environment'
import { sendFile } from './requests'

/** In bytes for each millisecond. What is slower won't bring a file through. */
const slowest = 32

/** Sends one file, whose address the back end answers. A large one may take longer. The user isn't told of a failure. */
export const uploadFile = (file: File, transfer?: Transfer) =>
  sendFile<{ url?: string; msg?: string }>('api/app/facilities/commonApi/common/upload', file, {
    timeout: Math.max(timeouts.upload, file.size / slowest),
    ...transfer
  })
