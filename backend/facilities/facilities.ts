/*
 * Builds the scenic area's facilities and finds them by name, id or QR code. Loading runs from top
 * to bottom: nodesOf turns the nested counts in types into trees for the pickers and, on the way,
 * fills leaves. The facilities then come from crossing the places of each spot with those leaves.
 * Leaves is therefore shared state that must be filled before the facilities are made. Removed
 * facilities move to a second list, which facilityOf searches as well.
 */
import type { FacilityTypeNode } from '../../src/areas/facilities/maintenance/api'
import { dayText } from '../../src/core/dates.ts'
import type { ScenicSpot } from '../../src/shared/facilities/facilities'
import type { MaintenanceType } from '../../src/shared/maintenance/maintenance'
import { chance, oneOf } from '../chance.ts'
import { Envelope, handlers, Refusal } from '../handlers.ts'
import { places, toGround, toPosition, type Position } from '../map/places.ts'
import { dayAt } from '../moments.ts'
import { photoAt } from '../photos.ts'
import { newId, records } from '../records.ts'

type Places = (keyof typeof places)[]

/**
 * The order here decides the order of the facilities, and so their numbers, codes and addresses.
 * Each place named gets a full set of facilities.
 */
const spots: (ScenicSpot & { places: Places })[] = [
  { id: '1', name: '北门景区', places: ['northGate', 'visitorCentre', 'northCarPark', 'office', 'depot'] },
  { id: '2', name: '云湖景区', places: ['pier', 'lakeSquare', 'forestStation'] },
  { id: '3', name: '云岭景区', places: ['cableStation', 'upperStation', 'summit'] },
  { id: '4', name: '南门景区', places: ['southGate', 'southCarPark'] }
]

export const scenicSpots: ScenicSpot[] = spots.map(({ id, name }) => ({ id, name }))

/** Who builds and repairs for the scenic area. */
export const merchants = ['恒通机电工程', '华智网络科技', '安防视讯技术', '云岭建设'].map((name, index) => ({
  id: `m${index + 1}`,
  name
}))

/** How many there are of a type at each place, or its finer types. */
interface Types {
  /**
   * A number ends a branch and says how many stand at each place; an object opens a finer level.
   */
  [name: string]: number | Types
}

/**
 * The counts add up to 34 for each place, so the 13 places listed in spots give 442 facilities.
 */
const types: Record<MaintenanceType, Types> = {
  INFRASTRUCTURE: { 房屋建筑: { 公共厕所: 1, 售票亭: 1 }, 道路步道: { 步道: 1, 护栏: 2 }, 桥梁: 1 },
  CAMERA: { 枪机: 3, 球机: 3, 半球摄像机: 2, 人脸识别摄像机: 1 },
  NETWORKLINE: { 光缆: { 干线光缆: 1, 支线光缆: 1 }, 网线: 1 },
  NETWORKFACILITIES: { 交换机: { 核心交换机: 1, 接入交换机: 1 }, 无线AP: 1, 门禁设备: { 闸机: 3, 道闸: 1 } },
  BASICFACILITIES: {
    供配电: { 配电箱: 1, 照明: { 路灯: 2, 庭院灯: 1 } },
    给排水: { 水泵: 1, 洗手台: 1 },
    消防设施: { 灭火器箱: 1, 消火栓: 1 },
    标识标牌: 1
  }
}

interface FacilityType {
  id: string
  name: string
  count: number
  codeType: MaintenanceType
}

/** The finest types, which facilities are of. */
export const leaves: FacilityType[] = []
/**
 * Shared by all trees, so an id stands for one type across every maintenance type.
 */
let lastTypeId = 0

const nodesOf = (codeType: MaintenanceType, level: Types): FacilityTypeNode[] =>
  Object.entries(level).map(([name, below]) => {
    // Taken before going deeper, so a parent's id is lower than its children's: 房屋建筑 is 1, 公共厕所 2,
    // 售票亭 3 and 道路步道 4. Adding a type in the middle shifts all later ids.
    const id = String((lastTypeId += 1))
    if (typeof below === 'object') return { id, name, children: nodesOf(codeType, below) }
    leaves.push({ id, name, count: below, codeType })
    return { id, name }
  })

/**
 * Building the trees also fills leaves, so this has to run before leaves is read.
 */
