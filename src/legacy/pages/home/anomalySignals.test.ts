import { expect, test } from 'vitest';
import type { AssetRow } from '@/markets/rows/assetRow';
import { signalsFromAssets } from './anomalySignals';

const row = (symbol: string, figures: Partial<AssetRow>): AssetRow => ({
  symbol,
  name: symbol,
  price: 100,
  change24hPct: 0,
  isFavorite: false,
  ...figures,
});
const chips = (...rows: AssetRow[]) => signalsFromAssets(rows).map(({ chip }) => chip);

test.each([
  [{ change24hPct: 5 }, ['A up 5.00% in 24h', 'A ▲5.0%']],
  [{ change24hPct: 6.249 }, ['A up 6.25% in 24h', 'A ▲6.2%']],
  [{ change24hPct: -12.5 }, ['A down 12.50% in 24h', 'A ▼12.5%']],
  [{ change24hPct: 4.999 }, []],
  [{ change24hPct: NaN }, []],
  [{ fundingRate: -0.0001 }, ['A funding is negative', 'A funding ▼']],
  [{ fundingRate: 0 }, []],
  [{ openInterest: 16, volume: 10 }, ['A open interest is elevated', 'A OI ▲']],
  [{ openInterest: 15, volume: 10 }, []],
  [{ openInterest: 15 }, []],
  [{ openInterest: 0, volume: 0 }, []],
])('%o tells %j', (figures, texts) =>
  expect(
    signalsFromAssets([row('A', figures)]).flatMap(({ sentence, chip }) => [sentence, chip]),
  ).toEqual(texts),
);

test('of each kind the strongest come first, and no more than a few', () => {
  const moves = [6, -9, 7, 5].map((pct, i) => row(`M${i}`, { change24hPct: pct }));
  expect(chips(...moves)).toEqual(['M1 ▼9.0%', 'M2 ▲7.0%', 'M0 ▲6.0%']);
  const others = [
    row('F1', { fundingRate: -0.001, openInterest: 9, volume: 0 }),
    row('F2', { fundingRate: -0.003, openInterest: 20, volume: 10 }),
    row('F3', { fundingRate: -0.002, openInterest: 7, volume: 0 }),
  ];
  expect(chips(...others)).toEqual(['F2 funding ▼', 'F3 funding ▼', 'F1 OI ▲', 'F3 OI ▲']);
});
