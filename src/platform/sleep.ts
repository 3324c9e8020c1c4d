/** Waits so many milliseconds. */
export const sleep = (time: number) => new Promise<undefined>((resolve) => setTimeout(resolve, time))
