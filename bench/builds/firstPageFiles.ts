import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { chromium } from 'playwright';
import { browserForTests } from '../../scripts/browser.mjs';

const ORIGIN = 'http://app.test';

/** What the sign-in says: the first that a person can read. */
export const FIRST_SIGHT = 'Continue with email';

/** The code that a browser fetches from a build until it has drawn the first page. */
export async function firstPageFiles(build: string): Promise<string[]> {
  const browser = await chromium.launch({ executablePath: browserForTests() });
  try {
    const page = await browser.newPage();
    const fetched = new Set<string>();
    await page.route(`${ORIGIN}/**`, (route) => {
      const file = join(build, decodeURI(new URL(route.request().url()).pathname));
      const isFile = existsSync(file) && statSync(file).isFile();
      if (isFile && file.endsWith('.js')) fetched.add(file);
      return route.fulfill({ path: isFile ? file : join(build, 'index.html') });
    });
    await page.goto(ORIGIN);
    await page.getByText(FIRST_SIGHT).waitFor();
    return [...fetched];
  } finally {
    await browser.close();
  }
}
