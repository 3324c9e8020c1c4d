// The app needs Chromium 110 or iOS 16.4. Phones whose web view is older would show nothing at all, so this is written
// in words that they know.
if (!Array.prototype.toSorted) location.replace('/outdated.html')
