/*
 * Checks how a position's profit is split into its parts, and which parts become null when its
 * fills or funding are not all known.
 */
import { expect, test } from 'vitest';
import { parseUserFills } from '@/venue/history/fills';
import { sentFill } from '@/venue/testing/accountAnswers';
import { positionPnlBreakdown, type FillHistoryState } from './positionPnlBreakdown';

const opening = sentFill({ time: 5, startPosition: '0', sz: '2', fee: '3', builderFee: '1' });
const part = sentFill({ time: 6, startPosition: '2', sz: '1', side: 'A', closedPnl: '40' });
const rest = sentFill({ time: 7, startPosition: '1', sz: '1', side: 'A', closedPnl: '50' });

const breakdown = (history: FillHistoryState, fundingPaid?: number) =>
  positionPnlBreakdown({ history, coin: 'BTC', unrealized: 10, fundingPaid });
/**
 * Cases list fills the oldest first; they are reversed because the venue sends the newest first.
 */
const ready = (...sent: (typeof opening)[]): FillHistoryState => ({
  state: 'ready',
  fills: parseUserFills(sent.reverse(), '0xa'),
});

test('profit, fees and funding add up', () => {
  // The second fill's default fee of 4.05 joins the opening's 3 to make 7.05. Net is 10 + 40 -
  // 7.05 - 2 = 40.95, so funding paid counts as a cost.
  expect(breakdown(ready(opening, part), 2)).toEqual({
    unrealized: 10,
    fundingPaid: 2,
    realized: 40,
    fees: 7.05,
    venueFees: 5.15,
    builderFees: 1.9,
    net: 40.95,
    openedAt: 5,
    history: 'ready',
  });
  expect(breakdown(ready(opening, part))).toMatchObject({ net: null, realized: 40 });
});

// The first row ends at a position of 0, and the second starts at 2 with no fill leading there.
test.each([
  ['of the trade before', ready(opening, part, rest), 'truncated'],
  ['without the opening', ready(part), 'truncated'],
  ['not there yet', { state: 'loading' }, 'loading'],
  ['not to be had', { state: 'error' }, 'unavailable'],
] as const)('fills %s say nothing of a position', (_, history, told) => {
  expect(breakdown(history, 2)).toMatchObject({
    unrealized: 10,
    fundingPaid: 2,
    realized: null,
    net: null,
    openedAt: null,
    history: told,
  });
});
