import { afterEach, expect, test, vi } from 'vitest';
import { formatHoldEnd, holdActive, readWithdrawalHold } from './withdrawalHold';

const DATE = 'Thu, 17 Dec 2026 15:00:00 GMT';
const NOW = Date.parse(DATE);
const UNTIL = '2026-12-18T15:00:00.000Z';

afterEach(() => vi.unstubAllGlobals());

const answering = (body: unknown, headers: Record<string, string> = { Date: DATE }, status = 200) =>
  vi.stubGlobal('fetch', async () => Response.json(body, { headers, status }));

test('a hold is dated by the answer that tells it, not by the phone', async () => {
  vi.spyOn(Date, 'now').mockReturnValue(NOW + 7 * 86_400_000);
  answering({ withdrawalHoldUntil: UNTIL });
  const reading = await readWithdrawalHold();
  expect(reading).toEqual({ ok: true, until: UNTIL, now: NOW });
  expect(reading.ok && holdActive(reading.until, reading.now)).toBe(true);
  vi.restoreAllMocks();
});

test.each([
  ['no hold', { withdrawalHoldUntil: null }, {}, 200, true],
  ['no field', { profile: {} }, { Date: DATE }, 200, false],
  ['a number', { withdrawalHoldUntil: 0 }, { Date: DATE }, 200, false],
  ['no time', { withdrawalHoldUntil: 'soon' }, { Date: DATE }, 200, false],
  ['a hold without a date', { withdrawalHoldUntil: UNTIL }, {}, 200, false],
  ['no record', [], { Date: DATE }, 200, false],
  ['a refusal', { withdrawalHoldUntil: null }, { Date: DATE }, 500, false],
])('%s is known: %s', async (_, body, headers, status, isKnown) => {
  answering(body, headers as Record<string, string>, status);
  expect((await readWithdrawalHold()).ok).toBe(isKnown);
});

test.each([
  [UNTIL, true],
  [DATE, false],
  ['', false],
  ['soon', false],
  [null, false],
  [NOW + 1e9, false],
])('a hold until %o is active: %s', (until, isActive) => {
  expect(holdActive(until, NOW)).toBe(isActive);
});

test('the end of a hold is written in the language, and any text without a time as it is', () => {
  const local = '2026-12-18T15:04:00';
  expect(formatHoldEnd(local, 'en')).toMatch(/^Dec 18, 2026, 3:04\sPM$/);
  expect(formatHoldEnd(local, 'no such language')).toBe('2026-12-18 15:04');
  expect(formatHoldEnd('soon', 'en')).toBe('soon');
});
