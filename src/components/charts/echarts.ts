import { BarChart, LineChart, MapChart, type BarSeriesOption, type LineSeriesOption, type MapSeriesOption } from 'echarts/charts'
import {
  DataZoomInsideComponent,
  GridComponent,
  TooltipComponent,
  type DataZoomComponentOption,
  type GridComponentOption,
  type TooltipComponentOption
} from 'echarts/components'
import { init, registerMap, use, type ComposeOption } from 'echarts/core'
import { CanvasRenderer } from 'echarts/renderers'

/** The parts of the chart library that are used. They load when the first chart is shown. */
use([BarChart, LineChart, MapChart, DataZoomInsideComponent, GridComponent, TooltipComponent, CanvasRenderer])

export type ChartOption = ComposeOption<
  | BarSeriesOption
  | LineSeriesOption
  | MapSeriesOption
  | DataZoomComponentOption
  | GridComponentOption
  | TooltipComponentOption
>

export { init, registerMap }
