import type { NotificationData, NotificationRecord } from '@contract/backend';
import { expect, test } from 'vitest';
import { t } from '@/i18n/translator';
import { fmtSignedAmount } from './notificationFacts';
import { categoryOf } from './notificationLook';
import { tapRouteOf, targetOf } from './notificationTargets';
import { renderNotification } from './notificationText';

test.each([
  ['-4', '−$4'],
  ['12.345', '+$12.35'],
  ['-0.004', '+$0'],
  ['−12.05', '−$12.05'],
  ['+99.995', '+$100'],
  ['12.30', '+$12.3'],
  ['100', '+$100'],
  ['1.', null],
  ['1e3', null],
  ['', null],
])('an amount of %j reads %s', (text, shown) => {
  // Between the sign and the sum no line may end.
  expect(fmtSignedAmount(text)).toBe(shown && shown.replace('$', '\u2060$$'));
});

const fill = { coin: 'BTC', side: 'B', sz: '0.5', px: 68000 };
const alert = { symbol: 'xyz:TSLA', pair: 'TSLAUSDC', priceType: 'Mark', valueText: '812.5' };

test.each<[string, NotificationData, string | null]>([
  [
    'trade.filled',
    { ...fill, pnl: '184.204' },
    'Your BTC buy order has been filled: 0.5 @ 68000. Realized PnL: +\u2060$184.2.',
  ],
  [
    'trade.filled',
    { ...fill, oid: 7, pnl: '184.204' },
    'Your BTC buy order has been filled: 0.5 @ 68000. Position closed. Realized PnL: +\u2060$184.2.',
  ],
  ['trade.filled', { ...fill, pnl: 'a lot' }, null],
  [
    'trade.filled',
    { ...fill, dir: 'Open Short', unfilledSz: 0 },
    'Your BTC short order has been filled: 0.5 @ 68000. 0 unfilled, canceled.',
  ],
  [
    'trade.filled',
    { ...fill, coin: 'SOL', px: '0.512345678912' },
    'Your SOL buy order has been filled: 0.5 @ 0.5123.',
  ],
  [
    'trade.sl_triggered',
    { ...fill, px: '96973.123456789012' },
    'Your BTC stop-loss order has been executed: 0.5 @ 96973.',
  ],
  [
    'trade.sl_triggered',
    { ...fill, pnl: '-104.5', unfilledSz: '2.5' },
    'Your BTC stop-loss order has been executed: 0.5 @ 68000. Realized PnL: −\u2060$104.5. 2.5 unfilled, canceled.',
  ],
  [
    'trade.filled',
    { ...fill, coin: 'xyz:NOVA' },
    'Your NOVA buy order has been filled: 0.5 @ 68000.',
  ],
  ['trade.filled', { ...fill, coin: '@107', assetClass: 'spot' }, null],
  [
    'trade.filled',
    { ...fill, coin: '@107', assetClass: 'spot', pairIndex: 107 },
    'Your HYPE/USDC buy order has been filled: 0.5 @ 68000.',
  ],
  ['trade.filled', { coin: 'BTC', sz: '0.5', px: ' ', side: 'buy' }, null],
  [
    'risk.margin_warning',
    { usagePct: '85' },
    'Margin usage is 85%. Add funds or reduce your positions.',
  ],
  [
    'money.deposit_detected',
    { amount: '3', belowMin: true as never },
    '3 USDC arrived — it will be tradeable shortly.',
  ],
  [
    'money.deposit_detected',
    { amount: '3', belowMin: '1', minUsd: '5', needUsd: '2' },
    '3 USDC arrived. Send 2 USDC more to reach the 5 USDC minimum.',
  ],
  [
    'trade.canceled',
    { ...fill, status: 'minTradeNtlRejected' },
    'Your BTC buy order has been rejected: 0.5. Below the minimum order value.',
  ],
  [
    'trade.canceled',
    { ...fill, status: 'lotRejected' },
    'Your BTC buy order has been rejected: 0.5. Size not on the lot size.',
  ],
  [
    'trade.canceled',
    { ...fill, side: 'sell', status: 'marketOrderNoLiquidityRejected' },
    'Your BTC sell order has been rejected: 0.5. No liquidity for a market order. If it was your stop, the position is still open.',
  ],
  [
    'trade.canceled',
    { ...fill, side: 'sell', status: 'iocCancelRejected' },
    'Your BTC sell order has been rejected: 0.5. Nothing to fill at that price. If it was your stop, the position is still open.',
  ],
  [
    'trade.canceled',
    { ...fill, coin: 'HYPE', assetClass: 'spot', status: 'iocCancelRejected' },
    'Your HYPE buy order has been rejected: 0.5. Nothing to fill at that price.',
  ],
  ['trade.canceled', { ...fill, status: 'canceled' }, 'Your BTC buy order has been canceled: 0.5.'],
  [
    'trade.canceled',
    { ...fill, sz: '0.0', status: 'reduceOnlyCanceled' },
    'Your BTC buy order has been canceled. Reduce-only: nothing left to reduce.',
  ],
  ['trade.canceled', { coin: 'BTC', side: 'buy', status: 'canceled' }, null],
  [
    'trade.twap_done',
    { coin: 'xyz:TSLA', status: 'Finished', side: 'a', sz: '3', minutes: 30 },
    'Sold 3 TSLA over 30 min',
  ],
  ['trade.twap_done', { coin: 'BTC', status: 'error' }, 'BTC ended: Error'],
  [
    'trade.twap_done',
    { ...fill, sz: '0.02', status: 'error', reason: 'Insufficient margin to place order.' },
    'BTC ended: Not enough margin · Bought 0.02 BTC',
  ],
  ['trade.twap_done', { coin: 'BTC', status: 'running' }, null],
  [
    'market.sharp_move',
    { coin: 'BTC', dir: 'UP', pct: '5', px: '1', windowMin: 60 },
    'BTC rose 5% in the past hour. Latest price: 1.',
  ],
  [
    'market.price_alert',
    { ...alert, alertType: 'price_rises_above', note: 'sell' },
    'TSLA mark price rose above 812.5 · sell',
  ],
  ['market.price_alert', { ...alert, alertType: 'change_over', priceText: '5%' }, null],
  ['money.deposit_credited', { amount: '5' }, null],
  ['toString', {}, null],
])('%s with %o says: %s', (type, data, body) => {
  const spotPairName = (index: number) => (index === 107 ? 'HYPE/USDC' : null);
  const szDecimalsOf = (coin: string) => (coin === 'SOL' ? 2 : undefined);
  const text = renderNotification(type, data, t, {
    spotPairName,
    szDecimalsOf,
    hasClosed: (oid) => oid === '7',
  });
  expect(text?.body ?? null).toBe(body);
});

