import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { localBackend } from './backend/plugin.ts'
import { cameraFrames } from './scripts/cameraFrames.ts'
import { iconSprite } from './scripts/iconSprite.ts'
import { checkSettings } from './scripts/settings.ts'

/**
 * What many pages are made of comes in one file: a page that opens would else wait for dozens of small ones. Maps and
 * formatted text are large, and stay with the pages that show them.
 */
const blocks =
  /\/src\/(components\/(?!map|RichText)|core|platform|shared|theme)|virtual:|\/node_modules\/(vant|@vueuse|@capacitor)\//

/** What the first two tabs show, by which whoever is signed in begins. */
const ofTabs = /\/src\/shared\/(approvals\/approvalKinds|functions|punches|search)/

export default defineConfig({
  plugins: [vue(), checkSettings(), cameraFrames(), iconSprite(), localBackend()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: {
    target: 'es2022',
    rolldownOptions: {
      // Else Vant's picker brings tabs along that no page uses.
      treeshake: { manualPureFunctions: ['defineComponent'] },
      output: {
        codeSplitting: {
          includeDependenciesRecursively: false,
          groups: [
            { name: 'start', tags: ['$initial'], priority: 1 },
            { name: 'blocks', test: blocks, minShareCount: 8 },
            { name: 'tabs', test: ofTabs }
          ]
        }
      }
    }
  },
  // The projects for the phones hold built copies of it.
  optimizeDeps: { entries: 'index.html' },
  server: {
    watch: { ignored: ['**/android/**', '**/ios/**'] },
    // Other pages neither frame the app nor steer the window in which they have opened it.
    headers: { 'Content-Security-Policy': "frame-ancestors 'none'", 'Cross-Origin-Opener-Policy': 'same-origin' }
  },
  test: { environment: 'happy-dom', include: ['tests/**/*.test.ts'] }
})
