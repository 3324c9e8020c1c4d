/*
 * Draws map tiles as SVG: zoom, x and y select a square window over one drawing kept in metres.
 * The woods, lakes, ways and buildings of the scenic area become path strings with bounding boxes
 * once, when the module loads, and tile leaves out those whose box misses its window. The land
 * around is made anew for each tile by countryside. Its shapes depend on chance giving the same
 * number for the same arguments; otherwise roads and woods would break at tile edges.
 */
import { chance } from '../chance.ts'
import { curve, girth, places, roads, toGround, type GroundPoint, type Place } from './places.ts'

/**
 * Metres with north counted upwards, so south is the smaller number, unlike y in the paths.
 */
interface Box {
  west: number
  east: number
  south: number
  north: number
}

interface Shape {
  /** In metres, ready for an SVG path */
  path: string
  box: Box
}

interface Way extends Shape {
  metres: number
  /** The least width on the screen, and the zoom from which the way is shown */
  pixels: number
  from: number
  colour: string
  dashed?: boolean
}

const colours = {
  ground: '#EEF0EC',
  wood: '#D5EBD3',
  lake: '#CBDFF1',
  road: '#FFFFFF',
  building: '#E2E5E1',
  cable: '#A9B2BD',
  name: '#667085'
}

/**
 * Boxes that merely touch don't meet when margin is 0. Strokes need a margin, because they reach
 * beyond the box of their middle line.
 */
function meets(one: Box, other: Box, margin: number): boolean {
  return (
    one.west < other.east + margin &&
    one.east > other.west - margin &&
    one.south < other.north + margin &&
    one.north > other.south - margin
  )
}

function shape(points: readonly GroundPoint[], closed = false): Shape {
  // In SVG y grows downwards, so north is negated in the path, while the box below keeps its sign.
  const corners = points.map(([east, north]) => `${east.toFixed(1)} ${(-north).toFixed(1)}`)
  const easts = points.map(([east]) => east)
  const norths = points.map(([, north]) => north)
  return {
    path: `M${corners.join('L')}${closed ? 'Z' : ''}`,
    box: {
      west: Math.min(...easts),
      east: Math.max(...easts),
      south: Math.min(...norths),
      north: Math.max(...norths)
    }
  }
}

/**
 * Closed is passed twice: curve bends the last corner smoothly into the first, and shape ends the
 * path with Z.
 */
const area = (...corners: GroundPoint[]) => shape(curve(corners, true), true)

/**
 * Expects points already smoothed, as roads are; lane and footpath take bare corners and call
 * curve themselves.
 */
const highway = (points: readonly GroundPoint[]): Way => ({
  ...shape(points),
  metres: 7,
  pixels: 1.6,
  from: 0,
  colour: colours.road
})
const lane = (...points: GroundPoint[]): Way => ({
  ...shape(curve(points)),
  metres: 3.8,
  pixels: 1.2,
  from: 14,
  colour: colours.road
})
const footpath = (...points: GroundPoint[]): Way => ({
  ...shape(curve(points)),
  metres: 1.6,
  pixels: 1.2,
  from: 15,
  colour: colours.road,
  dashed: true
})

const woods = [
  area(
    [-300, 2085],
    [-101, 2067],
    [-9, 2057],
    [24, 2067],
    [100, 2104],
    [400, 2350],
    [700, 2800],
    [300, 3050],
    [-500, 3000],
    [-900, 2600],
    [-700, 2200]
  ),
  area(
    [-2500, 0],
    [-1700, -230],
    [-900, -440],
    [-560, -470],
    [-250, -640],
    [100, -1100],
    [200, -1700],
    [-200, -2300],
    [-900, -2700],
    [-1900, -2600],
    [-2700, -1700],
    [-2900, -800]
  ),
  area([-1400, 1150], [-1000, 1450], [-600, 1250], [-350, 800], [-500, 300], [-900, 50], [-1300, 250], [-1550, 600]),
  area([1300, -500], [2000, -300], [2700, -700], [2900, -1500], [2300, -2300], [1500, -2100], [1200, -1400]),
  area([700, 1600], [1200, 1850], [1800, 1800], [2250, 1450], [1500, 1480], [1000, 1530])
]

