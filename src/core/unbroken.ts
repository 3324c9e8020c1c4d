/** Turns an exception into `undefined`, as over an answer of an unexpected shape. */
export async function unbroken<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await work()
  } catch (error) {
    console.error(error)
    return undefined
  }
}
