const longestSide = 1600

/** Upright, however the phone was held. */
async function open(photo: File): Promise<ImageBitmap | HTMLImageElement> {
  try {
    return await createImageBitmap(photo, { imageOrientation: 'from-image' })
  } catch {
    // For older phones, which lack the option, and for SVG, which can't be read that way. An image stays in memory for
    // longer.
    const image = new Image()
    image.src = URL.createObjectURL(photo)
    await image.decode().finally(() => URL.revokeObjectURL(image.src))
    return image
  }
}

function draw(picture: ImageBitmap | HTMLImageElement, scale: number): Promise<Blob | null> {
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(picture.width * scale)
  canvas.height = Math.round(picture.height * scale)
  const pen = canvas.getContext('2d')!
  // What lets light through would turn black.
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, canvas.width, canvas.height)
  pen.imageSmoothingQuality = 'high'
  pen.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return new Promise((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
}

/** A photo as people look at it on a phone, as a JPEG. What is small already or can't be drawn stays as it is. */
export async function shrinkPhoto(photo: File): Promise<File> {
  if (!photo.type.startsWith('image/')) return photo
  try {
    const picture = await open(photo)
    const scale = longestSide / Math.max(picture.width, picture.height)
    const small = scale < 1 ? await draw(picture, scale) : null
    if (picture instanceof ImageBitmap) picture.close()
    if (!small || small.size >= photo.size) return photo
    return new File([small], photo.name.replace(/(\.\w+)?$/, '.jpg'), { type: small.type })
  } catch {
    return photo
  }
}
