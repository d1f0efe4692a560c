import { execFileSync } from 'node:child_process';
import { basename, resolve } from 'node:path';
import { profileEnvironment } from '../../scripts/profile.mjs';

/** Builds the app in a folder, and answers where the build lies. */
export function exportApp(
  project: string,
  profile: string,
  platform: 'web' | 'android',
  ...options: string[]
): string {
  const build = resolve('dist/bench', `${basename(resolve(project))}-${platform}`);
  execFileSync(
    resolve('node_modules/.bin/expo'),
    ['export', '--platform', platform, '--output-dir', build, ...options],
    {
      cwd: project,
      env: { ...profileEnvironment(profile), CI: '1' },
      stdio: ['ignore', 'ignore', 'inherit'],
    },
  );
  return build;
}
