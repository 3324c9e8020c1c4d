import vue from '@vitejs/plugin-vue'
import { fileURLToPath } from 'node:url'
import { defineConfig } from 'vitest/config'
import { localBackend } from './backend/plugin.ts'
import { iconSprite } from './scripts/iconSprite.ts'

export default defineConfig({
  plugins: [vue(), iconSprite(), localBackend()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  build: { target: 'es2022' },
  test: { environment: 'happy-dom', include: ['tests/**/*.test.ts'] }
})
