/**
 * Types the settings that Vite exposes on `import.meta.env`. It checks names only and supplies no
 * values; each is text, so even `'false'` counts as true.
 */
interface ImportMetaEnv {
  readonly VITE_BASE_URL: string
  readonly VITE_BASE_URL_DEBUG: string
  readonly VITE_DATA_URL: string
  readonly VITE_DATA_URL_DEBUG: string
  readonly VITE_DEBUG: string
  readonly VITE_RUN_CONTEXT: string
  readonly VITE_DATA_AUTH_CODE: string
  readonly VITE_WEB_URL: string
  readonly VITE_UPDATE_URL: string
  readonly VITE_PACKAGE_HOST: string
  readonly VITE_APP_STORE_URL: string
  readonly VITE_FIXED_VERSION_LOGIN: string
  readonly VITE_CAMERA_URL: string
  readonly VITE_TILE_URL: string
  readonly VITE_DEFAULT_PLACE: string
}
