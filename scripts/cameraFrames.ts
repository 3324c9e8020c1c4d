import type { Plugin } from 'vite'

/** Lets the app show the pages of cameras in a frame, and none from elsewhere. */
export function cameraFrames(): Plugin {
  let address = ''
  return {
    name: 'camera-frames',
    configResolved({ env }) {
      address = String(env.VITE_CAMERA_URL)
    },
    transformIndexHtml: (html) => html.replace('%CAMERAS%', address.startsWith('/') ? "'self'" : address)
  }
}
