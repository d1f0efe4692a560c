import { execFileSync } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright';
import { browserForTests } from '../scripts/browser.mjs';
import type { Bench } from './bench';

const BUILD = 'dist/web-sandbox';
const ORIGIN = 'http://app.test';

const benches: Bench[] = [
  // Every screen that is added has to make it smaller: none of its code belongs to the sign-in.
  { name: 'first-page-code', mark: 0.95, measure: firstPageCode },
];

export default benches;

/** The code fetched until the sign-in is drawn, as a share of all code of the same build. */
async function firstPageCode(): Promise<number> {
  if (!existsSync(BUILD)) execFileSync('node', ['scripts/build.mjs'], { stdio: 'ignore' });
  const browser = await chromium.launch({ executablePath: browserForTests() });
  try {
    const page = await browser.newPage();
    const fetched = new Set<string>();
    await page.route(`${ORIGIN}/**`, (route) => {
      const file = join(BUILD, decodeURI(new URL(route.request().url()).pathname));
      const isFile = existsSync(file) && statSync(file).isFile();
      fetched.add(file);
      return route.fulfill({ path: isFile ? file : join(BUILD, 'index.html') });
    });
    await page.goto(ORIGIN);
    await page.getByRole('button', { name: 'Continue with email' }).waitFor();

    const scripts = readdirSync(BUILD, { recursive: true, encoding: 'utf8' })
      .filter((name) => name.endsWith('.js'))
      .map((name) => join(BUILD, name));
    return sizeOf(scripts.filter((file) => fetched.has(file))) / sizeOf(scripts);
  } finally {
    await browser.close();
  }
}

const sizeOf = (files: string[]) => files.reduce((sum, file) => sum + statSync(file).size, 0);
