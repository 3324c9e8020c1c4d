/*
 * Sets the lint rules, above all which files may import from which. Helpers turn the order of the
 * layers into blocks of no-restricted-imports, and the exported list puts these after the general
 * rules. Order matters there: when several blocks match a file, the last one replaces a rule's
 * options instead of adding to them.
 */
import vue from 'eslint-plugin-vue'
import tseslint from 'typescript-eslint'
import { knownToPhones } from './scripts/knownToPhones.mjs'

/**
 * Makes one block for one file pattern. Since a later block replaces its options, each call has to
 * name all the bans that are to hold for those files.
 */
const forbidImports = (files, patterns, paths = []) => ({
  files: [files],
  rules: { 'no-restricted-imports': ['error', { patterns, paths }] }
})

/** Imports go one way: areas -> shared -> components -> core -> platform. */
const layers = ['platform', 'core', 'components', 'shared', 'areas']

/**
 * For core this bans components, shared and areas, both by alias and by relative path. A name that
 * isn't in layers has index -1 and would get all five banned.
 */
const layersAbove = (layer) =>
  layers.slice(layers.indexOf(layer) + 1).map((above) => ({
    group: [`@/${above}/*`, `../**/${above}/*`],
    message: `${layer} doesn't know ${above}.`
  }))

/** What acts on whatever page is in sight. A page may have been left while it waited for something. */
const unboundActions = [
  ['@/core/navigation', ['openPage', 'replace', 'choose', 'back', 'switchTab']],
  ['@/core/feedback', ['confirm', 'askText', 'askChoice', 'toastSuccess']],
  ['@/platform/pages', ['openPage', 'openForResult', 'replacePage', 'closePages', 'switchTab', 'openLayer']]
].map(([name, importNames]) => ({
  name,
  importNames,
  message: 'Take it from usePage(), which knows when the user has moved on.'
}))

/**
 * The last layer, areas, has nothing above it and gets its own rules below.
 */
const layerRules = layers.slice(0, -1).map((layer) => forbidImports(`src/${layer}/**`, layersAbove(layer)))

const areaRules = [
  ['src/areas/*/*', '../*'],
  ['src/areas/*/*/*', '../../*'],
  ['src/areas/*/*/*/*', '../../../*']
].map(([files, outside]) =>
  forbidImports(
    files,
    [{ group: ['@/areas/*', outside], message: 'An area opens the pages of another, it does not use its files.' }],
    unboundActions
  )
)

/**
 * The block for .vue files in shared comes after layerRules and repeats the layer bans, which it
 * would otherwise drop when it adds unboundActions. The last two blocks likewise have to follow
 * the rules they switch off.
 */
export default tseslint.config(
  { ignores: ['dist', 'android', 'ios'] },
  ...tseslint.configs.recommendedTypeChecked,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: {
      parserOptions: {
        parser: tseslint.parser,
        project: './tsconfig.json',
        tsconfigRootDir: import.meta.dirname,
        extraFileExtensions: ['.vue']
      }
    },
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      '@typescript-eslint/no-empty-object-type': ['error', { allowInterfaces: 'always' }],
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: { arguments: false, attributes: false } }],
      // The linter doesn't see into .vue files; vue-tsc does.
      '@typescript-eslint/no-unsafe-argument': 'off',
      '@typescript-eslint/no-unsafe-assignment': 'off',
      '@typescript-eslint/no-unsafe-call': 'off',
      '@typescript-eslint/no-unsafe-member-access': 'off',
      '@typescript-eslint/no-unsafe-return': 'off',
      '@typescript-eslint/no-redundant-type-constituents': 'off',
      'no-console': ['error', { allow: ['error', 'info'] }],
      'vue/multi-word-component-names': 'off',
      'vue/no-v-html': 'error',
      'vue/require-default-prop': 'off',
      // How lines are broken is Prettier's affair.
      'vue/max-attributes-per-line': 'off',
      'vue/singleline-html-element-content-newline': 'off',
      'vue/multiline-html-element-content-newline': 'off',
      'vue/html-self-closing': ['error', { html: { void: 'always', normal: 'always' } }],
      'vue/html-indent': 'off',
      'vue/html-closing-bracket-newline': 'off',
      'vue/first-attribute-linebreak': 'off'
    }
  },
  {
    files: ['src/**/*.{ts,vue}'],
    plugins: { phones: { rules: { known: knownToPhones } } },
    rules: { 'phones/known': 'error' }
  },
  ...layerRules,
  ...areaRules,
  forbidImports('src/shared/**/*.vue', layersAbove('shared'), unboundActions),
  { files: ['**/*.js', '**/*.mjs'], ...tseslint.configs.disableTypeChecked },
  { files: ['scripts/**'], rules: { 'no-console': 'off' } }
)
