import { statSync } from 'node:fs';
import type { Bench } from './bench';
import { EMPTY_APP, writeEmptyApp } from './builds/emptyApp';
import { exportApp } from './builds/exportApp';
import { firstPageFiles } from './builds/firstPageFiles';

export default [
  // What a screen brings belongs to that screen: the sign-in has to stay as it is.
  { name: 'first-load', mark: 2.8, measure: firstLoad },
] satisfies Bench[];

/** The code that a browser fetches until the sign-in is drawn, against that of an app with one text. */
async function firstLoad(): Promise<number> {
  writeEmptyApp();
  const app = await firstPageFiles(exportApp('.', 'sandbox', 'web'));
  const emptyApp = await firstPageFiles(exportApp(EMPTY_APP, 'sandbox', 'web'));
  return sizeOf(app) / sizeOf(emptyApp);
}

const sizeOf = (files: string[]) => files.reduce((sum, file) => sum + statSync(file).size, 0);
