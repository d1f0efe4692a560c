/*
 * Weighs how much more browser work the Assets tab costs for a large account than for a small one.
 * The exported web app is served locally beside a sandbox, and one Chromium holds a signed-in page
 * for each account size. The two pages take turns, and the lowest busy time of each side goes into
 * the ratio.
 */
import type { AddressInfo } from 'node:net';
import { chromium, type Browser } from 'playwright';
import { signIn } from '../e2e/signIn';
import { TestWorld } from '../e2e/world';
import { startSandbox, type Sandbox } from '../sandbox/start';
import { browserForTests } from '../scripts/browser.mjs';
import { serve } from '../scripts/serve.mjs';
import type { Bench } from './bench';
import { exportApp } from './builds/exportApp';

export default [{ name: 'large-account', mark: 3, measure: largeAccount }] satisfies Bench[];

const TURNS = 4;
const MOST_COINS = 300;
/** What the sandbox calls its made-up coins; the first of them are of other kinds. */
const FIRST_COIN = 2003;
/** Logos, and all that follows from the first drawing. */
const SETTLED_MS = 1500;

/** How long Assets keeps the browser busy when it opens with 300 coins, against 10. */
async function largeAccount(): Promise<number> {
  // Port 0 lets the system pick a free port, which is read back for `origin` below.
  const server = await serve(exportApp('.', 'sandbox', 'web'), 0);
  const sandbox = await startSandbox({ extraMarkets: MOST_COINS + 10 });
  const browser = await chromium.launch({ executablePath: browserForTests() });
  const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  try {
    const open = (coins: number) => openHome(browser, sandbox, origin, coins);
    // The awaits in this array run one after the other, so both accounts are signed in before any
    // turn is timed.
    const [large, small] = [await open(MOST_COINS), await open(10)];
    let [own, others] = [Infinity, Infinity];
    for (let turn = 0; turn < TURNS; turn++) {
      // The minimum drops turns that other work on the machine made slower; starting from Infinity
      // lets the first turn count.
      own = Math.min(own, await large());
      others = Math.min(others, await small());
    }
    return own / others;
  } finally {
    await browser.close();
    await sandbox.close();
    server.close();
  }
}

/** Signs in somebody with so many coins. Answers one turn: Home is loaded, then Assets is opened. */
async function openHome(browser: Browser, sandbox: Sandbox, origin: string, coins: number) {
  const email = `holds-${coins}@example.org`;
  // 300 coins run from S2003 to S2302. The pattern that waits for a row below needs an S2 and
  // three digits, so names past S2999 would not be found.
  const names = Array.from({ length: coins }, (_, index) => `S${FIRST_COIN + index}`);
  new TestWorld(sandbox, email).setAccount({
    spot: Object.fromEntries(names.map((name) => [name, '1000'])),
  });
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await page.goto(`${origin}/?sandbox=${sandbox.port}`);
  await signIn(page, email);
  const devtools = await context.newCDPSession(page);
  await devtools.send('Performance.enable');

  async function busySeconds(): Promise<number> {
    const { metrics } = await devtools.send('Performance.getMetrics');
    return metrics.find(({ name }) => name === 'TaskDuration')!.value;
  }

  return async () => {
    // A full load for each turn makes Assets open anew; the sign-in has to outlast it.
    await page.goto(`${origin}/qhome?sandbox=${sandbox.port}`);
    const tab = page.getByRole('tab', { name: 'Assets' });
    await tab.waitFor();
    await page.waitForTimeout(SETTLED_MS);
    // TaskDuration is a running total, so only the difference between two readings belongs to the
    // opening.
    const before = await busySeconds();
    await tab.click();
    await page
      .getByText(/^S2\d{3}$/)
      .filter({ visible: true })
      .first()
      .waitFor();
    await page.waitForTimeout(SETTLED_MS);
    return (await busySeconds()) - before;
  };
}
