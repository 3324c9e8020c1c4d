/*
 * Runs the drawing of a line on a map, either by taps or by positions followed while walking. The
 * points gather in `drawn`, which the caller owns, and move to `course` as text only once
 * finishing is agreed to. `toggle` starts, finishes or restarts, and `map` turns the present state
 * into lines, markers and tap handlers.
 */
import { computed, ref, type Ref } from 'vue'
import { usePage } from '@/core/page'
import { readPoints, writePoints } from '@/core/points'
import { followWay } from '@/core/way'
import type { Drawn } from '@/shared/facilities/usePlaceForm'
import { useTappedPoints } from '@/shared/walks/useTappedPoints'
import { endMark, startMark, walkedWay } from '@/shared/walks/ways'

export const drawingModes = ['手工画线', '定位画线'] as const

/**
 * The course of a line: its points are tapped on the map, or it is walked along. `drawn` holds them until it is finished,
 * also while nothing is drawn, as after the page was closed in between.
 */
export function useCourse(course: Ref<string>, drawn: Ref<Drawn>) {
  const { confirm } = usePage()
  const { points, markers, add, remove } = useTappedPoints(
    computed({ get: () => drawn.value.points, set: (points) => (drawn.value = { ...drawn.value, points }) })
  )
  const mode = computed({ get: () => drawn.value.mode, set: (mode) => (drawn.value = { ...drawn.value, mode }) })
  const drawing = ref(false)
  // True while `finish` waits for its answer, which pauses the following of positions so that the
  // line doesn't grow behind the question.
  const asking = ref(false)

  followWay(
    () => drawing.value && mode.value === 1 && !asking.value,
    { name: 'NETWORKLINE', interval: 5000, leastDistance: 10, lastPoint: () => points.value.at(-1) },
    ({ position }) => position && add(position)
  )

  // Two or more points left in `drawn` count as unfinished even when nothing is being drawn; a
  // single one doesn't.
  const isUnfinished = computed(() => drawing.value || points.value.length > 1)
  const finished = computed(() => readPoints(course.value))
  const hasCourse = computed(() => finished.value.length > 1)

  function discard() {
    points.value = []
    course.value = ''
    drawing.value = false
  }

  async function changeMode(wanted: number) {
    if (drawing.value) return void confirm({ content: '正在画线，请先结束后再操作', showCancel: false })
    if (hasCourse.value) {
      if (!(await confirm('已有数据，是否重新画线'))) return
      discard()
    }
    mode.value = wanted
  }

  async function finish() {
    asking.value = true
    const agreed = await confirm('线路已生成是否确认完成')
    asking.value = false
    if (!agreed) return
    // Taken before `discard` empties the points; read afterwards, the course would be written
    // without any.
    const walked = points.value
    discard()
    course.value = writePoints(walked)
  }

  async function toggle() {
    // With no point or only one there is nothing to finish: drawing just stops below, and a single
    // point stays for the next start.
    if (drawing.value && points.value.length > 1) return finish()
    if (!drawing.value && hasCourse.value) {
      if (!(await confirm('线路已生成，是否再重新生成'))) return
      discard()
    }
    drawing.value = !drawing.value
  }

  /** Taps on the map and on a point count only while the line is drawn by hand. */
  const byHand = computed(() => drawing.value && mode.value === 0)

  return {
    mode,
    drawing,
    isUnfinished,
    hasCourse,
    discard,
    changeMode,
    toggle,
    map: computed(() => ({
      lines: isUnfinished.value
        ? [{ points: points.value, colour: '#ff0000', width: 5, dotted: true, arrows: true }]
        : [walkedWay(finished.value)],
      markers: isUnfinished.value ? markers.value : [...startMark(finished.value), ...endMark(finished.value)],
      onMapTap: byHand.value ? add : undefined,
      onMarkerTap: byHand.value ? remove : undefined
    }))
  }
}
