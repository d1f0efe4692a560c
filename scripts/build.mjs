/**
 * `npm run build -- <profile> [web|android]` writes dist/<platform>-<profile>. With `plain` behind it
 * the phone's code can be read by a person and run by other engines than the phone's: for tests.
 */
import { spawn } from 'node:child_process';
import { mkdirSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { basename, join } from 'node:path';
import { profileEnvironment } from './profile.mjs';

const [profile = 'sandbox', platform = 'web', form] = process.argv.slice(2);
const isPlain = form === 'plain';
const folder = `dist/${platform}-${profile}${isPlain ? '-plain' : ''}`;

// Without a map, bytecode carries the place in the source of every instruction: a sixth of its size.
const withMaps = platform === 'android' && !isPlain;

rmSync(folder, { recursive: true, force: true });
const build = spawn(
  'node_modules/.bin/expo',
  [
    'export',
    ...['--platform', platform, '--output-dir', folder],
    ...(withMaps ? ['--source-maps'] : []),
    ...(isPlain ? ['--no-bytecode', '--no-minify'] : []),
  ],
  { stdio: 'inherit', env: { ...profileEnvironment(profile), CI: '1' } },
);
build.on('exit', (code) => {
  if (code === 0 && withMaps) moveMaps(folder, `dist/maps-${platform}-${profile}`);
  process.exit(code ?? 1);
});

/** They are for reading crash reports, and hold the whole source: no phone gets them. */
function moveMaps(build, folder) {
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  for (const file of readdirSync(build, { recursive: true })) {
    if (file.endsWith('.map')) renameSync(join(build, file), join(folder, basename(file)));
  }
}
