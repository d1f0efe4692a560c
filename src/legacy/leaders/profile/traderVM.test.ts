import { expect, test } from 'vitest';
import type { TraderFill, TraderPosition } from '@/venue/traders/traderView';
import { LEADER_WALLETS } from '../builtIn/leaderWallets';
import { drawdownPct } from './drawdown';
import { ownFigures, ownHandle } from './ownerVm';
import { publicVm } from './publicVm';
import { publicVmFixture } from './publicVmFixture';

const WALLET = '0x12345678901234567890123456789012345678ab';
const NOTHING = { positions: [], fills: [] };

const position: TraderPosition = {
  coin: 'BTC',
  side: 'short',
  size: 1,
  entryPx: 60_000,
  notional: 61_000,
  unrealizedPnl: -1_000,
  leverage: 5,
  liquidationPx: 0,
};
const fill: TraderFill = {
  id: 'a',
  coin: 'BTC',
  kind: 'close',
  side: 'short',
  px: 60_500,
  sz: 1,
  closedPnl: 12,
  time: Date.UTC(2026, 0, 2),
};

test('what nobody knows of a trader is not told as a 0', () => {
  const vm = publicVm(WALLET, { claimed: false, leaderboard: {} }, NOTHING);
  expect(Object.values({ ...vm, curve: '', positions: '', activity: '' })).not.toContain(0);
  expect([vm.handle, vm.equity, vm.drawdownPct]).toEqual(['0x1234…78ab', undefined, undefined]);
});

test.each([
  ['1500.5', 1500.5],
  ['0', 0],
  ['', 900],
  [0, 900],
  [undefined, 900],
])('an equity of %o reads %s', (equity, known) =>
  expect(publicVm(WALLET, { equity, leaderboard: { accountValue: '900' } }, NOTHING).equity).toBe(
    known,
  ),
);

test('positions and trades of the venue stand in the profile, also without the backend', () => {
  const others = { ...fill, id: 'b', coin: 'ETH', kind: 'open' as const };
  const fills = [fill, others, { ...fill, id: 'c', coin: '@107' }];
  const vm = publicVm(WALLET, undefined, { positions: [position], fills });
  expect(vm.positions).toEqual([
    {
      id: 'BTC',
      symbol: 'BTC',
      side: 'short',
      leverage: 5,
      entryPrice: 60_000,
      unrealizedPnl: -1_000,
      notional: 61_000,
      marginLevel: 'healthy',
      stopsNeedConfirmation: false,
    },
  ]);
  expect(vm.activity).toMatchObject([
    { id: 'a', leverage: 5, realizedPnlUsd: 12, ts: '2026-01-02T00:00:00.000Z' },
    { id: 'b', leverage: 0, entryPrice: 60_500 },
  ]);
  expect(vm.activity[0]).not.toHaveProperty('entryPrice');
  expect(vm.activity[1]).not.toHaveProperty('realizedPnlUsd');
});

test("a preview build knows the built-in leaders' profiles alone", () => {
  const vm = publicVmFixture(LEADER_WALLETS.north_ridge);
  expect(vm).toMatchObject({ handle: 'north_ridge', drawdownPct: 9.2, simulated: true });
  expect(vm?.positions.map(({ symbol }) => symbol)).toEqual(['BTC', 'ETH']);
  expect(publicVmFixture(WALLET)).toBeUndefined();
});

test.each<[string, number[], number[], number]>([
  ['a fall from the peak', [100, 120, 90, 130], [0, 20, -10, 30], 25],
  ['money that was sent away', [100, 40, 44], [0, 0, 4], 0],
  ['a loss beside a deposit', [100, 980, 980], [0, -20, -20], 2],
  ['a loss of half of what was just paid in', [0, 500], [0, -500], 50],
  ['an account without money', [0, 0, 5], [0, 0, 5], 0],
  ['a debt', [-5, -9], [0, -4], 0],
  ['nothing', [], [], 0],
])('the drawdown of %s', (_, worth, pnl, pct) => {
  const points = worth.map((y, x) => ({ x, y, pnl: pnl[x]! }));
  expect(drawdownPct(points)).toBeCloseTo(pct, 9);
});

test('nothing of the user is told before it is known, and no trade is invented', () => {
  const unknown = ownFigures({ total: null, spans: null }, '30d');
  expect(unknown).toMatchObject({ equity: undefined, drawdownPct: undefined, funded: true });
  expect(unknown.activity).toEqual([]);
  expect(ownFigures({ total: 0, spans: null }, '30d').funded).toBe(false);
});

test.each([
  ['ann', 'ann@x.test', 'ann'],
  ['', 'bob@x.test', 'bob'],
  [undefined, undefined, 'trader'],
])('a user called "%s" with the address %s is %s', (handle, email, name) =>
  expect(ownHandle(handle, email)).toBe(name),
);
