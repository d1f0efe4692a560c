import { afterAll, beforeAll, expect, test } from 'vitest';
import { createUserAccount, type UserAccount } from '@/venue/createUserAccount';
import { startSandbox, type Sandbox } from '../../sandbox/start';
import { connectVenue } from '../../scripts/venueConnection';

let sandbox: Sandbox;
let account: UserAccount;
let user: string;

beforeAll(async () => {
  sandbox = await startSandbox({ isTicking: false });
  user = await control('account', { email: 'trader@example.org' }).then(({ address }) => address);
  account = createUserAccount({ connection: connectVenue(sandbox.origin) });
});
afterAll(() => sandbox.close());

async function control(path: string, body: object) {
  const answer = await fetch(`${sandbox.controlOrigin}/control/${path}`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify(body),
  });
  return answer.json();
}

test('money and orders are what the venue has', async () => {
  const { venue } = await control('state', { address: user });
  const main = await account.fetchDexState(user, '');
  expect(main.account).toMatchObject({
    accountValue: Number(venue.perp[''].marginSummary.accountValue),
    withdrawable: Number(venue.perp[''].withdrawable),
    positions: 3,
  });
  expect(main.positions.map(({ coin }) => coin)).toEqual(['BTC', 'ETH', 'SOL']);
  expect(await account.fetchIsolatedMargin(user, 'SOL')).toMatchObject({ leverage: 5 });
  expect(await account.fetchAssetLeverage(user, 'SOL')).toEqual({ type: 'isolated', value: 5 });

  const balances = await account.fetchSpotBalances(user);
  expect(balances.map(({ coin, totalText }) => [coin, totalText])).toEqual(
    venue.spot.map(({ coin, total }: Record<string, string>) => [coin, total]),
  );
  const orders = await account.fetchFrontendOpenOrders(user);
  expect(orders.map(({ oid }) => oid).sort()).toEqual(
    venue.working.map(({ oid }: { oid: number }) => oid).sort(),
  );
});

test('the withdrawal of a unified account leaves out what positions lock', async () => {
  await control('account', { address: user, mode: 'unifiedAccount' });
  const [{ total, hold }, { isolatedMargin }] = await Promise.all([
    account.fetchSpotUsdcBalance(user),
    account.fetchDexAccount(user, ''),
  ]);
  expect(isolatedMargin).toBeGreaterThan(100);
  expect(await account.fetchWithdrawCeiling(user, ['xyz'])).toBeCloseTo(
    total - hold - isolatedMargin!,
  );
});

test('every answer about ninety days of trading can be read', async () => {
  const reads = {
    portfolio: account.fetchRawPortfolio(user),
    fills: account.fetchUserFillsHistory(user),
    funding: account.fetchUserFunding(user, 1),
    ledger: account.walkLedgerUpdates(user, 1).then(({ rows }) => rows),
    orders: account.fetchHistoricalOrders(user),
    agents: account.fetchExtraAgents(user),
    twaps: account.fetchTwapHistory(user),
    slices: account.fetchUserTwapSliceFills(user),
    pairs: account.fetchSpotMetaAndAssetCtxs().then(({ ctxs }) => ctxs),
    reserves: account.fetchBorrowLendReserves(),
    supplied: account.fetchBorrowLendUserState(user).then(({ tokens }) => tokens),
  };
  const rows = Object.fromEntries(
    await Promise.all(
      Object.entries<Promise<unknown[]>>(reads).map(async ([name, read]) => [
        name,
        (await read).length > 0,
      ]),
    ),
  );
  expect(rows).toMatchObject({
    portfolio: true,
    fills: true,
    funding: true,
    ledger: true,
    orders: true,
    pairs: true,
    reserves: true,
  });
  expect(await account.fetchUserRole(user)).toBe('user');
  expect(await account.fetchUsdcSpotToken()).toMatch(/^USDC:0x/);
  expect((await account.fetchUserFees(user)).perp.takerRate).toBe(0.00045);
});
