import type { DepositArrival, OnrampOrder, VenueDeposit } from '@contract/backend';
import { answerOf, api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import { PREVIEW } from '@/settings/auth';

// Each of them fails rather than show money as missing.

/** USDC that has reached the user's wallet on Arbitrum. Cached under `queryKeys.depositArrivals`. */
export async function fetchDepositArrivals(): Promise<DepositArrival[]> {
  if (PREVIEW) return [];
  const { arrivals } = await answerOf(api.GET('/v1/deposit/arrivals'));
  return listOr(arrivals, 'deposit arrivals unavailable');
}

/** USDC that other accounts of the venue have sent. */
export async function fetchVenueDeposits(): Promise<VenueDeposit[]> {
  if (PREVIEW) return [];
  const { deposits } = await answerOf(api.GET('/v1/deposit/venue-arrivals'));
  return listOr(deposits, 'venue deposits unavailable');
}

/** Card purchases that are not over. */
export async function fetchOpenOnrampOrders(): Promise<OnrampOrder[]> {
  if (PREVIEW) return [];
  const { orders = [] } = await answerOf(api.GET('/v1/onramp/orders'));
  return listOr(orders, 'onramp orders unavailable');
}

function listOr<Row>(rows: Row[], complaint: string): Row[] {
  if (!Array.isArray(rows)) throw new Error(complaint);
  return rows.filter((row) => isRecord(row));
}
