import { h } from 'vue'
import InlineVideo from '@/components/media/InlineVideo.vue'
import VoiceBar from '@/components/media/VoiceBar.vue'
import { usePageQuery } from '@/core/navigation'
import { figures, pagedList, section } from '@/shared/figures/figures'

/** Of a length as 00:12 or 12. */
const secondsOf = (length = '') => length.split(':').reduce((seconds, part) => seconds * 60 + (parseInt(part) || 0), 0)

/** One emergency, and who looked at it and answered. */
export default figures(() => {
  const { id = '', title = '' } = usePageQuery<'pages/index/workList/stats/safe/details'>()

  const peopleOf = (name: string, responseType: 'RESPONSE' | 'VIEW') =>
    pagedList(
      name,
      'api/app/statistics/scenicSpotSecurityApi/responseList',
      () => ({ scenicSpotSecurityEventId: id, responseType }),
      ({ userName, avatar, postName, responseTime }, index) => ({
        id: `${index}`,
        name: userName,
        avatar,
        detail: postName,
        end: responseTime
      })
    )

  return {
    title: `${title}详情`,
    sections: [
      section('api/app/statistics/scenicSpotSecurityApi/getScenicSpotSecurityEvent', () => ({ id }), (event) => [
        {
          title: event.title,
          extra: () =>
            event.eventType === 'VOICE'
              ? h(VoiceBar, { file: event.url ?? '', length: secondsOf(event.time) })
              : h(InlineVideo, { file: event.url, cover: event.image }),
          facts: [['报事地点', event.address]],
          figures: [
            { name: '查看', value: event.viewNumber, unit: '人' },
            { name: '响应', value: event.responseNumber, unit: '人' },
            { name: '平均响应时长', value: event.averageResponseTime }
          ]
        }
      ])
    ],
    lists: [peopleOf('响应明细', 'RESPONSE'), peopleOf('查看明细', 'VIEW')]
  }
})
