/*
 * Keeps five kinds of sites: guard posts, cleaning points, maintenance points, gates and survey
 * points. Their starting entries are derived from places, facilities and the posts used for
 * signing in. groupOf gives each kind the same list, get and save over its own records, while a
 * function ending in Of turns a stored site into a reply by adding names for its ids. Saving a
 * guard post has one more step, which carries the change over to the sign-in posts.
 */
import type {
  CleaningPoint,
  GatePoint,
  MaintenancePoint,
  SecurityPost,
  SiteRow,
  SurveyPoint
} from '../../src/areas/facilities/sites/api'
import { pointOf } from '../../src/core/points.ts'
import { hasText } from '../../src/core/text.ts'
import type { ModuleCode } from '../../src/shared/functions/workObjList'
import { oneOf } from '../chance.ts'
import { mayUse } from '../home/functions.ts'
import { allow, handlers, Refusal } from '../handlers.ts'
import { places } from '../map/places.ts'
import { hoursAgo, momentText } from '../moments.ts'
import { personNamed, personOf, userRefOf, type Person } from '../people/people.ts'
import { photosAt } from '../photos.ts'
import { allowName, found, newId, pageOf, records } from '../records.ts'
import { posts } from '../duty/signIn.ts'
import { zones } from './zones.ts'
import { facilities, leaves, merchants, spotName } from './facilities.ts'

/**
 * What the register of sites adds to a form's fields: an id, and whether the site is in use.
 */
interface Managed {
  id: string
  status: 'NORMAL' | 'DISABLED'
}

interface Addressed {
  address?: string
}

const named = (...names: string[]) => names.map((name, index) => ({ id: `${index + 1}`, name }))
const nameIn = (options: readonly { id: string; name: string }[], id: string) =>
  options.find((option) => option.id === id)?.name ?? ''

/**
 * Looked up by name once, when loading; sites store only the ids.
 */
const managers = ['李清', '周立', '程建军'].map((name) => personNamed(name).id)
const cleaningTypes = named('公共区域', '公共厕所', '垃圾收集点', '停车场')
/**
 * The leaves of INFRASTRUCTURE, which serve both as the picker's options and for naming a
 * maintenance point's type.
 */
const structures = leaves.filter(({ codeType }) => codeType === 'INFRASTRUCTURE').map(({ id, name }) => ({ id, name }))

/**
 * Facilities carry the name of their place as address, so any one of them tells the spot. This
 * throws for a place where no facility stands.
 */
const spotAt = (address: string) => facilities.find((facility) => facility.address === address)!.scenicSpotId

/**
 * Keeps the ids of the sign-in posts, which is how followPosts finds them again. The order of
 * posts matters as well: the first seven belong to spot 1, the next two to spot 2, the tenth to
 * spot 3 and the rest to spot 4. The seventh is the one that starts out disabled.
 */
const securityPosts = records(() =>
  posts.map(({ id, scenicPostName: name, postUserNum, distance, latitude, longitude }, index): SecurityPost & Managed => ({
    id,
    name,
    postUserNum,
    distance,
    latitude,
    longitude,
    status: index === 6 ? 'DISABLED' : 'NORMAL',
    scenicSpotId: index < 7 ? '1' : index < 9 ? '2' : index === 9 ? '3' : '4',
    regionId: zones[index < 7 ? 0 : 1]!.id,
    managerId: oneOf(managers, index),
    image: photosAt(600 + 2 * index, 2)
  }))
)

/**
 * One point for each place. Those at even positions get one manager and those at odd positions
 * two, as the slice ends at 1 or 2.
 */
const cleaningPoints = records(() =>
  Object.values(places).map(({ name, latitude, longitude }, index): CleaningPoint & Managed => ({
    id: newId(),
    name: `${name}保洁点`,
    latitude,
    longitude,
    status: 'NORMAL',
    scenicSpotId: spotAt(name),
    sanitationAreaTypeId: oneOf(cleaningTypes, index).id,
    postUserNum: 2,
    managersIds: managers.slice(0, 1 + (index % 2)),
    image: photosAt(640 + index, 1)
  }))
)

