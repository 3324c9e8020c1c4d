import type { Status } from '@/components/StatusChip.vue'

/** Whether a line or a zone is in use. */
export function recordStatus({ status, statusComment: text }: { status?: string; statusComment?: string }): Status | undefined {
  if (status === 'NORMAL') return { kind: 'done', text }
  return status === 'DISABLED' ? { kind: 'over', text } : undefined
}
