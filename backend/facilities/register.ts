/*
 * Lists, shows, saves and removes facilities for the register. What everyone may know of a
 * facility stays in the shared facilities; what only the register knows is kept in details under
 * the same id, and the two must be kept in step. The kinds share their code: listOf, typesOf, told
 * and save take the maintenance types they work for, and the operations at the end add only the
 * fields of one kind. Removing moves a facility to the former ones, where older records still find
 * it.
 */
import type {
  BasicFacility,
  Camera,
  FacilityRow,
  NetworkDevice,
  NetworkLine,
  NetworkStatus
} from '../../src/areas/facilities/register/api'
import { isValidIP } from '../../src/areas/facilities/register/ip.ts'
import { writePoints } from '../../src/core/points.ts'
import { hasText } from '../../src/core/text.ts'
import type { MaintenanceType } from '../../src/shared/maintenance/maintenance'
import { chance, oneOf } from '../chance.ts'
import { isOnline } from './devices.ts'
import { mayUse } from '../home/functions.ts'
import { allow, Envelope, handlers, Refusal } from '../handlers.ts'
import { toGround, toPosition, type GroundPoint } from '../map/places.ts'
import { people, type Person } from '../people/people.ts'
import { allowName, found, newId, pageOf, records } from '../records.ts'
import { facilities, formerFacilities, leaves, merchants, scenicSpots, spotName, type Facility } from './facilities.ts'

/**
 * Ids follow the order of the names, starting from 1, so 东 is 1 and 北 is 4. New names belong at
 * the end, or stored ids change their meaning.
 */
const named = (...names: string[]) => names.map((name, index) => ({ id: `${index + 1}`, name }))
/**
 * An unknown or absent id gives empty text, so replies need no check.
 */
const nameIn = (options: readonly { id: string; name: string }[], id?: string) =>
  options.find((option) => option.id === id)?.name ?? ''

const directions = named('东', '南', '西', '北')
const tags = named('出入口', '客流统计', '消防通道', '夜间重点')

/**
 * These two kinds share one list, one form and one type picker.
 */
const basic: MaintenanceType[] = ['BASICFACILITIES', 'INFRASTRUCTURE']

/** What only the register knows of a facility. How to get into a device is told to nobody else. */
type Details = { id: string; createUser: string } & Partial<
  Pick<
    Camera,
    | 'model'
    | 'softwareVersion'
    | 'httpPort'
    | 'channel'
    | 'userName'
    | 'password'
    | 'mac'
    | 'code'
    | 'direction'
    | 'tagIds'
    | 'intro'
  > &
    Pick<NetworkDevice, 'port'> &
    Pick<NetworkLine, 'mileage' | 'capacity' | 'points'>
>

/**
 * Steps east and north from the facility, tracing the course of a line. The three stretches are
 * about 69, 72 and 81 long, 222 together, which fits the mileage of 0.22 given below.
 */
const bends: GroundPoint[] = [
  [0, 0],
  [60, 35],
  [130, 20],
  [190, 75]
]

/**
 * Makes one entry for each facility, with the fields that its kind has. Every facility needs an
 * entry, as the list reads createUser from it.
 */
const details = records(() =>
  facilities.map((facility, index): Details => {
    const { id, codeType } = facility
    const createUser = oneOf(people, index, 5).name
    if (codeType === 'NETWORKLINE') {
      const [east, north] = toGround(facility)
      // The bends are added in ground coordinates and only then turned into positions.
      const points = writePoints(bends.map(([x, y]) => toPosition([east + x, north + y])))
      return { id, createUser, mileage: '0.22', capacity: '144芯', points }
    }
    // From here on only network devices and cameras are left.
    if (basic.includes(codeType)) return { id, createUser, intro: chance(index, 6) > 0.6 ? '每季度保养一次' : '' }
    const inNetwork = { model: `HX-${2000 + (index % 40)}`, userName: 'operator', password: `pass-${index}` }
    if (codeType === 'NETWORKFACILITIES') return { id, createUser, ...inNetwork, port: '8080' }
    // The index is split into two bytes, so addresses differ up to index 65535. Index 300 gives 1
    // and 44, written as 01:2c and put in capitals below.
    const mac = `3C:1A:57:00:${(index >> 8).toString(16).padStart(2, '0')}:${(index & 255).toString(16).padStart(2, '0')}`
    return {
      id,
      createUser,
      ...inNetwork,
      mac: mac.toUpperCase(),
      softwareVersion: 'V5.7.3',
      httpPort: '80',
      channel: '1',
      code: `JK${id.padStart(4, '0')}`,
      direction: oneOf(directions, index, 8).id,
      tagIds: [oneOf(tags, index, 9).id]
    }
  })
)