/**
 * Each point copies its values from a facility but has an id of its own, so the two are edited
 * separately from then on. Six such facilities at each of 13 places make 78 points.
 */
const maintenancePoints = records(() =>
  facilities
    .filter(({ codeType }) => codeType === 'INFRASTRUCTURE')
    .map(
      ({
        name,
        latitude,
        longitude,
        scenicSpotId,
        merchantId,
        typeId,
        ...facility
      }): MaintenancePoint & Managed & Addressed => ({
        id: newId(),
        name,
        latitude,
        longitude,
        scenicSpotId,
        merchantId,
        maintenanceTypeId: typeId,
        status: 'NORMAL',
        image: facility.image,
        address: facility.address
      })
    )
)

/**
 * The fourth gate, at the pier, has no address, so replies have to cope with a gate without one.
 */
const gatePoints = records(() =>
  [places.northGate, places.southGate, places.cableStation, places.pier].map(
    ({ name, latitude, longitude }, index): GatePoint & Managed & Addressed => ({
      id: newId(),
      name: `${name}门禁`,
      latitude,
      longitude,
      status: 'NORMAL',
      address: index < 3 ? name : undefined,
      scenicSpotId: spotAt(name),
      managersIds: [oneOf(managers, index)],
      image: photosAt(660 + index, 1)
    })
  )
)

/**
 * One type for each of the four places below, matched by position. Adding a place there needs a
 * type here, or reading its name throws.
 */
const siteTypes = named('监控立杆', '广播音柱', '路灯', '导览牌')
const installTypes = named('立杆安装', '壁挂安装', '吊装')
const siteStates = named('待施工', '施工中', '已完工')

/**
 * Survey points have a stage of work as status instead of NORMAL or DISABLED, which is why they do
 * without managed. They were created 20, 51, 82 and 113 hours ago.
 */
const surveyPoints = records(() =>
  [places.northCarPark, places.lakeSquare, places.upperStation, places.southCarPark].map(
    ({ name, latitude, longitude }, index): SurveyPoint & { id: string; createTime: string } => ({
      id: newId(),
      name: `${name}${siteTypes[index]!.name}`,
      latitude,
      longitude,
      address: name,
      scenicSpotId: spotAt(name),
      siteType: siteTypes[index]!.id,
      installType: oneOf(installTypes, index).id,
      installStandard: index % 2 ? '3.5米' : '6米',
      status: oneOf(siteStates, index).id,
      image: photosAt(680 + 2 * index, 2),
      createTime: momentText(hoursAgo(20 + 31 * index))
    })
  )
)

/**
 * Adds the words for spot and status to any site that has both, and keeps the site's own type, so
 * callers can go on to read its other fields.
 */
const managed = <Site extends { scenicSpotId: string; status: Managed['status'] }>(site: Site) => ({
  ...site,
  scenicSpotName: spotName(site.scenicSpotId),
  statusComment: { NORMAL: '正常', DISABLED: '停用' }[site.status]
})
const peopleOf = (ids: readonly string[]) => ids.map((id) => userRefOf(personOf(id)))
/**
 * The same people as in peopleOf, but as one line of text for display.
 */
const namesOf = (ids: readonly string[]) => ids.map((id) => personOf(id).name).join('、')

const securityPostOf = (post: (typeof securityPosts)[number]) => ({
  ...managed(post),
  regionName: nameIn(zones, post.regionId),
  managerName: personOf(post.managerId).name
})
/**
 * Takes the managers' ids out of the reply and puts the people and their names in their place.
 */
const cleaningPointOf = ({ managersIds, ...point }: (typeof cleaningPoints)[number]) => ({
  ...managed(point),
  sanitationAreaTypeName: nameIn(cleaningTypes, point.sanitationAreaTypeId),
  managerList: peopleOf(managersIds),
  managersName: namesOf(managersIds)
})
/**
 * The code is derived from the id and not stored. An id ending in 12cd gives JJ12CD; a short one
 * such as 7 is padded to JJ0007.
 */
