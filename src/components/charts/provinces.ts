import { MapChart } from 'echarts/charts'
import { registerMap, use } from 'echarts/core'
import outlines from './provinces.json'

/** What maps need besides. */
use(MapChart)
registerMap('provinces', JSON.stringify(outlines))

export const provinces = outlines.features.map(({ properties }) => properties.name)
