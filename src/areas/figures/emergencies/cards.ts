import type { Received } from '@/core/operations'
import type { FigureCard } from '@/shared/figures/figures'
import type { EventCounts } from './api'

/** How often events were looked at, and answered. */
export const reactions = ({ viewNumber, responseNumber }: Received<Pick<EventCounts, 'viewNumber' | 'responseNumber'>>) => [
  { name: '查看数', value: viewNumber, unit: '次' },
  { name: '响应数', value: responseNumber, unit: '次' }
]

/** The events of one kind. */
export const eventCard = (counts: Received<EventCounts>): FigureCard => ({
  figures: reactions(counts),
  ring: {
    parts: [
      { name: '视频报事', value: counts.videoNumber },
      { name: '语音报事', value: counts.voiceNumber },
      { name: '一键呼救', value: counts.sosNumber }
    ],
    total: counts.totalNumber,
    caption: '合计',
    unit: '次'
  }
})
