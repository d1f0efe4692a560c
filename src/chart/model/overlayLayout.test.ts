/*
 * Checks what is laid over the prices: lines of waiting orders, badges of fills, the liquidation
 * price, and how a price label gets out of a badge's way. One chart model is built once and
 * shared, and `layout` puts orders and fills on it, so a case tells only what sets its rows apart.
 * Fills pass through the real grouping into markers first, which makes the badge test cover both
 * steps.
 */
import { expect, test } from 'vitest';
import type { VenuePositionMeta } from '@/venue/account/positions';
import type { UserFill } from '@/venue/history/fills';
import type { BasicOrderRow, TriggerOrderRow } from '@/venue/orders/openOrderRows';
import { groupFillsToOrderMarkers } from '../overlays/fillMarkers';
import { venueLivePnl } from '../overlays/positionChips';
import { START } from '../testing/candles';
import { modelInput } from '../testing/modelInput';
import { buildChartModel } from './chartModel';
import { clearOfBadges, layoutChartOverlays, type BadgeLayout } from './overlayLayout';

const input = modelInput();
const model = buildChartModel(input)!;
const NOW = (START + 300 * 3600) * 1000;

/**
 * The cast lets a row carry only the fields that matter here; code that comes to read another
 * field would find it undefined.
 */
const basic = (changes: Partial<BasicOrderRow>) =>
  ({
    oid: 1,
    coin: 'BTC',
    isBuy: true,
    orderType: 'Limit',
    execution: 'limit',
    limitPx: '380',
    sz: '1234.5',
    timestamp: 1,
    ...changes,
  }) as BasicOrderRow;
const trigger = (changes: Partial<TriggerOrderRow>) =>
  ({
    ...basic({}),
    orderType: 'Stop Market',
    execution: 'market',
    triggerPx: '370',
    ...changes,
  }) as TriggerOrderRow;
const fill = (changes: Partial<UserFill>) =>
  ({ coin: 'BTC', side: 'B', px: 100, sz: 1, oid: 1, dir: 'Open Long', ...changes }) as UserFill;

function layout(rows: BasicOrderRow[], triggers: TriggerOrderRow[], fills: UserFill[] = []) {
  // One position stands in every layout, so its liquidation line is there whichever orders are
  // passed.
  const position = { szi: 1, liquidationPx: 360, unrealizedPnl: 5 } as VenuePositionMeta;
  return layoutChartOverlays({
    model,
    candles: input.candles,
    axisStep: 3600,
    isExpired: false,
    overlays: {
      basicRows: rows,
      triggers,
      markers: groupFillsToOrderMarkers(fills, 'BTC', NOW),
      position,
      szDecimals: 4,
    },
    coin: 'BTC',
    decimals: 1,
    texts: { limit: 'Limit', order: 'Order', pnl: 'PNL', liq: 'Liq.' },
  });
}

test('orders that wait for a price in view have a line, those about to fill have none', () => {
  const { orders, liq } = layout(
    [
      basic({}),
      basic({ oid: 2, coin: 'ETH' }),
      basic({ oid: 3, execution: 'market' }),
      basic({ oid: 4, limitPx: '1' }),
      basic({ oid: 5, limitPx: 'x' }),
    ],
    [
      trigger({ oid: 6, sz: '0.0', isPositionTpsl: true, timestamp: 2 }),
      trigger({ oid: 7, pendingParentOid: 1 }),
    ],
  );
  // Order 6 comes first because its timestamp is newer, and its size of zero is left out of the
  // chip. The others drop out for another coin, an execution at market, a price out of view, an
  // unreadable price, and a parent order still pending.
  expect(orders.map(({ oid, chipText, priceText }) => [oid, chipText, priceText])).toEqual([
    [6, 'Stop Market', '370.0'],
    [1, 'Limit 1,234.5', '380.0'],
  ]);
  expect(liq?.text).toBe('Liq. 360.0');
});

test('of many orders the newest ten are drawn', () => {
  // Shifting the index gives each two neighbours one timestamp: 10 and 11 both have 5. The
  // expected order shows that the higher oid wins such a tie, and that 0 and 1, the oldest, are
  // left out.
  const many = Array.from({ length: 12 }, (_, i) => basic({ oid: i, timestamp: i >> 1 }));
  expect(layout(many, []).orders.map(({ oid }) => oid)).toEqual([11, 10, 9, 8, 7, 6, 5, 4, 3, 2]);
});

test('each candle shows the first order of either side that opened or added', () => {
  const hour = (hours: number) => (START + hours * 3600) * 1000;
  const { badges } = layout(
    [],
    [],
    [
      fill({ oid: 1, time: hour(290.9) }),
      fill({ oid: 2, time: hour(290.2) }),
      fill({ oid: 3, time: hour(290.5), side: 'A', dir: 'Open Short' }),
      fill({ oid: 4, time: hour(291), side: 'A', dir: 'Close Long' }),
      fill({ oid: 5, time: hour(292), dir: 'Liquidated Cross Short' }),
      fill({ oid: 6, time: hour(10) }),
      fill({ oid: 7, time: hour(299.5) }),
    ],
  );
  // Orders 1 and 2 fall in the candle of hour 290, and 2 is shown since it was filled earlier,
  // although it is listed later. The sell of order 3 has a badge of its own there. Closing,
  // liquidated and out-of-view fills have none.
  expect(badges.map(({ key }) => key)).toEqual(['s3', 'b2', 'b7']);
  // A badge's x is its left edge, 7 short of the candle's centre. Subtracting `start` turns the
  // index among all candles into one in view.
  expect(badges[0]!.x + 7).toBeCloseTo(model.xAt(290 - model.start), 6);
});

test.each([
  [2, 110, 25],
  [-2, 110, -15],
  [2, undefined, 5],
])('a position of %d at a mark of %s has brought %d', (szi, mark, pnl) => {
  const position = { szi, positionValue: 200, unrealizedPnl: 5 } as VenuePositionMeta;
  // A value of 200 for a size of 2 means a price of 100, at which the profit was 5. At 110 a long
  // has gained 20 more, which makes 25, and a short has lost 20, which makes -15. Without a mark
  // the 5 stays.
  expect(venueLivePnl(position, mark)).toBe(pnl);
});

test.each([
  ['nothing', [], 40, 'up', [100, 40]],
  ['a badge', [[93, 38]], 40, 'up', [100, 23]],
  [
    'two badges',
    [
      [93, 38],
      [100, 24],
    ],
    40,
    'up',
    [100, 9],
  ],
  ['one further away', [[140, 38]], 40, 'up', [100, 40]],
  ['a badge at the foot', [[93, 186]], 184, 'down', [69, 184]],
] as const)('a price that would cover %s goes where it is read', (_, at, top, way, [x, free]) => {
  const badges = at.map(([left, height]) => ({ x: left, top: height }) as BadgeLayout);
  // Upwards, the label ends 15 above the badge, 38 to 23, and then 15 above the next, 24 to 9. At
  // the foot a pane of 200 has no room below the badge, so the label keeps its height and moves
  // left, to 24 before the badge's edge.
  expect(clearOfBadges({ x: 100, top }, way, { badges, paneH: 200 })).toEqual({ x, top: free });
});
