/**
 * Converts between latitude and longitude and a flat grid in metres around one fixed middle, and
 * holds the places, fences and roads set out on that grid. toGround and toPosition undo each other
 * up to rounding, both going through the Mercator projection scaled by girth. Places are written
 * in metres but stored as positions; fences turn their place back into metres, add corner offsets
 * and convert again. Roads stay in metres and are smoothed by curve when the module loads.
 */
export interface Position {
  latitude: number
  longitude: number
}

/** Metres east and north of the middle of the scenic area */
export type GroundPoint = readonly [east: number, north: number]

const middle: Position = { latitude: 30.13, longitude: 118.17 }

/** The girth of the earth at the latitude of the scenic area, in metres */
export const girth = 40_075_016.686 * Math.cos((middle.latitude * Math.PI) / 180)

/**
 * Mercator height as a share of the girth: 0 at the equator, 0.5 at about 85.05 degrees, and
 * without bound towards the poles.
 */
const mercator = (latitude: number) => Math.asinh(Math.tan((latitude * Math.PI) / 180)) / (2 * Math.PI)

/**
 * The sixth decimal of a degree is about 0.1 metre, so a trip through both conversions comes back
 * slightly off.
 */
const rounded = (degrees: number) => Math.round(degrees * 1e6) / 1e6

export function toPosition([east, north]: GroundPoint): Position {
  const latitude = Math.atan(Math.sinh((mercator(middle.latitude) + north / girth) * 2 * Math.PI))
  return {
    latitude: rounded((latitude * 180) / Math.PI),
    longitude: rounded(middle.longitude + (east / girth) * 360)
  }
}

/**
 * One girth serves for all latitudes, so metres are true only near the middle's own. A longitude
 * 0.01 degrees east of the middle gives 0.01 / 360 * girth, about 963 metres.
 */
export function toGround({ latitude, longitude }: Position): GroundPoint {
  return [((longitude - middle.longitude) / 360) * girth, (mercator(latitude) - mercator(middle.latitude)) * girth]
}

export interface Place extends Position {
  name: string
}

function place(name: string, east: number, north: number): Place {
  return { name, ...toPosition([east, north]) }
}

export const places = {
  northGate: place('北门', -90, 2350),
  visitorCentre: place('北门游客中心', 0, 2000),
  northCarPark: place('北门停车场', 215, 1975),
  office: place('综合办公楼', -640, 1745),
  depot: place('维保仓库', -1560, 1250),
  forestStation: place('森林防火站', -1790, 420),
  pier: place('云湖码头', 440, 655),
  lakeSquare: place('花溪广场', 1430, -190),
  cableStation: place('云岭索道下站', -455, -385),
  upperStation: place('云岭索道上站', -1010, -1735),
  summit: place('观景台', -1190, -1870),
  southGate: place('南门', 900, -2600),
  southCarPark: place('南门停车场', 1060, -2490)
}

/**
 * Corners are offsets in metres from the place, so moving a place moves its fence along.
 */
const around = ({ name, ...position }: Place, corners: GroundPoint[]) => {
  const [east, north] = toGround(position)
  return { name, points: corners.map((corner) => toPosition([east + corner[0], north + corner[1]])) }
}

/** The outlines within which staff clock in */
export const fences = {
  visitorCentre: around(places.visitorCentre, [
    [-39, 41],
    [31, 51],
    [49, -11],
    [-8, -42],
    [-51, -11]
  ]),
  office: around(places.office, [
    [-45, 38],
    [40, 42],
    [52, -24],
    [-38, -30]
  ]),
  cableStation: around(places.cableStation, [
    [-60, 35],
    [-5, 58],
    [55, 30],
    [48, -40],
    [-42, -46]
  ]),
  southGate: around(places.southGate, [
    [-50, 45],
    [45, 50],
    [60, -35],
    [5, -58],
    [-55, -30]
  ])
}

function between(from: GroundPoint, to: GroundPoint): number {
  return Math.hypot(to[0] - from[0], to[1] - from[1])
}

