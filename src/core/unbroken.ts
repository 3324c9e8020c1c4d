/** Answers nothing where the work breaks, as over an answer of another shape than expected. */
export async function unbroken<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
  try {
    return await work()
  } catch (error) {
    console.error(error)
    return undefined
  }
}
