import { build, type Format } from 'esbuild';

let script: Promise<string> | undefined;

/** The page's script, from the app's sources as they are now. Built once in a process. */
export const pageScript = (): Promise<string> =>
  (script ??= bundleApp('e2e/bindings/page.tsx', 'iife', {
    SANDBOX: '1',
    HL_TESTNET: 'true',
    AUTH_MODE: 'privy',
  }));

/**
 * A module with all that it imports of the app, in the form for a browser.
 * @param settings of the build, without their prefix
 */
export async function bundleApp(
  entry: string,
  format: Format,
  settings: Readonly<Record<string, string>>,
): Promise<string> {
  const replaced = Object.entries(settings).map(([name, value]) => [
    `process.env.EXPO_PUBLIC_${name}`,
    JSON.stringify(value),
  ]);
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format,
    jsx: 'automatic',
    minify: true,
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    define: {
      __DEV__: 'false',
      global: 'globalThis',
      'process.env.NODE_ENV': '"production"',
      'process.env.EXPO_OS': '"web"',
      ...Object.fromEntries(replaced),
      'process.env': '{}',
    },
  });
  return outputFiles[0]!.text;
}
