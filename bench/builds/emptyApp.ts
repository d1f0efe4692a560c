import { copyFileSync, mkdirSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { FIRST_SIGHT } from './firstPageFiles';

/** Always the same folder: the bundler remembers where it was, and fails once that is gone. */
export const EMPTY_APP = 'dist/bench/empty-app';

const CONFIGS = ['package.json', 'app.config.ts', 'babel.config.js', 'metro.config.js'];

/** Writes an app that shows one text, without any library of ours. */
export function writeEmptyApp(): void {
  rmSync(EMPTY_APP, { recursive: true, force: true });
  mkdirSync(join(EMPTY_APP, 'src/app'), { recursive: true });
  for (const name of ['node_modules', 'assets', 'scripts'])
    symlinkSync(resolve(name), join(EMPTY_APP, name));
  for (const name of CONFIGS) copyFileSync(name, join(EMPTY_APP, name));

  writeFileSync(join(EMPTY_APP, 'index.ts'), `import 'expo-router/entry';\n`);
  writeFileSync(
    join(EMPTY_APP, 'src/app/index.tsx'),
    `import { Text } from 'react-native';
     export default function OneText() { return <Text>${FIRST_SIGHT}</Text>; }`,
  );
}
