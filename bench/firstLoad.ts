import { execFileSync } from 'node:child_process';
import { existsSync, mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { profileEnvironment } from '../scripts/profile.mjs';
import type { Bench } from './bench';
import { librariesIn, writeEmptyApp } from './builds/emptyApp';
import { firstPageFiles } from './builds/firstPageFiles';

const benches: Bench[] = [
  // Every screen that is added has to make it smaller: none of its code belongs to the sign-in.
  { name: 'first-page-code', mark: 0.95, measure: firstPageCode },
  {
    name: 'first-load-browser',
    mark: 1.3,
    measure: () => againstEmptyApp('sandbox', 'web', firstPageFiles),
  },
  {
    name: 'first-load-phone',
    mark: 1.3,
    measure: () => againstEmptyApp('production', 'android', bundlesIn),
  },
];

export default benches;

/** The code fetched until the sign-in is drawn, as a share of all code of the same build. */
async function firstPageCode(): Promise<number> {
  const build = 'dist/web-sandbox';
  if (!existsSync(build)) execFileSync('node', ['scripts/build.mjs'], { stdio: 'ignore' });
  return sizeOf(await firstPageFiles(build)) / sizeOf(bundlesIn(build));
}

/** The code of the first load, against that of an empty app which loads the same libraries. */
async function againstEmptyApp(
  profile: string,
  platform: 'web' | 'android',
  firstLoadOf: (build: string) => string[] | Promise<string[]>,
): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'vorlo-first-load-'));
  const loadOf = async (project: string, name: string) => {
    const build = join(folder, name);
    execFileSync(
      resolve('node_modules/.bin/expo'),
      ['export', '--platform', platform, '--source-maps', '--output-dir', build],
      {
        cwd: project,
        env: { ...profileEnvironment(profile), CI: '1' },
        stdio: ['ignore', 'ignore', 'inherit'],
      },
    );
    return firstLoadOf(build);
  };
  try {
    const app = await loadOf('.', 'app-build');
    const emptyApp = join(folder, 'empty-app');
    writeEmptyApp(emptyApp, librariesIn(app));
    return sizeOf(app) / sizeOf(await loadOf(emptyApp, 'empty-build'));
  } finally {
    rmSync(folder, { recursive: true, force: true });
  }
}

const bundlesIn = (build: string): string[] =>
  readdirSync(build, { recursive: true, encoding: 'utf8' })
    .filter((name) => /\.(js|hbc)$/.test(name))
    .map((name) => join(build, name));

const sizeOf = (files: string[]) => files.reduce((sum, file) => sum + statSync(file).size, 0);
