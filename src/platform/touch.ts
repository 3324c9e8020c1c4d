/** Waits until the user taps or types something. To scroll is neither. */
export const nextTouch = () =>
  new Promise<void>((resolve) => {
    const end = new AbortController()
    const heard = () => (end.abort(), resolve())
    for (const type of ['pointerup', 'input']) addEventListener(type, heard, { capture: true, signal: end.signal })
  })
