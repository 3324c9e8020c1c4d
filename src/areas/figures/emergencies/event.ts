/*
 * Shows one emergency with its record, its place and its reactions, followed by the people who
 * answered and those who looked. The id from the query drives all three requests, and its title
 * only heads the page. The card takes its own title from the answer.
 */
import { h } from 'vue'
import FilePicture from '@/components/FilePicture.vue'
import InlineVideo from '@/components/media/InlineVideo.vue'
import VoiceBar from '@/components/media/VoiceBar.vue'
import { usePageQuery } from '@/core/navigation'
import type { Received } from '@/core/operations'
import { figures, pagedList, section } from '@/shared/figures/figures'
import type { ReportedEvent } from './api'

/** Of a length as 00:12 or 12. */
const secondsOf = (length: string | number = '') =>
  String(length)
    .split(':')
    .reduce((seconds, part) => seconds * 60 + (parseInt(part) || 0), 0)

/** What was recorded of it. A call for help has at most a picture. */
function recordOf({ eventType, url, time, image }: Received<ReportedEvent>) {
  // Tested first, because a voice recording has a url too and would otherwise be shown as a video.
  // Its length is counted in seconds: '01:05' gives 1 * 60 + 5 = 65, 12 stays 12, and a missing or
  // unreadable part counts as 0.
  if (eventType === 'VOICE') return h(VoiceBar, { file: url ?? '', length: secondsOf(time) })
  if (url) return h(InlineVideo, { file: url, cover: image })
  // Without a url or an image nothing is shown.
  return image ? h(FilePicture, { file: image }) : undefined
}

/** One emergency, and who looked at it and answered. */
export default figures(() => {
  const { id = '', title = '' } = usePageQuery<'pages/index/workList/stats/safe/details'>()

  // Both lists ask the same operation about the same event and differ only in name and
  // responseType.
  const peopleOf = (name: string, responseType: 'RESPONSE' | 'VIEW') =>
    pagedList(
      name,
      'api/app/statistics/scenicSpotSecurityApi/responseList',
      () => ({ scenicSpotSecurityEventId: id, responseType }),
      ({ userName, avatar, postName, responseTime }) => ({
        name: userName,
        avatar,
        detail: postName,
        end: responseTime
      })
    )

  return {
    title: `${title}详情`,
    sections: [
      section(
        '',
        'api/app/statistics/scenicSpotSecurityApi/getScenicSpotSecurityEvent',
        () => ({ id }),
        (event) => [
          {
            title: event.title,
            extra: () => recordOf(event),
            facts: [['报事地点', event.address]],
            figures: [
              { name: '查看', value: event.viewNumber, unit: '人' },
              { name: '响应', value: event.responseNumber, unit: '人' },
              { name: '平均响应时长', value: event.averageResponseTime }
            ]
          }
        ]
      )
    ],
    lists: [peopleOf('响应明细', 'RESPONSE'), peopleOf('查看明细', 'VIEW')]
  }
})
