// Phones whose web view is older than the projects for the phones name would show nothing at all, so this is written in
// words that they know. It asks for what came with the oldest that will do.
if (!Array.prototype.toSorted || !window.CompressionStream) location.replace('/cannotRun.html#outdated')
else {
  try {
    localStorage.getItem('token')
  } catch (error) {
    console.error(error)
    location.replace('/cannotRun.html#storage')
  }
}
