/** An article as lists show it. The back end calls an article a chapter. */
export interface ChapterSummary {
  id: string
  type: 'title' | 'imageText' | 'imageList' | 'video'
  title: string
  /** It is pinned. */
  isRecommend: boolean
  deptName: string
  commentNumber: number
  time: string
  image: string[]
  video: string
  videoImg: string
}