const lakes = [
  area([480, 700], [700, 980], [1150, 1080], [1650, 950], [1850, 600], [1600, 250], [1150, 130], [900, 330], [620, 420]),
  area([20, 1925], [32, 1951], [58, 1959], [88, 1950], [112, 1925], [104, 1890], [70, 1874], [34, 1888])
]

/**
 * Later ways are painted over earlier ones: footpaths lie lowest, then lanes, then roads, with the
 * cable line on top.
 */
const ways: Way[] = [
  footpath([-1190, -1850], [-700, -2000], [-200, -1900], [300, -2100], [760, -2200]),
  footpath([-1750, 300], [-2100, -400], [-1900, -1100], [-1500, -1600], [-1190, -1850]),
  footpath([-60, 1700], [-350, 1500], [-700, 1050], [-1000, 600], [-1250, 300], [-1400, -100]),
  lane([2, 1980], [21, 1982], [54, 1988], [100, 1986], [215, 1990]),
  lane([-350, 1900], [-200, 1940], [-101, 1953], [-65, 1954], [-18, 1963], [2, 1964]),
  lane([147, 750], [300, 690], [440, 665]),
  lane([-1500, 1400], [-1590, 1330], [-1570, 1260]),
  lane([900, -2500], [980, -2480], [1060, -2500]),
  ...Object.values(roads).map(highway),
  {
    ...shape([toGround(places.cableStation), toGround(places.upperStation)]),
    metres: 0.8,
    pixels: 1,
    from: 14,
    colour: colours.cable,
    dashed: true
  }
]

/**
 * A block of 32 by 14 metres that begins 8 metres north of the place, so the place's own point
 * stays free.
 */
const buildings = [places.office, places.depot, places.forestStation, places.cableStation, places.upperStation]
  .map(toGround)
  .map(([east, north]) =>
    shape(
      [
        [east - 16, north + 22],
        [east + 16, north + 22],
        [east + 16, north + 8],
        [east - 16, north + 8]
      ],
      true
    )
  )

/** Where the roads of the scenic area leave it, by the direction of the neighbouring crossing */
const exits: Record<string, GroundPoint> = {
  '0,1': [-150, 3300],
  '0,-1': [900, -3300],
  '1,0': [3000, 2100],
  '-1,0': [-3000, 500]
}

/** The country around the scenic area: a crossing and a wood for every square of a wide grid */
function countryside(west: number, south: number, size: number): { woods: Shape[]; ways: Way[] } {
  // Squares are 4000 metres wide for tiles up to 16,000 and double as tiles grow, so a tile spans
  // at most four of them and the loops stay short. At zoom 9 a tile is about 67,700 metres: log2
  // of 4.23 rounds up to 3, which gives squares of 32,000.
  const square = 4000 * 2 ** Math.max(0, Math.ceil(Math.log2(size / 16_000)))
  // With chance between 0 and 1, a crossing strays at most a quarter of a square from its grid
  // point, so neighbours can't change places.
  const crossing = (column: number, row: number): GroundPoint => [
    (column + (chance(column, row, 1) - 0.5) * 0.5) * square,
    (row + (chance(column, row, 2) - 0.5) * 0.5) * square
  ]
  const road = (column: number, row: number, right: number, up: number) => {
    // Grid point 0, 0 stands for the scenic area, so a road there ends at an exit instead of a
    // crossing. From column -1 to 0 in row 0, the key for the far end is '-1,0', the western exit;
    // a negated 0 still prints as 0.
    const from = column || row ? crossing(column, row) : exits[`${right},${up}`]
    const to = column + right || row + up ? crossing(column + right, row + up) : exits[`${-right},${-up}`]
    if (!from || !to) return []
    // The bend moves the middle sideways only: a road to the right shifts north or south, a road
    // upwards east or west. Adding right to the salt gives the two roads of one crossing separate
    // draws.
    const bend = (chance(column, row, 3 + right) - 0.5) * 0.3 * square
    const middle: GroundPoint = [(from[0] + to[0]) / 2 + bend * up, (from[1] + to[1]) / 2 + bend * right]
    return [highway(curve([from, middle, to]))]
  }
  const wood = (column: number, row: number) => {
    const centre: GroundPoint = [(column + 0.5) * square, (row + 0.5) * square]
    // Leaves the middle to the woods drawn by hand. With squares of 4000 or 8000 this skips the
    // four around it, whose centres lie 2000 or 4000 away on both axes; with wider squares it
    // skips none.
    if (Math.max(Math.abs(centre[0]), Math.abs(centre[1])) < 5000) return []
    const edge = Array.from({ length: 7 }, (_, corner): GroundPoint => {
      const reach = (0.12 + 0.3 * chance(column, row, 10 + corner)) * square
      const angle = (corner / 7) * 2 * Math.PI
      return [centre[0] + reach * Math.cos(angle), centre[1] + reach * Math.sin(angle)]
    })
    return [area(...edge)]
  }

  const found: { woods: Shape[]; ways: Way[] } = { woods: [], ways: [] }
  // One extra square on each side, because roads start from their left or lower crossing, and
  // strayed crossings and bends can reach in from outside the window.
  for (let column = Math.floor(west / square) - 1; column <= (west + size) / square + 1; column++) {
    for (let row = Math.floor(south / square) - 1; row <= (south + size) / square + 1; row++) {
      found.woods.push(...wood(column, row))
      found.ways.push(...road(column, row, 1, 0), ...road(column, row, 0, 1))
    }
  }
  return found
}

