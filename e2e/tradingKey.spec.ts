import type { Page } from '@playwright/test';
import { addressOf } from '../sandbox/keys';
import { expect, test } from './fixtures';
import { signIn, tapSignOut } from './signIn';
import type { TestWorld } from './world';

test.use({ email: 'anna@x.test' });

const approvals = (world: TestWorld) => world.requests('/v1/hyperliquid/approve-agent/submit');

test('whoever signs in for the first time may trade within seconds, without a further tap', async ({
  page,
  openApp,
  email,
  sandbox,
  world,
}) => {
  const { flags, options, venue } = sandbox.world;
  flags.unifiedNewUsers = true;
  await openApp('/');
  await signIn(page, email);
  const account = () => ({
    agents: world.keys().map(({ name }) => name),
    fee: venue.builderFee(world.address, options.builder.address),
    state: venue.state(world.address, Date.now()),
  });
  await expect.poll(account).toMatchObject({
    agents: ['vorlo'],
    fee: 50,
    state: { mode: 'unifiedAccount' },
  });
  expect(approvals(world)).toHaveLength(1);
});

test('a reload makes a new key, and neither key is anywhere to be found', async ({
  page,
  openApp,
  email,
  sandbox,
  world,
}) => {
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  const drawn = await watchRandomBytes(page);
  await openApp('/');
  await signIn(page, email);
  await expect.poll(world.keys).toHaveLength(1);
  await page.reload();
  await expect.poll(() => approvals(world)).toHaveLength(2);

  const addresses = approvals(world).map(
    ({ body }) => (body as { agentAddress: string }).agentAddress,
  );
  expect(new Set(addresses).size).toBe(2);
  const keys = addresses.map((address) => drawn.find((key) => addressOf(key) === address)!);
  const { log } = sandbox.world;
  const left = JSON.stringify([said, await stored(page), log.since(0), log.peekReports()]);
  expect(left).toContain(addresses[1]); // what is no secret is found
  for (const key of keys) {
    for (const form of ['hex', 'base64', 'base64url'] as const) {
      expect(left.toLowerCase()).not.toContain(Buffer.from(key).toString(form).toLowerCase());
    }
    expect(left).not.toContain(key.join());
  }
});

test('a document that was changed on its way never reaches the wallet', async ({
  page,
  email,
  sandbox,
  world,
}) => {
  const match = '/v1/hyperliquid/approve-agent/prepare';
  const patch = { typedData: { message: { extra: 1 } } };
  world.fail({ on: 'backend', match, reply: { patch } });
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  await page.goto(`/?sandbox=${sandbox.port}`); // not by `openApp`, which wants no warning
  await signIn(page, email);
  await expect
    .poll(() => said)
    .toContainEqual(expect.stringContaining('message.extra: unexpected field'));
  expect(JSON.stringify(world.requests('/login/wallet'))).not.toContain('eth_signTypedData_v4');
});

test('an account without money is left in peace until money has come', async ({
  page,
  openApp,
  world,
}) => {
  const email = 'newcomer@x.test';
  const newcomer = world.as(email);
  await page.clock.install();
  await openApp('/');
  await signIn(page, email);
  await expect.poll(() => approvals(world).length).toBeGreaterThan(0);
  expect(newcomer.keys()).toEqual([]);

  newcomer.deposit('100');
  await page.clock.fastForward(30_000);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect.poll(newcomer.keys).toHaveLength(1);
});

test('whoever signs in next gets a key of their own', async ({ page, openApp, email, world }) => {
  await openApp('/');
  await signIn(page, email);
  const annas = () => world.keys().map(({ address }) => address);
  await expect.poll(annas).toHaveLength(1);
  await page.goto('/account');
  await expect.poll(annas).toHaveLength(2); // a key lives no longer than its page
  await tapSignOut(page);
  const bert = world.as('bert@x.test');
  await signIn(page, 'bert@x.test');
  await expect.poll(bert.keys).toHaveLength(1);
  expect(annas()).not.toContain(bert.keys()[0]!.address);
});

/** Whatever the app draws that is as long as a key. */
async function watchRandomBytes(page: Page): Promise<Uint8Array[]> {
  const drawn: Uint8Array[] = [];
  await page.exposeFunction('noteRandomBytes', (bytes: number[]) => {
    drawn.push(Uint8Array.from(bytes));
  });
  await page.addInitScript(() => {
    const draw = crypto.getRandomValues.bind(crypto);
    crypto.getRandomValues = (array) => {
      draw(array);
      if (array.byteLength === 32) {
        const { noteRandomBytes } = window as never as { noteRandomBytes(bytes: number[]): void };
        noteRandomBytes([...(array as never as Uint8Array)]);
      }
      return array;
    };
  });
  return drawn;
}

/** All that the page may keep beyond its end. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const done = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve, reject) => {
        request.onsuccess = () => resolve(request.result);
        request.onerror = () => reject(request.error);
      });
    const databases = await Promise.all(
      (await indexedDB.databases()).map(async ({ name }) => {
        const database = await done(indexedDB.open(name!));
        const stores = Array.from(database.objectStoreNames);
        return Promise.all(
          stores.map((store) => done(database.transaction(store).objectStore(store).getAll())),
        );
      }),
    );
    return [{ ...localStorage }, { ...sessionStorage }, document.cookie, databases];
  });
