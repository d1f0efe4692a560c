import { expect, test } from 'vitest';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import { fmtTokenAmount } from './fmtTokenAmount';
import { deriveSpotHoldings, spotHoldingPnlPct, visibleSpotHoldings } from './spotHoldings';

const balance = (token: number, total: number, entryNtl = 0, hold = 0) => ({
  coin: `T${token}`,
  token,
  total,
  hold,
  entryNtl,
  totalText: String(total),
  holdText: String(hold),
});
const PAIRS = new Map(
  [3, 4, 5].map((token) => [token, { index: token * 10, markPx: 2 } as SpotMarket]),
);

test('what is worth most comes first, and what has no price last', () => {
  const holdings = deriveSpotHoldings(
    [balance(9, 1000), balance(8, 1), balance(5, 3, 5), balance(4, 3), balance(0, 7, 0, 2)],
    PAIRS,
  );
  expect(holdings.map(({ token }) => token)).toEqual([0, 4, 5, 8, 9]);
  expect(holdings[0]).toMatchObject({ usdcValue: 7, available: 5, costPrice: null });
  expect(holdings[2]).toMatchObject({ usdcValue: 6, unrealized: 1, pairIndex: 50 });
  expect(spotHoldingPnlPct(holdings[2]!)).toBe(20);
  expect(spotHoldingPnlPct(holdings[1]!)).toBeNull(); // received, not bought
});

test('what has no known worth is never hidden as small', () => {
  const holdings = deriveSpotHoldings(
    [balance(0, 0.5), balance(3, 0.4), balance(4, 0.5), balance(5, 0), balance(9, 0.01)],
    PAIRS,
  );
  const tokens = (isSmallHidden: boolean) =>
    visibleSpotHoldings(holdings, isSmallHidden).map(({ token }) => token);
  expect(tokens(true)).toEqual([4, 9]);
  expect(tokens(false)).toEqual([4, 3, 0, 9]);
});

test.each([
  [1234.5, '1,234.5'],
  [0.00012345, '0.00012345'],
  [5, '5'],
  [-0.5, '−0.5'],
  [NaN, '—'],
])('an amount of %s reads %s', (amount, text) => {
  expect(fmtTokenAmount(amount)).toBe(text);
});
