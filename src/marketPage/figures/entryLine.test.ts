import { expect, test } from 'vitest';
import { entryLine } from './entryLine';

const long = { entryPx: 100, szi: 2 };
const short = { entryPx: 100, szi: -2 };
const up = { price: 100, tone: 'up' };
const down = { price: 100, tone: 'down' };

test.each([
  ['a long above its entry', long, undefined, 101, up],
  ['a long below it', long, undefined, 99, down],
  ['a short below it', short, undefined, 99, up],
  ['a short above it', short, undefined, 101, down],
  ['no price yet', short, undefined, 0, up],
  ['the backend alone', null, { entryPrice: 100, side: 'short' as const }, 101, down],
  ['the venue against the backend', long, { entryPrice: 90, side: 'short' as const }, 99, down],
  ['no position', null, undefined, 100, null],
])('%s', (_, position, preview, last, line) => {
  expect(entryLine(position, preview, last)).toEqual(line);
});
