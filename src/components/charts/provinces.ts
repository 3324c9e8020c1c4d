import { MapChart } from 'echarts/charts'
import { registerMap, use } from 'echarts/core'
import outlines from './provinces.json'

/** What maps need besides. Under this name the chart library adds the islands of the South China Sea. */
use(MapChart)
registerMap('china', JSON.stringify(outlines))

export const provinces = outlines.features.map(({ properties }) => properties.name)
