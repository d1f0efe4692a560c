import { expect, test } from 'vitest';
import { isUsEquitySymbol } from './isUsEquitySymbol';
import { usMarketSession } from './usMarketSession';

test.each([
  // The first Monday of daylight time, and the first one after it
  ['2026-03-09T13:29Z', 'premarket', '2026-03-09T13:30Z'],
  ['2026-03-09T13:30Z', 'open', '2026-03-09T20:00Z'],
  ['2026-11-02T14:30Z', 'open', '2026-11-02T21:00Z'],
  // A day that closes early
  ['2026-11-27T17:59Z', 'open early', '2026-11-27T18:00Z'],
  ['2026-11-27T18:00Z', 'afterhours early', '2026-11-28T01:00Z'],
  ['2026-04-03T04:00Z', 'holiday', '2026-04-06T08:00Z'],
  ['2026-04-04T03:59Z', 'holiday', '2026-04-06T08:00Z'],
  ['2026-04-02T00:30Z', 'overnight', '2026-04-02T08:00Z'],
  ['2026-12-25T12:00Z', 'holiday', '2026-12-28T09:00Z'],
  ['2027-12-24T12:00Z', 'holiday', '2027-12-27T09:00Z'],
  // Over New Year and a weekend
  ['2027-01-01T03:00Z', 'overnight', '2027-01-04T09:00Z'],
  // Over the change of the clocks
  ['2026-03-07T12:00Z', 'weekend', '2026-03-09T08:00Z'],
  ['2026-10-31T12:00Z', 'weekend', '2026-11-02T09:00Z'],
  // Beyond the calendar
  ['2028-12-25T15:00Z', 'open', '2028-12-25T21:00Z'],
])('at %s the US market is %s until %s', (at, state, until) => {
  const session = usMarketSession(Date.parse(at));
  const told = session.state === 'closed' ? session.reason : session.state;
  expect(session.earlyClose ? `${told} early` : told).toBe(state);
  expect(session.nextChangeMs).toBe(Date.parse(until));
});

const TAGS = new Map([
  ['SMSN', { category: 'stock', region: 'KR' }],
  ['SP500', { category: 'index' }],
  ['TSLA', { region: 'US' }],
  ['ODD', { session: 'us-equity' }],
  ['GOLD', { category: 'commodity' }],
] as const);

test.each([
  ['TSLA', false],
  ['', false],
  ['xyz:tsla', true],
  ['abc:TSLA', false],
  ['xyz:SMSN', false],
  ['abc:SP500', true],
  ['abc:ODD', true],
  ['xyz:GOLD', false],
])('%s follows a US stock: %s', (symbol, isUs) => {
  expect(isUsEquitySymbol(symbol, TAGS)).toBe(isUs);
});
