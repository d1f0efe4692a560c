import { test as base, expect, type Locator, type Page } from '@playwright/test';
import { startSandbox, type Sandbox } from '../sandbox/start';
import { TestWorld } from './world';

interface Fixtures {
  /** Whose account `world` changes, and who signs in where a fixture does it. */
  email: string;
  /** What the app has to write to the console in these tests, and nowhere else. */
  complaint: RegExp | null;
  /** They have told the app not to ask whether USDC should go from Spot to Perps. */
  keepsSpotMoney: boolean;
  sandbox: Sandbox;
  world: TestWorld;
  openApp: (path?: string) => Promise<void>;
}

/** Each test has a world of its own, and a page that talks to it. */
export const test = base.extend<Fixtures>({
  email: ['ann@example.org', { option: true }],
  complaint: [null, { option: true }],
  keepsSpotMoney: [true, { option: true }],
  sandbox: async ({}, provide) => {
    const sandbox = await startSandbox({ port: 0, controlPort: 0 });
    sandbox.world.transitMs = Infinity; // what is on its way arrives when a test says so
    await provide(sandbox);
    await sandbox.close();
  },
  world: async ({ sandbox, email }, provide) => provide(new TestWorld(sandbox, email)),
  openApp: async ({ page, sandbox, complaint, keepsSpotMoney }, provide) => {
    const troubles: string[] = [];
    page.on('console', (message) => {
      // The browser's own note of a refused request: the app has to live with those.
      if (message.text().startsWith('Failed to load resource')) return;
      if (complaint?.test(message.text())) return;
      if (['error', 'warning'].includes(message.type())) troubles.push(message.text());
    });
    page.on('pageerror', (error) => troubles.push(String(error)));
    if (keepsSpotMoney) {
      await page.addInitScript(() => {
        // Whoever signs in. Nothing is written: the device of a new install is empty.
        const read = Storage.prototype.getItem;
        Storage.prototype.getItem = function (key) {
          const isAsked = key.startsWith('vorlo.spotArrivalPrompt.v1.');
          return (
            read.call(this, key) ?? (isAsked ? '{"muted":true,"lastPromptedTotal":null}' : null)
          );
        };
      });
    }
    await provide(async (path = '/') => {
      const url = new URL(path, 'http://app');
      url.searchParams.set('sandbox', String(sandbox.port));
      await page.goto(url.pathname + url.search);
    });
    expect(troubles, 'the console stays quiet').toEqual([]);
  },
});

/** What the app finds on the device, from its first start on. An empty page has no store. */
export const keepOnDevice = (page: Page, records: Record<string, string>) =>
  page.addInitScript((kept) => {
    if (location.protocol === 'about:') return;
    for (const [key, text] of Object.entries(kept)) localStorage.setItem(key, text);
  }, records);

/** Taps until it leads there: a page opens only some time after the last one. */
export const follow = (link: Locator, there: Locator) =>
  expect(async () => {
    // The last tap may have led there late, and what it opened covers the link.
    if (await there.isVisible()) return;
    if (await link.isVisible()) await link.click({ timeout: 1_000 });
    await expect(there).toBeVisible({ timeout: 1_000 });
  }).toPass();

/** Time goes by in a page whose clock is installed, five seconds at a time, until this holds. */
export const asTimePasses = (page: Page, holds: () => Promise<unknown>) =>
  expect(async () => {
    await page.clock.fastForward(5_000);
    await holds();
  }).toPass();

export { expect };
