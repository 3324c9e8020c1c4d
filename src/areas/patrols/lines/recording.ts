import type { WithPhotos } from '@/shared/walks/photoPoints'
import { createWalk } from '@/shared/walks/walk'

interface Recording extends WithPhotos {
  name: string
  userNum: string
}

/** A line that is recorded by walking it. */
export const recording = createWalk<Recording>('circuit_data')
