/** What a camera sees, as a page of its own. */
export const cameraPage = (id: number) => `<!doctype html>
<meta name="viewport" content="width=device-width">
<style>body { margin: 0; background: #000 } video { width: 100vw; height: 100vh; object-fit: contain }</style>
<video src="/videos/${id}.mp4" autoplay muted loop playsinline></video>`
