import type { RoutesOf } from '@/core/navigation'
import { page } from '@/platform/pages'
import type { ExamReview, OwnQuestions } from './api'

/** The questions of an exam, those of it that are left to learn, or those of all exams. */
interface WhichQuestions {
  id?: string
  status?: string
  type?: ExamReview
  mytype?: OwnQuestions
}

export const routes = {
  'pages/index/workList/trainLab/trainLabIndex': page(() => import('./ExamsPage.vue')),
  'pages/index/workList/trainLab/trainLabList': page<WhichQuestions>(() => import('./PracticePage.vue')),
  'pages/index/workList/trainLab/trainLabFinish': page<{ id: string }>(() => import('./PracticeResultPage.vue'))
}

declare module '@/core/navigation' {
  interface Pages extends RoutesOf<typeof routes> {}
}
