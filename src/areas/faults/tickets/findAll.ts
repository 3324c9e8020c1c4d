/** For `lookUp`: whether all of them are by now as the user wanted them, although no good answer came. */
export const findAll =
  <Item, Found>(
    items: readonly Item[],
    find: (item: Item) => Promise<{ data?: Found } | undefined>,
    isDone: (found: Found) => boolean
  ) =>
  async () => {
    const replies = await Promise.all(items.map(find))
    return replies.every((reply) => reply?.data !== undefined && isDone(reply.data)) ? {} : undefined
  }
