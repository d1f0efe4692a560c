import type { AddressInfo } from 'node:net';
import { chromium } from 'playwright';
import {
  venueAnsweredWeight,
  venueInfoWeight,
  type InfoRequest,
} from '@/venue/connection/requestWeight';
import { signIn } from '../e2e/signIn';
import type { LoggedRequest } from '../sandbox/server/requestLog';
import { startSandbox } from '../sandbox/start';
import { browserForTests } from '../scripts/browser.mjs';
import { serve } from '../scripts/serve.mjs';
import type { Bench } from './bench';
import { exportApp } from './builds/exportApp';

export default [
  { name: 'first-minute', mark: 500, measure: () => firstMinute('/qfutures', 9) },
  { name: 'first-minute-home', mark: 450, measure: () => firstMinute('/qhome', 15) },
] satisfies Bench[];

const MINUTE_MS = 60_000;

/**
 * The request weight of a cold start at this tab, of which the venue allows 1200 a minute. All that
 * the app asks is counted, in the background too, for a trader with positions and orders and with
 * so many builder dexes. It takes a real minute.
 */
async function firstMinute(tab: string, builderDexes: number): Promise<number> {
  const server = await serve(exportApp('.', 'sandbox', 'web'), 0);
  const sandbox = await startSandbox({ extraDexes: builderDexes - 2 }); // beside two of its own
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
    await open(tab);
    await page.getByRole('tab', { name: 'Home' }).waitFor();
    await page.waitForTimeout(MINUTE_MS);
    const reads = sandbox.world.log.since(before).filter(({ path }) => path === '/info');
    return reads
      .filter(({ at }) => at < reads[0]!.at + MINUTE_MS)
      .reduce((sum, read) => sum + billOf(read), 0);
  } finally {
    await browser.close();
    await sandbox.close();
    server.close();
  }
}

/** The venue bills some reads by the rows of the answer. Those of a long one are not in the log. */
function billOf({ at, body, answer }: LoggedRequest): number {
  const request = body as InfoRequest;
  const answered = Array.isArray(answer) ? venueAnsweredWeight(request, answer.length) : null;
  return answered ?? venueInfoWeight(request, at);
}