/** One square of the map as an SVG picture: every tile looks at the same drawing through its own window. */
export function tile(zoom: number, x: number, y: number): string {
  const size = girth / 2 ** zoom
  // Metres per screen pixel, about 2.07 at zoom 16. Multiplying by it keeps widths and letters the
  // same size on the screen at each zoom.
  const pixel = size / 256
  // The north-west corner of the square Mercator world, from which x counts eastwards and y
  // southwards.
  const [westEnd, northEnd] = toGround({ latitude: 85.0511287798, longitude: -180 })
  const west = westEnd + x * size
  const north = northEnd - y * size
  const pane: Box = { west, east: west + size, south: north - size, north }

  const filled = (shapes: Shape[], colour: string) => {
    const seen = shapes.filter(({ box }) => meets(box, pane, 0))
    return `<g fill="${colour}">${seen.map(({ path }) => `<path d="${path}"/>`).join('')}</g>`
  }
  const stroked = (way: Way) => {
    // The true width counts until it gets too thin to see. A highway is 7 metres at zoom 16, where
    // 1.6 pixels make only 3.3, but 13.2 metres at zoom 14.
    const width = Math.max(way.metres, way.pixels * pixel)
    if (zoom < way.from || !meets(way.box, pane, width)) return ''
    const dashes = way.dashed ? ` stroke-dasharray="${(3 * width).toFixed(2)}"` : ''
    return `<path stroke="${way.colour}" stroke-width="${width.toFixed(2)}"${dashes} d="${way.path}"/>`
  }
  const named = ({ name, ...position }: Place) => {
    const [east, line] = toGround(position)
    const start = east + 30 * pixel
    // A fixed box instead of a measured one. At 12 pixels a character, its 100 pixels hold eight
    // Chinese characters; the longest name in places has six. A label that crosses an edge is thus
    // drawn in both tiles.
    const box: Box = { west: start, east: start + 100 * pixel, south: line - 20 * pixel, north: line + 20 * pixel }
    if (!meets(box, pane, 0)) return ''
    return `<text x="${start.toFixed(2)}" y="${(4 * pixel - line).toFixed(2)}">${name}</text>`
  }

  const country = countryside(west, pane.south, size)
  // The viewBox alone moves and scales the drawing, so the paths can be reused unchanged for each
  // tile. Its corner needs north negated, as in the paths.
  const corner = `${west.toFixed(3)} ${(-north).toFixed(3)}`
  return [
    `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="${corner} ${size} ${size}"`,
    ` style="background:${colours.ground}">`,
    filled([...country.woods, ...woods], colours.wood),
    filled(lakes, colours.lake),
    zoom >= 16 ? filled(buildings, colours.building) : '',
    '<g fill="none" stroke-linecap="round" stroke-linejoin="round">',
    ...[...country.ways, ...ways].map(stroked),
    `</g><g fill="${colours.name}" font-family="sans-serif" font-size="${(12 * pixel).toFixed(3)}">`,
    ...(zoom >= 15 ? Object.values(places).map(named) : []),
    '</g></svg>'
  ].join('')
}
