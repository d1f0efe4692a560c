import { describe, expect, test } from 'vitest';
import type { DexAccount } from '../clearinghouse';
import { deriveAccountBalances, ticketAvblFigures, UNKNOWN_ACCOUNT_BALANCES } from './balances';

const account = (dex: string, fields: Partial<DexAccount> = {}): DexAccount => ({
  dex,
  accountValue: 100,
  withdrawable: 60,
  maintenanceMargin: 5,
  positions: 1,
  isolatedMargin: 15,
  unrealizedPnl: -2,
  ...fields,
});
const lane = (acct: DexAccount | null, error = false) => ({ acct, error });
const spot = { row: { total: 120, hold: 20 }, error: false };
const both = { '': lane(account('')), xyz: lane(account('xyz')) };
const inputs = {
  mode: 'standard',
  modeStale: false,
  lanes: both,
  laneList: ['xyz', ''],
  spot,
} as const;

describe('a standard account', () => {
  test('owns what its dexes hold; spot is apart', () => {
    expect(deriveAccountBalances(inputs)).toEqual({
      ...UNKNOWN_ACCOUNT_BALANCES,
      model: 'standard',
      ready: true,
      available: 120,
      equity: 200,
    });
  });

  test('shows nothing before every dex has answered', () => {
    const lanes = { '': lane(account('')), xyz: lane(null, true) };
    expect(deriveAccountBalances({ ...inputs, lanes })).toMatchObject({
      ready: false,
      stale: true,
      available: null,
      equity: null,
    });
  });
});

describe('a unified account', () => {
  const unified = { ...inputs, mode: 'unified' } as const;

  test('has its spot USDC, and says what positions lock of it', () => {
    expect(deriveAccountBalances(unified)).toMatchObject({
      ready: true,
      available: 100,
      equity: 120,
      walletBalance: 120,
      unrealized: -4,
      isolatedMargin: 30,
    });
  });

  test('shows its money before the dexes have answered', () => {
    expect(deriveAccountBalances({ ...unified, lanes: {} })).toMatchObject({
      ready: false,
      available: 100,
      unrealized: null,
      isolatedMargin: null,
    });
  });

  test('does not add up what one dex does not tell', () => {
    const lanes = { ...both, xyz: lane(account('xyz', { isolatedMargin: undefined })) };
    expect(deriveAccountBalances({ ...unified, lanes })).toMatchObject({
      available: 100,
      isolatedMargin: null,
      unrealized: -4,
    });
  });
});

test.each(['portfolio', 'unknown'] as const)('%s: no figure is available', (mode) => {
  const balances = deriveAccountBalances({ ...inputs, mode, modeStale: true });
  expect(balances).toMatchObject({
    model: mode,
    ready: false,
    stale: true,
    available: null,
    equity: null,
  });
  expect(ticket({ balances })).toEqual({ ready: false, avbl: 0, stale: true });
});

const ticket = (figures: Partial<Parameters<typeof ticketAvblFigures>[0]>) =>
  ticketAvblFigures({
    balances: deriveAccountBalances(inputs),
    unifiedReady: false,
    unifiedError: true,
    totalWithdrawable: 120,
    portfolioWithdrawable: null,
    pairLaneWithdrawable: null,
    ...figures,
  });

test.each([
  ['all dexes', { unifiedReady: true, portfolioWithdrawable: 90 }, [true, 120, true]],
  ['else the backend', { portfolioWithdrawable: 90, pairLaneWithdrawable: 50 }, [true, 90, false]],
  ['else the one dex, as a first idea', { pairLaneWithdrawable: 50 }, [true, 50, true]],
  ['else nobody', {}, [false, 0, false]],
])('the ticket of a standard account asks %s', (_, figures, [ready, avbl, stale]) => {
  expect(ticket(figures)).toEqual({ ready, avbl, stale });
});
