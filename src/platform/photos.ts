const longestSide = 1600

/** A photo as people look at it on a phone, upright and as a JPEG. What is small already or can't be drawn stays as it is. */
export async function shrinkPhoto(photo: File): Promise<File> {
  if (!photo.type.startsWith('image/')) return photo
  const image = new Image()
  image.src = URL.createObjectURL(photo)
  try {
    await image.decode()
    const { naturalWidth, naturalHeight } = image
    const scale = longestSide / Math.max(naturalWidth, naturalHeight)
    if (scale >= 1) return photo
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(naturalWidth * scale)
    canvas.height = Math.round(naturalHeight * scale)
    const pen = canvas.getContext('2d')!
    // What lets light through would turn black.
    pen.fillStyle = '#fff'
    pen.fillRect(0, 0, canvas.width, canvas.height)
    pen.imageSmoothingQuality = 'high'
    pen.drawImage(image, 0, 0, canvas.width, canvas.height)
    const small = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
    if (!small || small.size >= photo.size) return photo
    return new File([small], photo.name.replace(/(\.\w+)?$/, '.jpg'), { type: small.type })
  } catch {
    return photo
  } finally {
    URL.revokeObjectURL(image.src)
  }
}
