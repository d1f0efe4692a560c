import { copyFileSync, mkdirSync, readFileSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { FIRST_SIGHT } from './firstPageFiles';

const CONFIGS = ['package.json', 'app.config.ts', 'babel.config.js', 'metro.config.js'];

/** Writes an app that loads these libraries and does nothing but show one text. */
export function writeEmptyApp(folder: string, libraries: readonly string[]): void {
  mkdirSync(join(folder, 'src/app'), { recursive: true });
  for (const name of ['node_modules', 'assets']) symlinkSync(resolve(name), join(folder, name));
  for (const name of CONFIGS) copyFileSync(name, join(folder, name));

  const entry = [...libraries, 'expo-router/entry'].map((name) => `import '${name}';\n`).join('');
  writeFileSync(join(folder, 'index.ts'), entry);
  writeFileSync(
    join(folder, 'src/app/index.tsx'),
    `import { Text } from 'react-native';
     export default function OneText() { return <Text>${FIRST_SIGHT}</Text>; }`,
  );
}

/** The libraries that the app's own code in these bundles imports. Their source maps lie beside them. */
export function librariesIn(bundles: readonly string[]): string[] {
  const own = bundles.flatMap((bundle) => {
    const { sources, sourcesContent } = JSON.parse(readFileSync(`${bundle}.map`, 'utf8')) as {
      sources: string[];
      sourcesContent: (string | null)[];
    };
    return sourcesContent.filter((_, index) => /^\/(src\/|index\.ts$)/.test(sources[index]!));
  });
  const imported = own.flatMap((code) => [...(code ?? '').matchAll(LIBRARY_IMPORT)]);
  return [...new Set(imported.map(([, name]) => name!))].sort();
}

/** Neither imports of types alone nor of the app's own files. */
const LIBRARY_IMPORT = /^import(?! type\b)[\w\s{},*]*'((?!\.|@\/)[^']+)';$/gm;
