import { expect, test } from 'vitest';
import { cancelOutcome } from './cancelledOrders';

test('where some were refused and one is in doubt, the doubt is told', () => {
  const outcome = cancelOutcome(['1', '2', '3'], {
    kind: 'legs',
    legs: [
      { kind: 'cancelled' },
      { kind: 'error', message: 'Not now.' },
      { kind: 'unproven', message: 'for reports' },
    ],
  });
  expect(outcome).toMatchObject({ cancelled: 1, failed: 2, unproven: true });
  expect(outcome.firstError).toContain('may still be live');
});
