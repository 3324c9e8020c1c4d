/** To be raced against what heeds no signal itself */
export const calledBack = (signal?: AbortSignal) =>
  new Promise<undefined>((resolve) => signal?.addEventListener('abort', () => resolve(undefined)))
