import { expect, test } from 'vitest';
import type { SpotHolding } from '@/spot/holdings/spotHoldings';
import type { VenuePositionMeta } from '@/venue/account/positions';
import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import { keptCoinsWorth, keptPositionsWorth } from './keptHoldings';

/** From one size to another, at a price; 1 USDC of fees. */
type Trade = [
  from: number,
  to: number,
  px: number,
  fields?: Partial<Parameters<typeof sentFill>[0]>,
];

const fillsOf = (coin: string, trades: readonly Trade[]) =>
  trades.flatMap(([from, to, px, fields], index) =>
    parseUserFills(
      [
        sentFill({
          coin,
          time: 1000 + index,
          startPosition: String(from),
          sz: String(Math.abs(to - from)),
          side: to > from ? 'B' : 'A',
          px: String(px),
          fee: '1',
          ...fields,
        }),
      ],
      '0xa',
    ),
  );

const position = (szi: number, mark: number) =>
  ({ coin: 'BTC', szi, positionValue: Math.abs(szi) * mark }) as VenuePositionMeta;

const liquidated = { liquidation: { liquidatedUser: '0xa', markPx: '1', method: 'market' } };

// Held were 2 at 100 when the history was read; now they stand at 110.
test.each<[what: string, now: number, trades: Trade[], brought: number | null]>([
  ['held on', 2, [], 20],
  ['closed', 0, [[2, 0, 110]], 19],
  ['sold in part', 0.5, [[2, 1, 105], [1, 0.5, 106]], 5 + 3 - 2 + 5], // prettier-ignore
  ['trades that the size does not know yet', 1, [[2, 1, 105], [1, 0, 1]], 5 - 1 + 10], // prettier-ignore
  ['none of them', 2, [[2, 1, 105]], 20],
  ['turned around', -1, [[2, -1, 108]], 16 - 2 - 1],
  ['bought more', 3, [[2, 3, 104]], 20 + 6 - 1],
  ['one that the history knows already', 1, [[3, 2, 1], [2, 1, 105]], 5 - 1 + 10], // prettier-ignore
  ['a trade is missing', 0, [[2, 1.5, 105], [1, 0, 105]], null], // prettier-ignore
  ['no trade explains it', 1, [], null],
  ['a liquidation', 0, [[2, 0, 90, liquidated]], null],
])('what a position has brought: %s', (_, now, trades, brought) => {
  const worth = keptPositionsWorth(
    [{ coin: 'BTC', szi: 2, value: 200 }],
    now === 0 ? [] : [position(now, 100)],
    new Map([['BTC', 110]]),
    fillsOf('BTC', trades),
  );
  expect(worth.isWhole).toBe(brought !== null);
  expect(worth.now - worth.then).toBeCloseTo(brought ?? 0);
});

test('a position opened and closed between two reads counts, and one without a value does not', () => {
  const atRead = [{ coin: 'SOL', szi: 1, value: NaN }];
  const fills = fillsOf('BTC', [[0, 2, 100], [2, 0, 110]]); // prettier-ignore
  const worth = keptPositionsWorth(atRead, [{ ...position(1, 9), coin: 'SOL' }], new Map(), fills);
  expect(worth).toEqual({ then: 0, now: 18, isWhole: true });
});

const hype = (total: number, markPx: number) =>
  ({ token: 150, pairIndex: 107, total, markPx }) as SpotHolding;

test.each<[what: string, now: SpotHolding[], trades: Trade[], brought: number | null]>([
  ['held on', [hype(2, 21)], [], 2],
  ['sold', [], [[2, 0, 21]], 2 - 1],
  ['bought, with the fee in the coin', [hype(2.99, 21)], [[2, 3, 20, { fee: '0.01', feeToken: 'HYPE' }]], 2.99 * 21 - 40 - 20], // prettier-ignore
  ['arrived from elsewhere', [hype(3, 21)], [], null],
])('what a coin has brought: %s', (_, now, trades, brought) => {
  const worth = keptCoinsWorth([hype(2, 20)], now, fillsOf('@107', trades));
  expect(worth.isWhole).toBe(brought !== null);
  expect(worth.now - worth.then).toBeCloseTo(brought ?? 0);
});
