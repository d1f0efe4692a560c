import { expect, test } from 'vitest';
import { fmtCountdown, msToNextBoundary } from './timeToFunding';

test.each([
  ['2026-05-01T12:00:00.001Z', '00:59:59'],
  ['2026-05-01T13:00:00.000Z', '01:00:00'],
  ['2026-05-01T12:59:59.500Z', '00:00:00'],
  ['2026-05-01T12:17:54.000Z', '00:42:06'],
])('at %s it is %s to the next funding', (now, text) => {
  expect(fmtCountdown(msToNextBoundary(Date.parse(now)))).toBe(text);
});