export const typeTrees = Object.fromEntries(
  Object.entries(types).map(([codeType, level]) => [codeType, nodesOf(codeType as MaintenanceType, level)])
) as Record<MaintenanceType, FacilityTypeNode[]>

export interface Facility extends Position {
  id: string
  name: string
  codeType: MaintenanceType
  /**
   * Id of a leaf, not of a branch in the tree.
   */
  typeId: string
  typeName: string
  scenicSpotId: string
  address: string
  /** Sticks to it as a QR code. */
  identificationCode: string
  image: string
  /**
   * Left undefined for kinds outside inNetwork when the facilities are built.
   */
  ip?: string
  merchantId: string
  buildDate: string
}

const inNetwork: MaintenanceType[] = ['CAMERA', 'NETWORKFACILITIES']

/**
 * Scatters a facility around its place, in ground coordinates so that distances hold in both
 * directions. Angle and distance are drawn separately: draws of 0.5 and 0.5 give half a turn and
 * 15 + 70 = 85 from the place.
 */
function around(place: Position, number: number): Position {
  const [east, north] = toGround(place)
  const angle = chance(number, 1) * 2 * Math.PI
  const distance = 15 + chance(number, 2) * 140
  return toPosition([east + distance * Math.cos(angle), north + distance * Math.sin(angle)])
}

export const facilities = records(() =>
  spots
    .flatMap((spot) => spot.places.map((key) => ({ spot, place: places[key] })))
    .flatMap(({ spot, place }) =>
      leaves.flatMap((leaf) => Array.from({ length: leaf.count }, (_, index) => ({ spot, place, leaf, number: index + 1 })))
    )
    .map(({ spot, place, leaf, number }, position): Facility => {
      const { id: typeId, name: typeName, count, codeType } = leaf
      // Counts from 1 through the whole list, so the first facility gets the code SB0001. It is
      // also the last number of the address, modulo 250, whose parity decides whether the device
      // counts as online.
      const index = position + 1
      // A number goes into the name only where a place has several of a type: three 枪机 become 1号
      // to 3号, while a single 公共厕所 has none.
      return {
        id: newId(),
        name: `${place.name}${count > 1 ? `${number}号` : ''}${typeName}`,
        codeType,
        typeId,
        typeName,
        scenicSpotId: spot.id,
        address: place.name,
        identificationCode: `SB${String(index).padStart(4, '0')}`,
        image: photoAt(400 + index),
        ip: inNetwork.includes(codeType) ? `10.20.${spot.id}.${index % 250}` : undefined,
        merchantId: oneOf(merchants, index).id,
        buildDate: dayText(dayAt(-400 - Math.floor(chance(index, 3) * 1500))),
        ...around(place, index)
      }
    })
)

/** No longer there, but records still name them. */
export const formerFacilities = records((): Facility[] => [])

/**
 * Throws at once on an unknown name, so callers need no check for undefined.
 */
export function facilityNamed(name: string): Facility {
  const facility = facilities.find((candidate) => candidate.name === name)
  if (!facility) throw new Error(`There is no ${name}`)
  return facility
}

/** Also one that a record names that has been entered by hand. */
export const facilityOf = (id?: string | null) => [...facilities, ...formerFacilities].find((facility) => facility.id === id)

export const spotName = (id?: string) => scenicSpots.find((spot) => spot.id === id)?.name ?? ''

/** The facility that the code sticks to, as replies bring it: beside their data. */
export function scanned(code: string, codeType?: string) {
  // Only the scanned text is trimmed and put in capitals, so " sb0001 " finds SB0001.
  const facility = facilities.find(({ identificationCode }) => identificationCode === code.trim().toUpperCase())
  if (!facility) throw new Refusal('未找到该设备，请核对二维码')
  if (codeType && facility.codeType !== codeType) throw new Refusal('该设备不属于当前巡检类型')
  return new Envelope({ data: null, ...facility })
}

export const facilityOperations = handlers({
  'api/app/facilities/facilitiesApi/findByQrCode': ({ data }) => scanned(data.qrCode),
  'api/app/common/commonApi/scenicSpotTree': () => scenicSpots,
  'api/app/inspect/gateCheckAreaApi/scenicSpotTree': () => scenicSpots,
  'api/app/work/scenicPostApi/scenicSpotTree': () => scenicSpots
})
