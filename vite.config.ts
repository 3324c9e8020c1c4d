import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { localBackend } from './backend/plugin.ts'
import { cameraFrames } from './scripts/cameraFrames.ts'
import { iconSprite } from './scripts/iconSprite.ts'

export default defineConfig({
  plugins: [vue(), cameraFrames(), iconSprite(), localBackend()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: { target: 'es2022' },
  // The projects for the phones hold built copies of it.
  optimizeDeps: { entries: 'index.html' },
  server: { watch: { ignored: ['**/android/**', '**/ios/**'] } },
  test: { environment: 'happy-dom', include: ['tests/**/*.test.ts'] }
})