const detailsOf = (id: string) => found(details, id)
const allowRegister = (user: Person) => allow(mayUse(user, 'DIANWEIGUANLI'))

/**
 * A facility without an address has no state at all, rather than being offline.
 */
const stateOf = ({ ip }: Facility): NetworkStatus | undefined => (ip ? (isOnline(ip) ? 'ONLINE' : 'OFFLINE') : undefined)

/**
 * Every filter may be left out or empty, which then lets everything through.
 */
interface Search {
  searchFields?: string
  scenicSpotId?: string
  typeId?: string
  networkStatus?: string
  pageNumber: string
  pageSize: string
}

/**
 * Takes the kinds first and returns the operation, so that each list in the table at the end is
 * one call.
 */
const listOf =
  (...codeTypes: MaintenanceType[]) =>
  ({ data }: { data: Search }) => {
    const { searchFields = '', scenicSpotId, typeId, networkStatus } = data
    // Both sides are compared in capitals, so the case of the search does not matter. Empty text
    // is part of every name and so matches all.
    const text = searchFields.trim().toUpperCase()
    const rows = facilities.filter(
      (facility) =>
        codeTypes.includes(facility.codeType) &&
        (!scenicSpotId || facility.scenicSpotId === scenicSpotId) &&
        (!typeId || facility.typeId === typeId) &&
        (!networkStatus || stateOf(facility) === networkStatus) &&
        [facility.name, facility.identificationCode, facility.address].some((value) => value.toUpperCase().includes(text))
    )
    // Paging comes after filtering, and details are looked up only for the rows on the page.
    const shown = pageOf(rows, data).content.map((facility): FacilityRow => {
      const { id, name, address, scenicSpotId, typeName, image, identificationCode } = facility
      return {
        id,
        name,
        address,
        scenicSpotId,
        typeName,
        image,
        identificationCode,
        networkStatus: stateOf(facility),
        merchantName: nameIn(merchants, facility.merchantId),
        createUser: detailsOf(id).createUser,
        createTime: facility.buildDate
      }
    })
    // Counts over all matching rows, not just the page. Rows without an address are in the total
    // but in neither count, and a filter for ONLINE leaves the offline count at 0.
    const countOf = (state: NetworkStatus) => rows.filter((facility) => stateOf(facility) === state).length
    const counts = { totalNum: rows.length, onLineNum: countOf('ONLINE'), offLineNum: countOf('OFFLINE') }
    return new Envelope({ data: shown, ...counts })
  }

/** What every kind tells of a facility; those chosen in words. */
function told(codeTypes: MaintenanceType[], id: string, user: Person) {
  // Rights are checked before the lookup, so someone without them does not learn whether an id
  // exists.
  allowRegister(user)
  const facility = found(facilities, id, '点位不存在')
  // A facility of another kind is refused in the same words as one that does not exist.
  allow(codeTypes.includes(facility.codeType), '点位不存在')
  const { name, identificationCode, address, image, ip = '', typeName, latitude, longitude } = facility
  return {
    id,
    name,
    identificationCode,
    address,
    image,
    ip,
    latitude,
    longitude,
    typeName,
    createTime: facility.buildDate,
    merchantName: nameIn(merchants, facility.merchantId),
    scenicSpotName: spotName(facility.scenicSpotId),
    intro: detailsOf(id).intro ?? ''
  }
}

