import type { Page } from '@playwright/test';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { Trader } from '../../sandbox/trader';
import { test as base, expect } from '../fixtures';
import { pageScript } from './bundle';

export interface Desk {
  page: Page;
  /** What the app lists as open at this moment. */
  listed(field: 'symbol' | 'venueOrderId'): Promise<string[]>;
  /** A new start of the app, on the same device. */
  restart(): Promise<void>;
}

/** A page with the app's bindings, where a trader is signed in who has approved the app's fee. */
export const test = base.extend<{ desk: Desk }>({
  desk: async ({ page, sandbox, email }, provide) => {
    const trader = new Trader(sandbox.origin, email);
    await trader.signIn();
    await trader.approveBuilderFee();
    const { origin, close } = await servePage();
    const restart = async () => {
      await page.goto(`${origin}?sandbox=${sandbox.port}&user=${email}`);
      await page.waitForFunction(() => window.bindings?.isReady);
    };
    await restart();
    const listed: Desk['listed'] = (field) =>
      page.evaluate((key) => window.bindings!.orders.map((order) => order[key]), field);
    await provide({ page, listed, restart });
    close();
  },
});

export { expect };

/** A server of its own: a browser lets only pages of this machine talk to it. */
async function servePage() {
  const html = `<!doctype html><body><script>${(await pageScript()).replaceAll('</script', '<\\/script')}</script>`;
  const server = createServer((_, response) =>
    response.setHeader('Content-Type', 'text/html; charset=utf-8').end(html),
  );
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  return {
    origin: `http://127.0.0.1:${(server.address() as AddressInfo).port}`,
    close() {
      server.closeAllConnections();
      server.close();
    },
  };
}
