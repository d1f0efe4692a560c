import { expect, test } from 'vitest';
import type { Translate } from './keys';
import { orderTypeWord } from './orderTypeWord';

const t = ((key: string) => key.replace('qel:trades.', '')) as Translate;

test('a type that the app has no word for keeps the venue’s', () => {
  expect(orderTypeWord(' Take  Profit Market', t)).toBe('typeTakeProfitMarket');
  expect(orderTypeWord('Chase', t)).toBe('Chase');
});
