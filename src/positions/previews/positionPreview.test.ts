import type { ServerPositionRow } from '@contract/backend';
import { expect, test } from 'vitest';
import { marginHealthFromPositions, rankByLiqProximity } from './marginHealth';
import { positionToPreview } from './positionPreview';

const row = (id: string, change: Partial<ServerPositionRow> = {}): ServerPositionRow => ({
  id,
  symbol: 'BTC',
  side: 'long',
  status: 'open',
  size: '1',
  entryPrice: '95',
  markPrice: '100',
  liquidationPrice: '80',
  notional: '100',
  collateral: '20',
  leverage: '5',
  unrealizedPnl: '5',
  realizedPnl: '0',
  ...change,
});

test('a preview holds what is known, and nothing in place of what is not', () => {
  const full = row('a', { side: 'short', takeProfit: '70', stopLoss: '', copiedFrom: 'ann' });
  expect(positionToPreview(full, new Map([['BTC', 0.0001]]))).toEqual({
    id: 'a',
    symbol: 'BTC',
    side: 'short',
    leverage: 5,
    unrealizedPnl: 5,
    pnlPct: 25,
    notional: 100,
    entryPrice: 95,
    liquidationPrice: 80,
    fundingRate: 0.0001,
    marginLevel: 'caution',
    takeProfit: 70,
    stopsNeedConfirmation: false,
    copiedFrom: 'ann',
  });
  const bare = { leverage: '', entryPrice: '', liquidationPrice: '', collateral: '0' };
  expect(positionToPreview(row('b', bare), new Map())).toEqual({
    id: 'b',
    symbol: 'BTC',
    side: 'long',
    unrealizedPnl: 5,
    notional: 100,
    marginLevel: 'healthy',
    stopsNeedConfirmation: false,
  });
});

test('the position nearest to liquidation stands first, and tells how the account is', () => {
  const unknown = row('unknown', { liquidationPrice: '' });
  const closed = row('closed', { status: 'closed', liquidationPrice: '99' });
  const positions = [unknown, row('far'), closed, row('near', { liquidationPrice: '92' })];
  expect(rankByLiqProximity(positions).map(({ id }) => id)).toEqual(['near', 'far', 'unknown']);
  expect(marginHealthFromPositions(positions)).toBe('danger');
  expect(marginHealthFromPositions([row('far')])).toBe('caution');
  expect(marginHealthFromPositions([closed, unknown])).toBe('healthy');
  expect(marginHealthFromPositions([])).toBe('healthy');
});
