import type { OnrampOrder } from '@contract/backend';
import { api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import { parseFiatOrder } from './fiatOrder';

/** Purchases that are not settled, cancelled ones too. Null: nobody knows; never fails. */
export async function fetchPendingOrders(): Promise<OnrampOrder[] | null> {
  try {
    const { data } = await api.GET('/v1/onramp/pending');
    if (!isRecord(data)) return null;
    return Array.isArray(data.orders)
      ? data.orders.flatMap((order) => parseFiatOrder(order) ?? [])
      : [];
  } catch {
    return null;
  }
}
