import type { VenuePosition } from '@contract/venue';
import { describe, expect, test } from 'vitest';
import { sentPosition } from '../testing/accountAnswers';
import { parseIsolatedMargin, parseLanePosition, parseVenuePositionMeta } from './positions';

const listOf = (...positions: VenuePosition[]) => positions.map((position) => ({ position }));
const isolated = { type: 'isolated', value: 5 } as const;

describe('positions', () => {
  test('are read as they stand; flat ones are left out', () => {
    const sent = listOf(
      sentPosition({ coin: 'ETH', szi: '0' }),
      sentPosition({ szi: '-0.5', leverage: isolated, unrealizedPnl: 'x' }),
    );
    expect(parseVenuePositionMeta(sent)).toEqual([
      {
        coin: 'BTC',
        isolated: true,
        leverage: 5,
        marginUsed: 2500,
        positionValue: 50_000,
        szi: -0.5,
        entryPx: 90_000,
        liquidationPx: 70_000,
        cumFundingSinceOpen: 1.5,
      },
    ]);
  });

  test.each([
    [null, null],
    ['0', undefined],
    ['-5', undefined],
  ])('a liquidation price of %s reads %s', (liquidationPx, price) => {
    const [position] = parseVenuePositionMeta(listOf(sentPosition({ liquidationPx })));
    expect(position!.liquidationPx).toBe(price);
  });
});

test('one position is found among the others for routing and for its margin', () => {
  const sent = listOf(sentPosition(), sentPosition({ coin: 'SOL', leverage: isolated }));
  expect(parseLanePosition(sent, 'BTC')).toEqual({
    coin: 'BTC',
    szi: 0.5,
    mode: 'cross',
    leverage: 20,
    positionValue: 50_000,
    marginUsed: 2500,
  });
  expect(parseIsolatedMargin(sent, 'SOL')).toEqual({
    coin: 'SOL',
    szi: 0.5,
    marginUsed: 2500,
    unrealizedPnl: 5000,
    markNotional: 50_000,
    liquidationPx: 70_000,
    leverage: 5,
  });
  expect(parseIsolatedMargin(sent, 'BTC')).toBeNull();
  expect(parseLanePosition(sent, 'ETH')).toBeNull();
});

test.each([
  ['another position cannot be read', [...listOf(sentPosition()), {}]],
  ['the mode is unknown', listOf(sentPosition({ leverage: { value: 3 } as never }))],
  ['the size is no text', listOf(sentPosition({ szi: null as never }))],
])('nothing is told of a position when %s', (_, sent) => {
  expect(() => parseLanePosition(sent, 'BTC')).toThrow('clearinghouseState: unrecognized answer');
  expect(() => parseIsolatedMargin(sent, 'BTC')).toThrow('unrecognized answer');
});
