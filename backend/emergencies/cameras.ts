/*
 * Lists the cameras among the facilities, once grouped by the name of their scenic spot and once
 * as a short selection of at most four. A camera that is out of order keeps its name and picture
 * but has an empty mediaUrl, as with id 18.
 */
import type { Camera } from '../../src/areas/emergencies/api'
import { facilities, scenicSpots, type Facility } from '../facilities/facilities.ts'
import { handlers } from '../handlers.ts'

const cameras = facilities.filter(({ codeType }) => codeType === 'CAMERA')

/** Every ninth is out of order. */
const shown = ({ id, name, image }: Facility): Camera => ({
  name,
  liteImage: image,
  mediaUrl: Number(id) % 9 ? `/cameras/${id}.html?platform=mobile&streamId=${id}` : ''
})

export const cameraOperations = handlers({
  'api/app/security/securityApi/cameraList': () =>
    Object.fromEntries(
      scenicSpots.map(({ id, name }) => [name, cameras.filter(({ scenicSpotId }) => scenicSpotId === id).map(shown)])
    ),
  'api/app/security/securityApi/commonCameraList': () =>
    cameras
      .filter(({ address }) => address === '北门游客中心')
      .slice(0, 4)
      .map(shown)
})
