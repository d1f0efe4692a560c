const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');
const hooks = require('eslint-plugin-react-hooks');

/** The React Compiler leaves out what breaks these rules without a word, so all are errors. */
const compilerRules = Object.fromEntries(
  Object.keys(hooks.configs.flat['recommended-latest'].rules).map((rule) => [rule, 'error']),
);

module.exports = defineConfig([
  { ignores: ['dist', 'android', 'ios', '.expo', 'expo-env.d.ts', 'test-results'] },
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      ...compilerRules,
      '@typescript-eslint/no-explicit-any': 'error',
      // A require behind a build setting is how code for sandbox builds stays out of the others.
      '@typescript-eslint/no-require-imports': 'off',
      // Folder order and cycles are checked by dependency-cruiser, which sees types too.
      'import/no-cycle': 'off',
      // The compiler knows every name that a module gives.
      'import/namespace': 'off',
      'import/order': [
        'error',
        {
          groups: [['builtin', 'external'], 'internal', 'parent', 'sibling'],
          pathGroups: [
            { pattern: '@/**', group: 'internal' },
            { pattern: '@contract/**', group: 'external' },
          ],
          pathGroupsExcludedImportTypes: [],
          alphabetize: { order: 'asc', caseInsensitive: true },
        },
      ],
    },
  },
  {
    // Its packages are installed by whoever builds it.
    files: ['checkoutPage/*'],
    rules: { 'import/no-unresolved': 'off' },
  },
  {
    // Playwright reads from this parameter which fixtures a fixture needs: none is written `{}`.
    files: ['e2e/**/*.ts'],
    rules: { 'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }] },
  },
  {
    // What looks right in a browser and wrong on a phone.
    files: ['src/**/*.{ts,tsx}'],
    ignores: ['src/platform/**', 'src/ui/loading/PullToRefresh.tsx', 'src/ui/AlertText.tsx'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: 'MemberExpression[property.name="measureInWindow"]',
          message: 'Use `measureEdges`: a phone counts from below its status bar here.',
        },
        {
          selector: 'ImportSpecifier[imported.name="RefreshControl"]',
          message: 'Use `PullToRefresh`: a phone draws this one white.',
        },
        {
          selector: '[name.name=/^(QText|View)$/] > [name.name="role"][value.value="alert"]',
          message: 'Use `AlertText`: a phone reads out nothing for this role.',
        },
      ],
    },
  },
  {
    files: ['src/**/*.{ts,tsx}'],
    ignores: [
      'src/settings/values.ts',
      'src/settings/hosts.ts',
      'src/settings/cardOffer.ts',
      'src/settings/olderScreens.ts',
      'src/settings/auth.ts',
      'src/auth/login/loginService*.ts',
      'src/auth/externalWallet/{signClient,walletPeers}.ts',
      'src/funds/cardCheckout/page/loadPageCode.ts',
      'src/platform/deviceLock.web.ts',
      'src/platform/pushService*.ts',
      'src/shell/crash/sandboxCrash.ts',
    ],
    rules: { 'no-restricted-properties': ['error', { object: 'process', property: 'env' }] },
  },
]);