test.each([
  ['order_filled', 'trade'],
  ['risk.new', 'risk'],
  ['weather.rain', 'custom'],
  ['.trade', 'custom'],
  ['trade', 'custom'],
])('%s belongs to %s', (type, category) => {
  expect(categoryOf(type)).toBe(category);
});

const row = (type: string, data?: NotificationData): NotificationRecord => ({
  id: 'a b',
  type,
  title: '',
  body: '',
  data,
  read: false,
  createdAt: '',
});
const DETAILS = '/notification-detail?id=a%20b';

test.each<[string, NotificationData | undefined, string | null, string]>([
  ['market.delisting', { symbol: 'xyz:SKHX' }, '/qelmarket/xyz:SKHX', '/qelmarket/xyz:SKHX'],
  ['market.delisting', { coin: '', symbol: 'BTC' }, null, DETAILS],
  [
    'market.delisting',
    { symbol: '../qwithdraw-confirm?dest=0x1&amount=5' },
    '/qelmarket/../qwithdraw-confirm',
    '/qelmarket/../qwithdraw-confirm',
  ],
  ['trade.filled', { assetClass: 'spot', pairIndex: 0, coin: 'PURR' }, '/qelspot/0', '/qelspot/0'],
  ['trade.filled', { assetClass: 'spot', coin: 'PURR' }, null, DETAILS],
  [
    'money.withdrawal_failed',
    { deeplink: '/qwithdraw?x=1', withdrawalId: 'a c' },
    '/qwithdraw-detail?id=a%20c',
    '/qwithdraw-detail?id=a%20c',
  ],
  ['money.withdrawal_failed', undefined, '/qwithdraw-history', '/qwithdraw-history'],
  ['money.deposit_credited', {}, '/qassets', '/qassets'],
  ['custom.announcement', { deeplink: '/notifications' }, '/notifications', DETAILS],
  ['custom.announcement', { deeplink: '/dev/states' }, '/dev/states', DETAILS],
  ['custom.announcement', { deeplink: '/qpnl' }, '/qpnl', '/qpnl'],
  ['custom.announcement', { deeplink: '//elsewhere' }, null, DETAILS],
  ['custom.announcement', { deeplink: '/qfutures?px=9&amt=5' }, '/qfutures', '/qfutures'],
])('a tap on %s with %o aims at %s and opens %s', (type, data, target, route) => {
  expect(targetOf(row(type, data))).toBe(target);
  expect(tapRouteOf(row(type, data))).toBe(route);
});
