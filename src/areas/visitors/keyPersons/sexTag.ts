/*
 * Labels a sex for a tag; missing or unknown values read 未知.
 */
import type { Status } from '@/components/StatusChip.vue'

const names: Record<string, string | undefined> = { male: '男', female: '女' }

export const sexTag = (sex = ''): Status => ({ kind: 'tag', text: names[sex] ?? '未知' })
