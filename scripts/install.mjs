import { spawnSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import { existsSync, lstatSync, readFileSync, writeFileSync } from 'node:fs';

const STAMP = 'node_modules/.installed-from';
/** The first that the bundler and the test runner take. */
const OLDEST_NODE = '20.19.4';

/** Installs what the lock file names, unless that is what stands there already. */
export function installPackages() {
  const { node } = process.versions;
  if (node.localeCompare(OLDEST_NODE, 'en', { numeric: true }) < 0) {
    throw new Error(`This is Node ${node}, and Vorlo needs ${OLDEST_NODE} or later.`);
  }
  const wanted = createHash('sha256').update(readFileSync('package-lock.json')).digest('hex');
  if (existsSync(STAMP) && readFileSync(STAMP, 'utf8') === wanted) return;
  // Installing empties the folder first, which would take them from the other checkout.
  if (lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink()) {
    throw new Error(
      'The packages here are those of another checkout (node_modules is a link), and not the ones that package-lock.json names. Install them there, or remove the link.',
    );
  }
  console.log('Installing packages…');
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, PLAYWRIGHT_SKIP_BROWSER_DOWNLOAD: '1' },
  });
  if (status !== 0) throw new Error('The packages could not be installed: see above.');
  writeFileSync(STAMP, wanted);
}