const maintenancePointOf = (point: (typeof maintenancePoints)[number]) => ({
  ...managed(point),
  merchantName: nameIn(merchants, point.merchantId),
  maintenanceTypeName: nameIn(structures, point.maintenanceTypeId),
  code: `JJ${point.id.slice(-4).toUpperCase().padStart(4, '0')}`
})
const gatePointOf = ({ managersIds, ...point }: (typeof gatePoints)[number]) => ({
  ...managed(point),
  managerList: peopleOf(managersIds),
  managersName: namesOf(managersIds)
})
/**
 * All three option lists use ids that start from 1, so each id must be looked up in its own list.
 */
const surveyPointOf = (point: (typeof surveyPoints)[number]) => ({
  ...point,
  scenicSpotName: spotName(point.scenicSpotId),
  siteTypeComment: nameIn(siteTypes, point.siteType),
  installTypeComment: nameIn(installTypes, point.installType),
  statusComment: nameIn(siteStates, point.status)
})

/**
 * Any one of the codes is enough, which matters for sites that are managed from two modules.
 */
const allowOne = (user: Person, ...codes: ModuleCode[]) => allow(codes.some((code) => mayUse(user, code)))

/** The operations that every kind of site has. What a form leaves out stays as it is. */
function groupOf<
  Form extends { id?: string; name: string; latitude: number; longitude: number },
  Site extends Form & { id: string }
>(codes: ModuleCode[], sites: Site[], begin: (form: Form & { id: string }, now: Date) => Site) {
  // All three operations share the codes and the records passed in, so every one of them checks
  // the same rights.
  return {
    // Takes the function that shapes a row, so list and get can answer differently for the same
    // records.
    list<Row extends SiteRow>(show: (site: Site) => Row) {
      return ({
        data,
        user
      }: {
        data: { pageNumber: string; pageSize: string; search?: string; searchFields?: string }
        user: Person
      }) => {
        allowOne(user, ...codes)
        // The two names for the search text are alternatives. An empty search still wins over
        // searchFields, because ?? passes over only null and undefined.
        const text = (data.search ?? data.searchFields ?? '').trim()
        const { content, ...totals } = pageOf(
          sites.filter(({ name }) => name.includes(text)),
          data
        )
        // Only the sites on the page are shaped; the totals are for all that match.
        return { ...totals, content: content.map(show) }
      }
    },
    get<Told>(show: (site: Site) => Told) {
      return ({ data, user }: { data: { id: string }; user: Person }) => {
        allowOne(user, ...codes)
        return show(found(sites, data.id, '点位不存在'))
      }
    },
    // Without an id the form makes a new site, with one it changes the site found. The checks come
    // first, so a refusal changes nothing.
    save: ({ data, user, now }: { data: Form; user: Person; now: Date }) => {
      allowOne(user, ...codes)
      if (!hasText(data.name)) throw new Refusal('请输入名称')
      // A site needs a position that pointOf accepts, on edits as well as on new sites.
      if (!pointOf(data)) throw new Refusal('没有位置信息')
      allowName(sites, data)
      // Copies just the keys that the form has, so an edit keeps the status and the creation time
      // unless it sends them.
      if (data.id) Object.assign(found(sites, data.id, '点位不存在'), data)
      else sites.unshift(begin({ ...data, id: newId() }, now))
      return null
    }
  }
}

/**
 * Spread after the form below, so a new site begins in use whatever status the form may carry. The
 * const assertion keeps the type at NORMAL instead of any string.
 */
const usual = { status: 'NORMAL' } as const
const security = groupOf<SecurityPost, (typeof securityPosts)[number]>(['ANBAOGANGWEI'], securityPosts, (post) => ({
  ...post,
  ...usual
}))
const cleaning = groupOf<CleaningPoint, (typeof cleaningPoints)[number]>(['BAOJIEDIANWEI'], cleaningPoints, (point) => ({
  ...point,
  ...usual
}))
/**
 * The only group open to two modules; a user needs just one of them.
 */
