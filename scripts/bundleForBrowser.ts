import { build, type BuildOptions } from 'esbuild';

/**
 * One script of the app's own modules, without its build: for what runs them outside of the app.
 * The phone's modules are left out for those of a browser.
 * @param settings build settings by the name behind `EXPO_PUBLIC_`
 */
export async function bundleForBrowser(
  entry: string,
  settings: Record<string, string>,
  options: BuildOptions = {},
): Promise<string> {
  const values = Object.entries(settings).map(([name, value]) => [
    `process.env.EXPO_PUBLIC_${name}`,
    JSON.stringify(value),
  ]);
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    platform: 'browser',
    jsx: 'automatic',
    alias: { 'react-native': 'react-native-web' },
    resolveExtensions: ['.web.tsx', '.web.ts', '.web.js', '.tsx', '.ts', '.mjs', '.js', '.json'],
    define: {
      __DEV__: 'false',
      global: 'globalThis',
      'process.env.NODE_ENV': '"production"',
      'process.env.EXPO_OS': '"web"',
      ...Object.fromEntries(values),
      'process.env': '{}',
    },
    ...options,
  });
  return outputFiles![0]!.text;
}
