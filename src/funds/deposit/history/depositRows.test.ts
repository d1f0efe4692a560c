import type { DepositArrival, OnrampOrder, VenueDeposit } from '@contract/backend';
import { expect, test, vi } from 'vitest';
import { api } from '@/core/backend/api';
import { fetchDepositArrivals, fetchOpenOnrampOrders } from '../arrivals/fetchDeposits';
import { depositRows } from './depositRows';

const on = (day: number) => `2026-05-${String(day).padStart(2, '0')}T10:00:00Z`;
const arrival = (txHash: string, day: number, fields: Partial<DepositArrival> = {}) =>
  ({ txHash, logIndex: 0, detectedAt: on(day), ...fields }) as DepositArrival;
const sent = (venueHash: string, day: number) =>
  ({ venueHash, occurredAt: on(day) }) as VenueDeposit;
const order = (orderId: string, day: number) => ({ orderId, createdAt: on(day) }) as OnrampOrder;

test('open purchases come first, the rest newest first, and no money twice', () => {
  const rows = depositRows(
    [
      arrival('0xa', 3, { recovery: { venueHash: '0xAB' } }),
      arrival('0xb', 5, { onrampOrderId: 'delivered' }),
      arrival('0xb', 5, { logIndex: 1 }),
    ],
    [sent('0xab', 9), sent('0xc', 5), sent('0xd', 4)],
    [order('old', 1), order('new', 2), order('delivered', 6)],
  );
  expect(rows.map(({ key }) => key)).toEqual([
    'order-new',
    'order-old',
    '0xb-0',
    '0xb-1',
    'hl-0xc',
    'hl-0xd',
    '0xa-0',
  ]);
});

test('an answer whose list is none has failed, and one without purchases has not', async () => {
  const answer = (data: object) =>
    vi.spyOn(api, 'GET').mockResolvedValue({ data, response: new Response() });
  answer({ arrivals: {} });
  await expect(fetchDepositArrivals()).rejects.toThrow('deposit arrivals unavailable');
  answer({});
  expect(await fetchOpenOnrampOrders()).toEqual([]);
});
