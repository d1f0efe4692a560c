import { expect, test } from 'vitest';
import { priceToClose } from './priceToClose';

test.each([
  ['while prices arrive', 400, 88, 100],
  ['after seconds without any', 4000, 88, 88],
  ['without a connection', Infinity, 88, 88],
  ['when the venue does not answer either', 4000, null, 100],
])('%s a close goes by the newest price', async (_, silentMs, read, price) => {
  expect(await priceToClose(100, silentMs, async () => read)).toBe(price);
});
