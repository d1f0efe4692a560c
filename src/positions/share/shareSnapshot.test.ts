import { expect, test } from 'vitest';
import { t } from '@/i18n/translator';
import {
  buildShareText,
  cardFigures,
  fmtCardPnl,
  type PositionShareSnapshot,
} from './shareSnapshot';

const open: PositionShareSnapshot = {
  symbol: 'BTC',
  side: 'long',
  leverage: 10,
  pnl: 1234.5,
  roi: 12.345,
  entryPx: 96_990,
  lastPx: 97_012,
  szDecimals: 5,
  takenAtMs: 0,
};
const closed = { ...open, leverage: null, roi: NaN, closed: { avgClosePx: 97_100 } };
const spot = { ...open, symbol: 'HYPE', spot: { pair: 'HYPE/USDC', base: 'HYPE', total: 12.5 } };

test.each([
  [1_234_567.891, '+1,234,567.89'],
  [-0.5, '−0.50'],
  [0, '0.00'],
  [NaN, '—'],
])('a profit of %d reads %s', (pnl, text) => {
  expect(fmtCardPnl(pnl)).toBe(text);
});

test('both figures: of an open position the return is the large one, of a closed one the profit', () => {
  const texts = (snapshot: PositionShareSnapshot) => {
    const { hero, secondary } = cardFigures(snapshot, 'both');
    return [hero.text, secondary?.text];
  };
  expect(texts(open)).toEqual(['+12.35%', '+1,234.50']);
  expect(texts(closed)).toEqual(['+1,234.50', '--']);
});

test.each([
  [open, 'BTCUSDC Perpetual Long 10x · PNL +1,234.50 USDC · Entry 96,990 · Last 97,012 — url'],
  [
    closed,
    'BTCUSDC Perpetual Long · Closed · PNL +1,234.50 USDC · Entry 96,990 · Avg. Close 97,100 — url',
  ],
  [
    spot,
    'HYPE/USDC Spot · Holding 12.5 HYPE · PNL +1,234.50 USDC · Cost 96,990 · Last 97,012 — url',
  ],
])('%o reads %s', (snapshot, text) => {
  expect(buildShareText(snapshot, 'pnl', 'url', t)).toBe(text);
});
