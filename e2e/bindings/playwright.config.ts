import { defineConfig } from '@playwright/test';
import base from '../../playwright.config';

/** For tests of the bindings alone, which need no build of the app. Prints what they note. */
export default defineConfig({
  ...base,
  testDir: '..',
  outputDir: '../../test-results/bindings',
  reporter: './notes.ts',
  webServer: undefined,
});
