/** `npm run build -- <profile> [web|android]` writes dist/<platform>-<profile>. */
import { spawn } from 'node:child_process';
import { rmSync } from 'node:fs';
import { profileEnvironment } from './profile.mjs';

const [profile = 'sandbox', platform = 'web'] = process.argv.slice(2);
const folder = `dist/${platform}-${profile}`;

rmSync(folder, { recursive: true, force: true });
const build = spawn(
  'node_modules/.bin/expo',
  ['export', '--platform', platform, '--output-dir', folder],
  { stdio: 'inherit', env: { ...profileEnvironment(profile), CI: '1' } },
);
build.on('exit', (code) => process.exit(code ?? 1));
