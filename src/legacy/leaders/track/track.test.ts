import { expect, test } from 'vitest';
import { fmtFillTime } from './fillTime';
import { receiptsLine } from './receiptsLine';

test.each([
  [{ verifiedSince: '2025-01-15T00:00:00Z' }, 'Receipts since Jan 2025'],
  [{ verifiedSince: '2024-11-02T00:00:00Z', seeded: true }, 'Seeded · receipts since Nov 2024'],
  [{ verifiedSince: '2024-00-02', seeded: true }, 'Seeded history'],
  [{ verifiedSince: '2024-00-02' }, null],
  [{ verifiedSince: '2024' }, null],
  [{}, null],
])('a record of %o is told as %s', (verified, line) => expect(receiptsLine(verified)).toBe(line));

test.each([
  ['2026-06-10T17:55:00Z', 'Jun 10, 17:55'],
  ['2026-13-10T17:55:00Z', '? 10, 17:55'],
  ['2026-06-10T17:5', '2026-06-10T17:5'],
])('a trade of %s reads %s', (iso, text) => expect(fmtFillTime(iso)).toBe(text));
