import { expect, test } from 'vitest';
import { withColumnTapped } from './columnSort';

test('the first tap on a column sorts downward, the next one turns round', () => {
  const once = withColumnTapped<'change' | 'price'>(null, 'change');
  expect(once.dir).toBe('desc');
  expect(withColumnTapped(once, 'change').dir).toBe('asc');
  expect(withColumnTapped(once, 'price')).toEqual({ key: 'price', dir: 'desc' });
});
