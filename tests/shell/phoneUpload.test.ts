import { expect, test, vi } from 'vitest'
import { uploadFromPhone } from '@/platform/phoneUpload'

const phone = vi.hoisted(() => ({
  files: new Map<string, string>(),
  uploadFile: vi.fn<(options: { path: string }) => Promise<unknown>>()
}))

vi.mock('@capacitor/filesystem', () => ({
  Directory: { Cache: 'CACHE' },
  Filesystem: {
    writeFile: ({ path }: { path: string }) => Promise.resolve(phone.files.set(path, '')),
    appendFile: ({ path, data }: { path: string; data: string }) =>
      Promise.resolve(phone.files.set(path, phone.files.get(path)! + atob(data))),
    getUri: ({ path }: { path: string }) => Promise.resolve({ uri: path }),
    rmdir: ({ path }: { path: string }) => Promise.resolve([...phone.files.keys()].forEach((file) => file.startsWith(path) && phone.files.delete(file)))
  }
}))
vi.mock('@capacitor/file-transfer', () => ({
  FileTransfer: { addListener: () => Promise.resolve({ remove: () => Promise.resolve() }), uploadFile: phone.uploadFile }
}))

const text = 'video '.repeat(400_000)
const upload = { url: '/upload', file: new Blob([text]), fileName: 'gate.mp4', headers: {}, timeout: 1000 }

test('a video reaches the phone whole, is sent under its name, and leaves nothing behind', async () => {
  phone.uploadFile.mockImplementation(({ path }) => {
    expect(path).toMatch(/\/gate\.mp4$/)
    expect(phone.files.get(path) === text).toBe(true)
    return Promise.resolve({ responseCode: '200', response: '{"url":"/files/1"}' })
  })
  expect(await uploadFromPhone(upload)).toMatchObject({ reply: { status: 200, body: { url: '/files/1' } } })
  expect(phone.files.size).toBe(0)
})

test('what the back end refuses is told apart from a lost connection', async () => {
  phone.uploadFile.mockRejectedValueOnce({ data: { httpStatus: 413 } }).mockRejectedValueOnce(new Error('No connection'))
  expect(await uploadFromPhone(upload)).toMatchObject({ reply: { status: 413 } })
  expect(await uploadFromPhone(upload)).toEqual({ failure: 'offline' })
})
