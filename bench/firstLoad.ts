import { statSync } from 'node:fs';
import type { Bench } from './bench';
import { EMPTY_APP, writeEmptyApp } from './builds/emptyApp';
import { exportApp } from './builds/exportApp';
import { firstPageFiles } from './builds/firstPageFiles';
import { phoneStarts } from './phone/start';

export default [
  // What a screen brings belongs to that screen: the sign-in has to stay as it is.
  { name: 'first-load', mark: 2.8, measure: firstLoad },
  { name: 'phone-start', mark: 3, measure: startOnPhone },
] satisfies Bench[];

/** The code that a browser fetches until the sign-in is drawn, against that of an app with one text. */
async function firstLoad(): Promise<number> {
  writeEmptyApp();
  const app = await firstPageFiles(exportApp('.', 'sandbox', 'web'));
  const emptyApp = await firstPageFiles(exportApp(EMPTY_APP, 'sandbox', 'web'));
  return sizeOf(app) / sizeOf(emptyApp);
}

/** What the phone's engine runs before it can draw the first page, against an app with one text. */
async function startOnPhone(): Promise<number> {
  writeEmptyApp();
  // A build in which nobody could sign in starts less.
  process.env.EXPO_PUBLIC_PRIVY_APP_ID = 'a'.repeat(25);
  const builds = ['.', EMPTY_APP].map((project) =>
    exportApp(project, 'production', 'android', '--no-bytecode', '--no-minify'),
  );
  const [app, emptyApp] = await phoneStarts(builds);
  console.log(`${app} ms against ${emptyApp} ms`);
  return app! / emptyApp!;
}

const sizeOf = (files: string[]) => files.reduce((sum, file) => sum + statSync(file).size, 0);
