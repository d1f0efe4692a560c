import { expect, test } from 'vitest';
import { t } from '@/i18n/translator';
import { userMessage } from '@/i18n/userMessage';
import type { VenueOrderResult } from '../outcome/orderResult';
import { parseOrderStatusAnswer } from '../outcome/orderStatus';
import { priorIntentError } from './priorIntentError';

const ended = (status: string, sz: string) =>
  parseOrderStatusAnswer(
    { status: 'order', order: { status, order: { oid: 7, cloid: '0x1', origSz: '3', sz } } },
    '0x1',
  )!;
const filled: VenueOrderResult = { status: 'filled', oid: 7, avgPx: '', totalSz: '3' };

test.each<['Order' | 'Close' | 'Spot', VenueOrderResult, string]>([
  [
    'Order',
    { ...filled, warning: 'TP/SL not placed: too late' },
    'Your earlier order was filled. No new order was placed — check Positions before ordering again. TP/SL not placed: too late',
  ],
  [
    'Close',
    { status: 'resting', oid: 7 },
    'Your earlier close order is open. No new one was placed — check Open Orders first.',
  ],
  [
    'Order',
    ended('perpMarginRejected', '3'),
    'Your earlier order was not executed (Not enough margin) — tap again to place a new one.',
  ],
  [
    'Order',
    ended('canceled', '2'),
    'Partly filled: 1 of 3. The rest did not fill. Check your position.',
  ],
  [
    'Close',
    ended('marketOrderNoLiquidityRejected', '2'),
    'Partly filled: 1 of 3. The rest did not fill (No liquidity for a market order). Check your position.',
  ],
  ['Spot', ended('canceled', '2'), 'Partly filled: 1 of 3. The rest did not fill. Check Holdings.'],
  [
    'Spot',
    { status: 'error', message: 'Insufficient spot balance asset=10107' },
    'Your earlier order was not executed (Not enough spot balance) — tap again to place a new one.',
  ],
  [
    'Spot',
    filled,
    'Your earlier Spot order was already executed at the venue — nothing new was placed. Check Holdings, then tap again if you want another order.',
  ],
])('%s: %o', (kind, result, says) => {
  expect(userMessage(priorIntentError(kind, result), t)).toBe(says);
});
