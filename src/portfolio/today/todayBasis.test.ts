import { expect, test } from 'vitest';
import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import type { BasisRequest } from './basisRequest';
import { dayBoundary } from './dayBoundary';
import { todayBasis } from './todayBasis';

const SAMPLE = 1000;
const MIDNIGHT = 2000;

type Told = Partial<Parameters<typeof sentFill>[0]>;

/** Told by the position before and after it; 1 USDC of fees. */
function fill(time: number, from: number, to: number, px: number, fields: Told = {}) {
  const sent = sentFill({
    time,
    startPosition: String(from),
    sz: String(Math.abs(to - from)),
    side: to > from ? 'B' : 'A',
    px: String(px),
    fee: '1',
    ...fields,
  });
  return parseUserFills([sent], '0xa')[0]!;
}

const request = (fields: Partial<BasisRequest> = {}): BasisRequest => ({
  sampleMs: SAMPLE,
  dayStartMs: MIDNIGHT,
  fills: [],
  fillsComplete: true,
  funding: [],
  ledger: [],
  positionsNow: [],
  coinsNow: [],
  spotPair: () => ({ usdcQuoted: true, markPx: 10 }),
  ref: null,
  ...fields,
});

const lastMinutes = [fill(1500, 2, 0, 110), fill(1200, 0, 2, 100)];

test('a position opened and closed in the last minutes belongs to yesterday whole', () => {
  const funding = [
    { time: 1300, coin: 'BTC', usdc: '-0.5' },
    { time: 1000, coin: 'ETH', usdc: '-9' }, // known to the sample
  ];
  const basis = todayBasis(request({ fills: lastMinutes, funding }));
  expect(basis).toMatchObject({ takenOut: '17.5', perps: { how: 'flat-at-both', fills: 2 } });

  const curve = { pnlHistory: [[SAMPLE, '40'], [3000, '60']], accountValueHistory: [] }; // prettier-ignore
  expect(dayBoundary([['allTime', curve as never]], SAMPLE, MIDNIGHT, basis)).toEqual({
    dayStartMs: MIDNIGHT,
    perps: null,
    account: '57.5',
  });
});

const heldBefore = [fill(2500, 0, 1, 100), fill(1900, 3, 0, 100)];
const ref = { ms: 3000, positions: [{ coin: 'BTC', szi: 1, value: 104 }], perpCurve: '30' };

test('what was held at the sample is settled from what came after midnight', () => {
  const positionsNow = [{ coin: 'BTC', szi: 1 }];
  const basis = todayBasis(request({ fills: heldBefore, positionsNow, ref }));
  // Since midnight: bought for 100, worth 104, 1 of fees.
  expect(basis).toMatchObject({ takenOut: '27', perps: { how: 'flat-at-midnight', open: true } });
});

test.each<[string, Partial<BasisRequest>, string, boolean]>([
  ['fills are missing', { fillsComplete: false }, 'fills-incomplete', false],
  ['a fill at the sample', { fills: [fill(SAMPLE, 0, 1, 1)] }, 'fill-at-sample', false],
  ['no funding', { funding: null }, 'funding-incomplete', false],
  ['open over midnight', { fills: [fill(1500, 0, 1, 1)] }, 'not-flat-at-midnight', false],
  ['held, untouched', { positionsNow: [{ coin: 'ETH', szi: NaN }] }, 'not-flat-at-midnight', false],
  ['funded, untouched', { funding: [{ time: 1500, coin: 'ETH', usdc: '1' }] }, 'not-flat-at-midnight', false], // prettier-ignore
  ['no positions then', { fills: heldBefore }, 'no-reference', true],
  ['no curve', { fills: heldBefore, ref: { ...ref, perpCurve: null } }, 'no-reference', false],
  ['another size then', { fills: heldBefore, ref: { ...ref, positions: [] } }, 'reference-mismatch', true], // prettier-ignore
  ['liquidated since', { fills: [fill(2500, 0, 1, 1, { liquidation: {} as never }), heldBefore[1]!], ref }, 'liquidation', false], // prettier-ignore
])('perpetuals that cannot be settled: %s', (_, fields, why, again) => {
  expect(todayBasis(request(fields)).perps).toEqual({ exact: false, why, again });
});

const coin = (time: number, from: number, to: number, fields: Told = {}) =>
  fill(time, from, to, 10, { coin: '@107', closedPnl: '3', ...fields });
const dayTrade = [coin(1500, 5, 0), coin(1200, 0, 5, { closedPnl: '0', feeToken: 'HYPE', fee: '0.01' })]; // prettier-ignore

test('coins bought and sold before midnight count by their profit', () => {
  // The buyer paid in the coin: 4.99 were left to sell, and a rest is dust.
  expect(todayBasis(request({ fills: dayTrade })).spot).toMatchObject({ takenOut: '2' });
});

test.each<[string, Partial<BasisRequest>, string]>([
  ['no ledger', { ledger: null }, 'ledger-incomplete'],
  ['a coin came in', { ledger: [{ time: 1500, token: 'HYPE' }] }, 'coin-transfer'],
  ['no price', { fills: dayTrade, spotPair: () => null }, 'spot-pair-unknown'],
  ['held at the sample', { fills: [coin(1500, 5, 0)] }, 'not-flat-at-sample'],
  ['held over midnight', { fills: [coin(1500, 0, 5)] }, 'not-flat-at-midnight'],
  ['held all the time', { coinsNow: [{ coin: '@107', total: 0.12 }] }, 'not-flat-at-sample'],
  ['sold for a fee in the coin', { fills: [coin(1500, 0.1, 0, { feeToken: 'HYPE' })] }, 'fee-token'], // prettier-ignore
])('coins that cannot be settled: %s', (_, fields, why) => {
  expect(todayBasis(request(fields)).spot).toEqual({ exact: false, why });
});

test('USDC that came in, and coins worth less than a dollar, are in nobody’s way', () => {
  const ledger = [{ time: 1500, token: null }];
  const coinsNow = [{ coin: '@107', total: 0.08 }];
  expect(todayBasis(request({ ledger, coinsNow })).spot).toMatchObject({ takenOut: '0' });
});
