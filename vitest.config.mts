import { fileURLToPath } from 'node:url';
import babel from '@babel/core';
import { playwright } from '@vitest/browser-playwright';
import { defineConfig, type Plugin } from 'vitest/config';
import { findBrowser } from './scripts/browser.mjs';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));
const extensions = ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'];

/** Compiles the app's own components as the app's build does: React Compiler, then worklets. */
const likeTheApp: Plugin = {
  name: 'like-the-app',
  enforce: 'pre',
  async transform(code, id) {
    const filename = id.split('?')[0]!;
    // Of the plain modules only the hooks need it.
    if (!filename.startsWith(here('./src/')) || !/\.tsx$|\/use[A-Z]\w*\.ts$/.test(filename)) return;
    const out = await babel.transformAsync(code, {
      filename,
      configFile: false,
      babelrc: false,
      sourceMaps: true,
      parserOpts: { plugins: ['typescript', 'jsx'] },
      plugins: ['babel-plugin-react-compiler', 'react-native-worklets/plugin'],
    });
    return out?.code ? { code: out.code, map: out.map } : undefined;
  },
};

/**
 * Where the path of this folder has a space, the test runner names the files of browser tests as an address
 * has them, and would not find the mocks beside them.
 */
const mocksBesideSpaces: Plugin = {
  name: 'mocks-beside-spaces',
  enforce: 'pre',
  resolveId(id, importer = '', options) {
    const folder = here('.');
    const address = encodeURI(folder);
    if (address === folder || !importer.includes(address)) return null;
    return this.resolve(id, decodeURI(importer.slice(importer.indexOf(address))), options);
  },
};

const alias = [
  { find: /^@\//, replacement: here('./src/') },
  { find: /^@contract\//, replacement: here('./contract/') },
  { find: /^react-native$/, replacement: 'react-native-web' },
];

/** For machines that are busy with other work: a test that is right may take its time. */
const patience = {
  testTimeout: 90_000,
  hookTimeout: 90_000,
  expect: { poll: { timeout: 20_000 } },
};

export default defineConfig({
  test: {
    // What an icon says when its font is late. `stage` goes on waiting for it.
    onUnhandledError: ({ message }) => message !== '12000ms timeout exceeded',
    projects: [
      {
        resolve: { alias, extensions },
        define: { __DEV__: 'true' },
        test: {
          ...patience,
          name: 'rules',
          environment: 'node',
          include: ['src/**/*.test.ts', 'sandbox/**/*.test.ts', 'e2e/api/**/*.test.ts'],
        },
      },
      {
        resolve: { alias, extensions },
        test: {
          ...patience,
          name: 'bundles',
          environment: 'node',
          include: ['e2e/bundles.test.ts', 'e2e/phone/*.test.ts'],
        },
      },
      {
        plugins: [mocksBesideSpaces, likeTheApp],
        define: {
          __DEV__: 'true',
          global: 'globalThis',
          'process.env.EXPO_OS': '"web"',
          'process.env.NODE_ENV': '"test"',
          'process.env.EXPO_PUBLIC_HL_INFO_URL': '"http://prices/info"',
          'process.env.EXPO_PUBLIC_HL_TESTNET_API': '"http://venue"',
          'process.env': '({})',
        },
        resolve: {
          // Some dependencies pick their browser half only by file extension.
          extensions,
          alias: [
            ...alias,
            {
              find: /^react-native-svg$/,
              replacement: here('./node_modules/react-native-svg/lib/module/index.js'),
            },
          ],
        },
        optimizeDeps: {
          include: [
            'react',
            'react/jsx-runtime',
            'react/jsx-dev-runtime',
            'react/compiler-runtime',
            'react-dom/client',
            'react-native-web',
            // Found only while a test runs, each of these would load the page anew in its midst.
            'react-native-gesture-handler',
            'react-native-reanimated',
            'react-native-safe-area-context',
            'react-native-svg',
            'react-native-worklets',
            'html-to-image',
            'qrcode',
            'zxing-wasm/reader',
            '@expo/vector-icons/Ionicons',
            '@expo/vector-icons/MaterialIcons',
            '@react-native-async-storage/async-storage',
            '@tanstack/react-query',
            'expo-clipboard',
            'expo-localization',
            'expo-router',
            'expo-router/js-tabs',
            'expo-router/react-navigation',
            'expo-router/stack',
            'i18next',
            'openapi-fetch',
            'react-i18next',
            'zustand',
            'zustand/vanilla',
          ],
          rolldownOptions: {
            resolve: { extensions },
            moduleTypes: { '.js': 'jsx' }, // some dependencies ship JSX in .js files
            shimMissingExports: true, // others ship TypeScript that re-exports types
          },
        },
        test: {
          ...patience,
          name: 'screens',
          include: ['src/**/*.test.tsx'],
          setupFiles: ['src/core/testing/emptyBrowser.ts', 'src/core/testing/settledHistory.ts'],
          browser: {
            enabled: true,
            headless: true,
            instances: [{ browser: 'chromium' }],
            viewport: { width: 390, height: 844 },
            provider: playwright({
              // Has room for the phone: a larger one would be drawn shrunk.
              contextOptions: { viewport: { width: 430, height: 900 } },
              launchOptions: {
                executablePath: findBrowser() ?? undefined,
                args: [
                  '--disable-quic',
                  '--disable-background-networking',
                  '--disable-component-update',
                  '--disable-sync',
                ],
              },
            }),
          },
        },
      },
    ],
  },
});
