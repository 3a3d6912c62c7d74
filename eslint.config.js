import js from '@eslint/js'
import prettier from 'eslint-config-prettier'
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript'
import imports from 'eslint-plugin-import-x'
import vue from 'eslint-plugin-vue'
import globals from 'globals'
import ts from 'typescript-eslint'

// Each layer of the app takes only from those after it, and a field of use from every layer and other fields. The roof
// knows them all, and only the start knows the roof.
const layers = ['chart-page', 'wheel', 'ui', 'core', 'zodiac', 'store', 'platform']
const fields = [
  'home',
  'account',
  'births',
  'western',
  'settings',
  'timing',
  'vedic',
  'chinese',
  'divination',
  'cards',
  'discovery',
  'reports',
  'shop',
  'library',
  'wellness',
  'lucky-city'
]
const roof = ['pages.ts', 'nextPages.ts']
// The server has the same fields of use, on floors of its own.
const floors = ['charts', 'money', 'places', 'questions', 'core', 'sky']
const serverRoof = ['handlers.ts', 'migrations.ts', 'backend.ts']

const direction = (root, floors, roof) => {
  const inRoot = (folder) => `${root}/${folder}`
  return [
    ...floors.map((floor, index) => ({
      target: inRoot(floor),
      from: [...fields, ...floors.slice(0, index)].map(inRoot),
      message: `${floor} stands below this folder and cannot know it.`
    })),
    { target: [...fields, ...floors].map(inRoot), from: roof.map(inRoot), message: 'Only the start knows everything.' }
  ]
}
const held = (zones) => ({ 'import-x/no-restricted-paths': ['error', { zones }] })

export default ts.config(
  { ignores: ['**/dist/**', '**/node_modules/**', '**/data/**', 'app/src/ui/icons/drawings.ts'] },
  js.configs.recommended,
  ...ts.configs.strict,
  ...vue.configs['flat/recommended'],
  {
    languageOptions: { globals: { ...globals.browser, ...globals.node } },
    plugins: { 'import-x': imports },
    settings: {
      'import-x/resolver-next': [createTypeScriptImportResolver({ project: ['app/tsconfig.json'] })]
    },
    rules: {
      '@typescript-eslint/no-invalid-void-type': 'off',
      '@typescript-eslint/no-dynamic-delete': 'off',
      '@typescript-eslint/consistent-type-imports': 'error',
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      // A page is a living record that its frame and its bars change.
      'vue/no-mutating-props': ['error', { shallowOnly: true }],
      ...held(direction('./app/src', layers, roof))
    }
  },
  // A test may take its users and its server from wherever they are made.
  {
    files: ['backend/src/**'],
    ignores: ['**/*.test.ts', 'backend/src/test/**', '**/test*.ts'],
    rules: held(direction('./backend/src', floors, serverRoof))
  },
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  // Fixtures of the walks name what they need in a pattern, be it nothing.
  { files: ['e2e/**'], rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] } },
  prettier
)
