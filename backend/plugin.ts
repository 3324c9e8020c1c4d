import { runnerImport, type Connect, type Plugin } from 'vite'

type BackEnd = typeof import('./server.ts')

const answerWith =
  (load: () => Promise<BackEnd>): Connect.NextHandleFunction =>
  (request, response, next) =>
    void load().then(({ handle }) => handle(request, response, next), next)

/**
 * Answers the app's requests from the memory of the process that serves the app. What changes in the back end holds
 * from the next request on. Builds and logic tests, which load this plugin too, go without it.
 */
export const localBackend = (): Plugin => ({
  name: 'local-backend',
  configureServer(server) {
    server.middlewares.use(answerWith(() => server.ssrLoadModule('/backend/server.ts') as Promise<BackEnd>))
  },
  configurePreviewServer({ middlewares }) {
    const loading = runnerImport<BackEnd>('./backend/server.ts')
    middlewares.use(answerWith(async () => (await loading).module))
  }
})