/** A soft curve through all the points */
export function curve(points: readonly GroundPoint[], closed = false): GroundPoint[] {
  const last = points.length - 1
  // Beyond its ends an open curve repeats the end point, while a closed one wraps round. The
  // length is added before % because JavaScript would keep -1 negative.
  const point = (index: number) =>
    points[closed ? (index + points.length) % points.length : Math.min(Math.max(index, 0), last)] as GroundPoint
  // The chord between a point's neighbours divided by the path between them, so it shrinks at
  // sharp bends. For (0, 0), (10, 0), (10, 10) the heading at the middle point is [0.5, 0.5].
  const heading = (index: number): GroundPoint => {
    const before = point(index - 1)
    const after = point(index + 1)
    const way = between(before, point(index)) + between(point(index), after)
    return [(after[0] - before[0]) / way, (after[1] - before[1]) / way]
  }

  const steps = 10
  // Each segment below adds its points from t = 0.1 to t = 1 but not its start, so an open curve
  // needs its first point here. A closed one gets that point as the end of its last segment.
  const drawn: GroundPoint[] = closed ? [] : [point(0)]
  for (let index = 0; index < (closed ? points.length : last); index++) {
    const from = point(index)
    const to = point(index + 1)
    const leaving = heading(index)
    const arriving = heading(index + 1)
    const way = between(from, to)
    for (let step = 1; step <= steps; step++) {
      const t = step / steps
      // Cubic Hermite interpolation: it gives from at t = 0 and to at t = 1, with the headings
      // times the segment's length as slopes. Neighbouring segments share the heading at their
      // common point, which keeps the join smooth. The 16 points of the main road become 15 * 10 +
      // 1 = 151.
      const at = (axis: 0 | 1) =>
        from[axis] * (1 + 2 * t) * (1 - t) ** 2 +
        to[axis] * t * t * (3 - 2 * t) +
        way * (leaving[axis] * t * (1 - t) ** 2 - arriving[axis] * t * t * (1 - t))
      drawn.push([at(0), at(1)])
    }
  }
  return drawn
}

/**
 * Roads that meet repeat the same coordinates: [-420, -350] ends main and westLoop and starts
 * mountain. Change such a point in each road that names it. The four outer ends also recur as
 * exits in tiles.ts.
 */
export const roads = {
  main: curve([
    [-150, 3300],
    [-60, 2700],
    [-90, 2350],
    [-36, 2125],
    [-18, 2062],
    [-5, 2020],
    [2, 1992],
    [2, 1968],
    [-5, 1929],
    [-60, 1700],
    [30, 1350],
    [160, 1000],
    [120, 600],
    [-40, 250],
    [-250, -50],
    [-420, -350]
  ]),
  mountain: curve([
    [-420, -350],
    [-700, -480],
    [-820, -760],
    [-560, -920],
    [-640, -1180],
    [-980, -1220],
    [-1150, -1450],
    [-930, -1640],
    [-1190, -1850]
  ]),
  lakeLoop: curve([
    [160, 1000],
    [500, 1250],
    [1100, 1380],
    [1800, 1200],
    [2150, 700],
    [2000, 150],
    [1450, -150],
    [850, -50],
    [400, 250],
    [120, 600]
  ]),
  westLoop: curve([
    [2, 1992],
    [-32, 2001],
    [-65, 2015],
    [-101, 2017],
    [-190, 1995],
    [-350, 1900],
    [-620, 1800],
    [-1000, 1700],
    [-1500, 1400],
    [-1800, 900],
    [-1750, 300],
    [-1400, -100],
    [-900, -300],
    [-420, -350]
  ]),
  east: curve([
    [2, 1992],
    [32, 2004],
    [66, 2026],
    [100, 2036],
    [400, 2150],
    [900, 2050],
    [1500, 2150],
    [2300, 1900],
    [3000, 2100]
  ]),
  south: curve([
    [900, -3300],
    [880, -2900],
    [900, -2600],
    [760, -2200],
    [820, -1700],
    [520, -1250],
    [300, -800],
    [60, -350],
    [-40, 250]
  ]),
  west: curve([
    [-1800, 900],
    [-2400, 800],
    [-3000, 500]
  ])
}