/**
 * A form may carry any field of a facility, but address and image are optional.
 */
type Saved = Omit<BasicFacility, 'address' | 'image'> & Partial<Facility>

/** What a form leaves out stays as it is. */
function save(codeTypes: MaintenanceType[], form: Saved, more: Omit<Details, 'id' | 'createUser'>, user: Person) {
  // All checks come before the first change, so a refused form leaves both facilities and details
  // as they were.
  allowRegister(user)
  // A new facility gets its id here, while form.id stays undefined and still tells a new one from
  // an edit.
  const { id = newId(), name, identificationCode, merchantId, scenicSpotId, address, image, ip, latitude, longitude } = form
  if (!hasText(name)) throw new Refusal('名称不能为空')
  // An empty address is accepted; only one that was filled in must be valid.
  if (ip && !isValidIP(ip)) throw new Refusal('请输入正确的IP地址')
  const stored = facilities.find((facility) => facility.id === id)
  // An id that was sent must exist; it is not used to create a facility.
  if (form.id && !stored) throw new Refusal('点位不存在')
  // An edit that names no type keeps the stored one. Either way it must be a leaf of the kinds
  // that this form is for, so a camera form cannot take a type of NETWORKLINE.
  const type = leaves.find((leaf) => leaf.id === (form.typeId || stored?.typeId) && codeTypes.includes(leaf.codeType))
  if (!type) throw new Refusal('请选择分类')
  // The id goes along with the name, and it is known by now for new facilities as well.
  allowName(facilities, { id, name })
  // Type name and kind come from the leaf found, not from the form, so they cannot disagree with
  // the type id. The form calls the build date createDate.
  const changes = {
    name,
    identificationCode,
    merchantId,
    scenicSpotId,
    address,
    image,
    ip,
    latitude,
    longitude,
    typeId: type.id,
    typeName: type.name,
    codeType: type.codeType,
    buildDate: form.createDate
  }
  // Drops only undefined values. Empty text is kept, so a field can be cleared by sending it
  // empty. Without this, Object.assign would overwrite stored values with undefined.
  const given = <Values extends object>(values: Values) =>
    Object.fromEntries(Object.entries(values).filter(([, value]) => value !== undefined)) as Partial<Values>
  // A new facility gets empty text for address and image where the form has none, since the search
  // reads the address as text. Its id is spread last, so nothing overrides it.
  if (stored) Object.assign(stored, given(changes))
  else facilities.unshift({ address: '', image: '', ...given(changes), id } as Facility)
  // The second half of the pair: without an entry of its own, a new facility could not be listed.
  // The creator is set only here and stays the same through edits.
  if (stored) Object.assign(detailsOf(id), given(more))
  else details.push({ ...more, id, createUser: user.name })
  return null
}

function remove({ data, user }: { data: { id: string }; user: Person }) {
  allowRegister(user)
  const facility = found(facilities, data.id, '点位不存在')
  // The same object moves from one list to the other, so checks and other records can still show
  // its name. Its details stay where they are.
  facilities.splice(facilities.indexOf(facility), 1)
  formerFacilities.push(facility)
  return null
}

/**
 * Reads leaves at each call and offers only the finest types, the ones that save accepts.
 */
const typesOf =
  (...codeTypes: MaintenanceType[]) =>
  () =>
    leaves.filter(({ codeType }) => codeTypes.includes(codeType)).map(({ id, name }) => ({ id, name }))

