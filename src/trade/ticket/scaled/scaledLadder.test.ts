import { expect, test } from 'vitest';
import {
  buildScaledLadder,
  scaledPlacementOrder,
  type ScaledDistribution,
  type ScaledLadderInput,
} from './scaledLadder';
import { validateScaled, type ScaledCheckInput } from './validateScaled';

const input: ScaledLadderInput = {
  lower: 100,
  upper: 110,
  sizeCoin: 1,
  count: 3,
  distribution: 'flat',
  variancePct: 5,
  seed: 12345,
  szDecimals: 2,
};

test.each<[ScaledDistribution, number, string[]]>([
  ['flat', 5, ['0.33', '0.33', '0.34']],
  ['ascending', 5, ['0.22', '0.33', '0.45']],
  ['descending', 5, ['0.45', '0.33', '0.22']],
  ['random', 5, ['0.34', '0.33', '0.33']],
  ['random', 10, ['0.35', '0.32', '0.33']],
])('%s sizes within %d percent', (distribution, variancePct, sizes) => {
  const { rungs, totalSz } = buildScaledLadder({ ...input, distribution, variancePct });
  expect(rungs.map(({ px }) => px)).toEqual(['100', '105', '110']);
  expect(rungs.map(({ sz }) => sz)).toEqual(sizes);
  expect(totalSz).toBe('1');
});

test('no size is lost or added, however it is spread', () => {
  for (const distribution of ['flat', 'ascending', 'descending', 'random'] as const) {
    for (let count = 2; count <= 50; count++) {
      const ladder = buildScaledLadder({
        ...input,
        distribution,
        count,
        seed: count,
        sizeCoin: 7.77,
        upper: 300,
      });
      const steps = ladder.rungs.reduce((sum, { sz }) => sum + Math.round(Number(sz) * 100), 0);
      expect(steps).toBe(777);
    }
  }
});

test('the order nearest to the market goes first', () => {
  const ladder = buildScaledLadder(input);
  expect(scaledPlacementOrder(ladder, 'long')[0]!.px).toBe('110');
  expect(scaledPlacementOrder(ladder, 'short')[0]!.px).toBe('100');
});

const check: ScaledCheckInput = { ...input, leverage: 10, avbl: 1000 };
const market = (side: 'long' | 'short', bid: number, ask: number) => ({
  market: { side, bid, ask },
});

const LONG = { size: 5, side: 'long' } as const;

test.each<[string | null, Partial<ScaledCheckInput>]>([
  [null, {}],
  ['lowerUpper', { lower: 110 }],
  ['lowerTick', { lower: 100.00001 }],
  ['upperTick', { upper: 110.00001 }],
  ['size', { sizeCoin: 0.004 }],
  ['count', { count: 51 }],
  ['rangeTooNarrow', { upper: 100.01, count: 5 }],
  ['rungMin', { sizeCoin: 0.2 }],
  ['crossesBuy', market('long', 109, 110)],
  [null, market('long', 109, 110.01)],
  ['crossesSell', market('short', 100, 101)],
  [null, market('short', 0, 0)],
  ['cost', { avbl: 10.5 }],
  [null, { avbl: 10.505 }],
  [null, { avbl: null }],
  // Selling what is held needs no margin; before the tap nobody knows whether it will be sold.
  [null, { avbl: 0, position: LONG, ...market('short', 90, 91) }],
  ['cost', { avbl: 0, position: LONG, ...market('long', 119, 120) }],
  ['cost', { avbl: 0, position: { ...LONG, size: 0.5 }, ...market('short', 90, 91) }],
  [null, { avbl: 0, position: LONG }],
])('%s: %o', (issue, change) => {
  expect(validateScaled({ ...check, ...change }).issue).toBe(issue);
});