const maintenance = groupOf<MaintenancePoint, (typeof maintenancePoints)[number]>(
  ['WEIBAODIANWEI', 'JIJIANSHESHI'],
  maintenancePoints,
  (point) => ({ ...point, ...usual })
)
const gates = groupOf<GatePoint, (typeof gatePoints)[number]>(['MENJINDIANWEI'], gatePoints, (point) => ({
  ...point,
  ...usual
}))
/**
 * Only the creation time is added here; the stage of work has to come with the form.
 */
const surveys = groupOf<SurveyPoint, (typeof surveyPoints)[number]>(['SHIGONGCAIDIAN'], surveyPoints, (point, now) => ({
  ...point,
  createTime: momentText(now)
}))

/** Guards sign in where the posts are. */
function followPosts() {
  // Goes through every post rather than just the saved one, since save does not tell which it was.
  // Repeating it does no harm, as known posts are only given the same values again.
  for (const { id, name, postUserNum, distance, latitude, longitude } of securityPosts) {
    // Maps the names used here to those of the sign-in posts and turns both figures into numbers,
    // in case a form sent them as text.
    const post = { id, scenicPostName: name, postUserNum: Number(postUserNum), distance: Number(distance), latitude, longitude }
    const known = posts.find((other) => other.id === id)
    // Changes the known post in place, so whatever else it holds remains and others that refer to
    // it see the change.
    if (known) Object.assign(known, post)
    else posts.push(post)
  }
}

export const siteOperations = handlers({
  'api/app/work/scenicPostApi/list': security.list(securityPostOf),
  'api/app/work/scenicPostApi/get': security.get(securityPostOf),
  'api/app/work/scenicPostApi/save'(call) {
    // Must come first: followPosts copies from the stored posts, and a refusal here ends the call
    // before anything is carried over.
    security.save(call)
    followPosts()
    return null
  },
  'api/app/work/scenicPostApi/regionList': () => zones.map(({ id, name }) => ({ id, name })),
  'api/app/work/sanitationAreaApi/list': cleaning.list(cleaningPointOf),
  'api/app/work/sanitationAreaApi/get': cleaning.get(cleaningPointOf),
  'api/app/work/sanitationAreaApi/save': cleaning.save,
  'api/app/work/sanitationAreaApi/sanitationAreaType': () => cleaningTypes,
  'api/app/facilities/infrastructureApi/list': maintenance.list(maintenancePointOf),
  'api/app/facilities/infrastructureApi/get': maintenance.get(maintenancePointOf),
  'api/app/facilities/infrastructureApi/save': maintenance.save,
  'api/app/facilities/infrastructureApi/infrastructureType': () => structures,
  'api/app/facilities/infrastructureApi/merchantList': () => merchants,
  'api/app/inspect/gateCheckAreaApi/list': gates.list(gatePointOf),
  'api/app/inspect/gateCheckAreaApi/get': gates.get(gatePointOf),
  'api/app/inspect/gateCheckAreaApi/save': gates.save,
  'api/app/facilities/constructionSiteApi/list': surveys.list(surveyPointOf),
  'api/app/facilities/constructionSiteApi/get': surveys.get(surveyPointOf),
  'api/app/facilities/constructionSiteApi/save': surveys.save,
  'api/app/facilities/constructionSiteApi/delete'({ data, user }) {
    allowOne(user, 'SHIGONGCAIDIAN')
    // The lookup comes before the splice, so an unknown id does not reach it with an index of -1,
    // which would remove the last point.
    surveyPoints.splice(surveyPoints.indexOf(found(surveyPoints, data.id, '点位不存在')), 1)
    return null
  },
  'api/app/facilities/constructionSiteApi/siteTypeOptions': () => siteTypes,
  'api/app/facilities/constructionSiteApi/installTypeOptions': () => installTypes,
  'api/app/facilities/constructionSiteApi/statusOptions': () => siteStates
})
