import type { AddressInfo } from 'node:net';
import { chromium } from 'playwright';
import { venueInfoWeight, type InfoRequest } from '@/venue/connection/requestWeight';
import { signIn } from '../e2e/signIn';
import { startSandbox } from '../sandbox/start';
import { browserForTests } from '../scripts/browser.mjs';
import { serve } from '../scripts/serve.mjs';
import type { Bench } from './bench';
import { exportApp } from './builds/exportApp';

export default [{ name: 'first-minute', mark: 500, measure: firstMinute }] satisfies Bench[];

const MINUTE_MS = 60_000;

/**
 * The request weight of a cold start at the Trade tab, of which the venue allows 1200 a minute. All
 * that the app asks is counted, in the background too, for a trader with positions and orders and
 * with nine builder dexes. It takes a real minute.
 */
async function firstMinute(): Promise<number> {
  const server = await serve(exportApp('.', 'sandbox', 'web'), 0);
  const sandbox = await startSandbox({ extraDexes: 7 }); // beside two of its own
  const browser = await chromium.launch({ executablePath: browserForTests() });
  try {
    const { port } = server.address() as AddressInfo;
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } });
    const open = (path: string) =>
      page.goto(`http://127.0.0.1:${port}${path}?sandbox=${sandbox.port}`);
    await open('/');
    await signIn(page);
    await page.goto('about:blank');
    const before = sandbox.world.log.since(0).at(-1)!.id;

    // The app remembers what the sign-in has cost, and would ask for less within the same minute.
    await page.clock.install({ time: Date.now() + MINUTE_MS });
    await open('/qfutures');
    await page.getByRole('button', { name: 'Buy/Long' }).waitFor();
    await page.waitForTimeout(MINUTE_MS);
    const reads = sandbox.world.log.since(before).filter(({ path }) => path === '/info');
    return reads
      .filter(({ at }) => at < reads[0]!.at + MINUTE_MS)
      .reduce((sum, { at, body }) => sum + venueInfoWeight(body as InfoRequest, at), 0);
  } finally {
    await browser.close();
    await sandbox.close();
    server.close();
  }
}
