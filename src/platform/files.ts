import { sleep } from './sleep'

/** Files that wait on the phone until they have been sent, in IndexedDB: localStorage is too small for them. */
const storeName = 'files'

function open() {
  return new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('halvren', 1)
    request.onupgradeneeded = () => request.result.createObjectStore(storeName)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(new Error(request.error?.message))
  })
}

/** Resolves when the transaction is complete. */
function carryOut<Answer>(database: IDBDatabase, question: (files: IDBObjectStore) => IDBRequest<Answer>) {
  return new Promise<Answer>((resolve, reject) => {
    const transaction = database.transaction(storeName, 'readwrite')
    const request = question(transaction.objectStore(storeName))
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(new Error(transaction.error?.message))
  })
}

/** In milliseconds. Callers wait for two timeouts at most. */
const patience = 5000

const inTime = <Answer>(asked: Promise<Answer>) => Promise.race([asked, sleep(patience)])

let database: ReturnType<typeof open> | undefined

/** iOS closes the database while the app is in the background. Then requests fail, or never settle. */
async function isOpen() {
  const count = database?.then((database) => carryOut(database, (files) => files.count()))
  return count !== undefined && (await inTime(count.catch(() => undefined))) !== undefined
}

/** Answers nothing where the phone keeps no files, or has no room left. */
async function ask<Answer>(question: (files: IDBObjectStore) => IDBRequest<Answer>): Promise<{ answer: Answer } | undefined> {
  try {
    if (!(await isOpen())) database = open()
    const opened = await inTime(database!)
    return opened && { answer: await carryOut(opened, question) }
  } catch (error) {
    console.error(error)
    return undefined
  }
}

/** Answers whether the file is safe there. It bears the time at which it got there. */
export async function writeFile(name: string, file: File): Promise<boolean> {
  const dated = new File([file], file.name, { type: file.type })
  return (await ask((files) => files.put(dated, name))) !== undefined
}

export const readFile = async (name: string) => (await ask((files) => files.get(name) as IDBRequest<File | undefined>))?.answer

/** The phone answers, and there is no such file. */
export const isGone = async (name: string) => (await ask((files) => files.count(name)))?.answer === 0

export const deleteFile = (name: string) => ask((files) => files.delete(name))

/** The names of those that got there before that moment */
export async function filesBefore(moment: number): Promise<string[]> {
  const names = (await ask((files) => files.getAllKeys() as IDBRequest<string[]>))?.answer ?? []
  const files = await Promise.all(names.map(readFile))
  return names.filter((_, index) => files[index] && files[index].lastModified < moment)
}
