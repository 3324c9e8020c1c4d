/*
 * Reads the project files of both phone apps and compares the versions written there with the one
 * in package.json.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { version } from '../../package.json'

const read = (file: string) => readFileSync(file, 'utf8')

test('the apps for both phones have the version that the update server is compared with', () => {
  expect(read('android/app/build.gradle')).toContain(`versionName "${version}"`)
  // Equal entries collapse in the set, so one that differs fails, and so does a file without any,
  // which gives an empty set.
  expect(new Set(read('ios/App/App.xcodeproj/project.pbxproj').match(/(?<=MARKETING_VERSION = ).*(?=;)/g))).toEqual(
    new Set([version])
  )
})