export const registerOperations = handlers({
  'api/app/facilities/facilitiesApi/basicFacilitiesList': listOf(...basic),
  'api/app/facilities/facilitiesApi/cameraList': listOf('CAMERA'),
  'api/app/facilities/facilitiesApi/networkFacilitiesList': listOf('NETWORKFACILITIES'),
  'api/app/facilities/facilitiesApi/networkLineList': listOf('NETWORKLINE'),
  'api/app/facilities/facilitiesApi/getBasicFacilities': ({ data, user }) => told(basic, data.id, user),
  'api/app/facilities/facilitiesApi/getCamera'({ data, user }) {
    // Runs first, so rights and kind are checked before the login details are read. The type name
    // goes by another name in this reply.
    const { typeName: cameraTypeName, ...facility } = told(['CAMERA'], data.id, user)
    const { model = '', softwareVersion = '', httpPort = '', channel = '', userName = '', ...more } = detailsOf(data.id)
    // Split off only to give the remaining fields their defaults. The direction has none, since
    // nameIn copes with an absent id.
    const { password = '', mac = '', code = '', direction, tagIds = [] } = more
    return {
      ...facility,
      cameraTypeName,
      model,
      softwareVersion,
      httpPort,
      channel,
      userName,
      password,
      mac,
      code,
      directionComment: nameIn(directions, direction),
      tagNames: tagIds.map((id) => nameIn(tags, id))
    }
  },
  'api/app/facilities/facilitiesApi/getNetworkFacilities'({ data, user }) {
    const { model = '', port = '', userName = '', password = '' } = detailsOf(data.id)
    // told does its checks while the reply is being put together, so the login details go out only
    // if those pass.
    return { ...told(['NETWORKFACILITIES'], data.id, user), model, port, userName, password }
  },
  'api/app/facilities/facilitiesApi/getNetworkLine'({ data, user }) {
    const { typeName: networkLineTypeName, ...facility } = told(['NETWORKLINE'], data.id, user)
    const { mileage = '', capacity = '', points = '' } = detailsOf(data.id)
    return { ...facility, networkLineTypeName, mileage, capacity, points }
  },
  'api/app/facilities/facilitiesApi/saveBasicFacilities': ({ data, user }) => save(basic, data, { intro: data.intro }, user),
  'api/app/facilities/facilitiesApi/saveCamera'({ data, user }) {
    const { model, softwareVersion, httpPort, channel, userName, password, mac, code, direction, tagIds, intro } = data
    // Picks the fields that belong in details; spreading the whole form would store the shared
    // ones there a second time.
    const more = { model, softwareVersion, httpPort, channel, userName, password, mac, code, direction, tagIds, intro }
    // This form has its own name for the type, so it is copied to typeId, where save looks for it.
    return save(['CAMERA'], { ...data, typeId: data.cameraTypeId }, more, user)
  },
  'api/app/facilities/facilitiesApi/saveNetworkFacilities'({ data, user }) {
    const { model, port, userName, password, intro } = data
    return save(['NETWORKFACILITIES'], data, { model, port, userName, password, intro }, user)
  },
  'api/app/facilities/facilitiesApi/saveNetworkLine'({ data, user }) {
    const { mileage, capacity, points, intro } = data
    // Passes the line's own type field on as typeId, as for cameras.
    return save(['NETWORKLINE'], { ...data, typeId: data.networkLineTypeId }, { mileage, capacity, points, intro }, user)
  },
  'api/app/facilities/facilitiesApi/delBasicFacilities': remove,
  'api/app/facilities/facilitiesApi/delCamera': remove,
  'api/app/facilities/facilitiesApi/delNetworkFacilities': remove,
  'api/app/facilities/facilitiesApi/delNetworkLine': remove,
  'api/app/facilities/commonApi/basicFacilitiesType': typesOf(...basic),
  'api/app/facilities/commonApi/cameraType': typesOf('CAMERA'),
  'api/app/facilities/commonApi/networkFacilitiesType': typesOf('NETWORKFACILITIES'),
  'api/app/facilities/commonApi/networkLineType': typesOf('NETWORKLINE'),
  'api/app/facilities/commonApi/scenicSpotTree': () => scenicSpots,
  'api/app/facilities/commonApi/merchantList': () => merchants,
  'api/app/facilities/commonApi/directionSelect': () => directions,
  'api/app/facilities/commonApi/cameraTag': () => tags
})
