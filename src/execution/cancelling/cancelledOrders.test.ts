import { expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { cancelOutcome, hideCancelledOrders } from './cancelledOrders';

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

test('the backend is told of each of many orders, and has room for what the user does meanwhile', async () => {
  const oids = Array.from({ length: 20 }, (_, index) => index + 1);
  const told: { oid: number; answer(): void }[] = [];
  vi.spyOn(api, 'POST').mockImplementation(
    ((_: string, { body }: { body: OrderBody }) =>
      new Promise((resolve) => {
        told.push({ oid: body.venueOrderId, answer: () => resolve({}) });
      })) as never,
  );
  hideCancelledOrders(oids.map((oid) => ({ symbol: 'BTC', venueOrderId: String(oid) })));
  for (const [answered] of oids.entries()) {
    await expect.poll(() => told.length).toBeGreaterThan(answered);
    expect(told.length - answered).toBeLessThan(5);
    told[answered]!.answer();
  }
  expect(told.map(({ oid }) => oid)).toEqual(oids);
});

interface OrderBody {
  venueOrderId: number;
}
