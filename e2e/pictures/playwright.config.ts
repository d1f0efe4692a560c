import { defineConfig } from '@playwright/test';
import base from '../../playwright.config';

/** `npm run pictures` takes those of the README, from the build that the journeys test. */
export default defineConfig({
  ...base,
  testDir: '.',
  testMatch: 'take.ts',
  outputDir: '../../test-results/pictures',
  reporter: 'list',
  use: { ...base.use, deviceScaleFactor: 2 },
  webServer: [base.webServer!].flat().map((server) => ({ ...server, cwd: '../..' })),
});
