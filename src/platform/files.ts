/** Files that wait on the phone until they have been sent. What keeps texts is too small for them. */
const storeName = 'files'

const answerOf = <Answer>(request: IDBRequest<Answer>) =>
  new Promise<Answer>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(new Error(request.error?.message))
  })

function open() {
  const request = indexedDB.open('halvren', 1)
  request.onupgradeneeded = () => request.result.createObjectStore(storeName)
  return answerOf(request)
}

let database: ReturnType<typeof open> | undefined

/** Answers nothing where the phone keeps no files, or has no room left. */
async function ask<Answer>(question: (files: IDBObjectStore) => IDBRequest<Answer>): Promise<Answer | undefined> {
  try {
    database ??= open()
    return await answerOf(question((await database).transaction(storeName, 'readwrite').objectStore(storeName)))
  } catch (error) {
    console.error(error)
    return undefined
  }
}

export const writeFile = (name: string, file: File) => ask((files) => files.put(file, name))
export const readFile = (name: string) => ask((files) => files.get(name) as IDBRequest<File | undefined>)
export const deleteFile = (name: string) => ask((files) => files.delete(name))
