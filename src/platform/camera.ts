import type { MediaPlugin } from '@capacitor-community/media'
import { isApp, isIphoneApp } from './device'
import { offerDownload } from './documents'

export type MediaKind = 'image' | 'video'

/** Opens the phone's own camera or album. Answers no file when the user goes back. */
function askForFiles(set: (input: HTMLInputElement) => void): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.hidden = true
    set(input)
    const answer = () => {
      input.remove()
      resolve([...(input.files ?? [])])
    }
    input.onchange = answer
    input.oncancel = answer
    // Phones forget an input that isn't on the page.
    document.body.append(input)
    input.click()
  })
}

/** Takes one photo, or records one video. */
export function capture(kind: MediaKind): Promise<File[]> {
  return askForFiles((input) => {
    input.accept = `${kind}/*`
    input.capture = 'environment'
  })
}

export function chooseFromAlbum(kinds: readonly MediaKind[], several: boolean): Promise<File[]> {
  return askForFiles((input) => {
    input.accept = kinds.map((kind) => `${kind}/*`).join()
    input.multiple = several
  })
}

const albumName = 'Halvren'

/** Android saves nothing without an album of the app's own. */
async function ownAlbum(media: MediaPlugin) {
  const find = async () => (await media.getAlbums()).albums.find(({ name }) => name === albumName)?.identifier
  const known = await find()
  if (known) return known
  await media.createAlbum({ name: albumName })
  return find()
}

async function saveToPhone(picture: Blob) {
  const { Media } = await import('@capacitor-community/media')
  const path = await new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.readAsDataURL(picture)
  })
  // On an iPhone, whoever asks for albums needs to see all photos.
  await Media.savePhoto({ path, albumIdentifier: isIphoneApp() ? undefined : await ownAlbum(Media) })
}

/** Puts a picture into the phone's album, in a browser among the downloads. An iPhone asks the user whether it may. */
export async function savePicture(picture: Blob, fileName: string): Promise<'saved' | 'refused' | 'failed'> {
  try {
    if (isApp()) await saveToPhone(picture)
    else offerDownload(picture, fileName)
    return 'saved'
  } catch (error) {
    return (error as { code?: string }).code === 'accessDenied' ? 'refused' : 'failed'
  }
}
