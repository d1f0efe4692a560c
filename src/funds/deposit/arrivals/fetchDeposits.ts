import type { DepositArrival, OnrampOrder, VenueDeposit } from '@contract/backend';
import { answerOf, api, rowsWith } from '@/core/backend/api';
import { PREVIEW } from '@/settings/auth';

// Each of them fails rather than show money as missing.

/** USDC that has reached the user's wallet on Arbitrum. Cached under `queryKeys.depositArrivals`. */
export async function fetchDepositArrivals(): Promise<DepositArrival[]> {
  if (PREVIEW) return [];
  const { arrivals } = await answerOf(api.GET('/v1/deposit/arrivals'));
  return listOr('deposit arrivals unavailable', arrivals, 'txHash');
}

/** USDC that other accounts of the venue have sent. */
export async function fetchVenueDeposits(): Promise<VenueDeposit[]> {
  if (PREVIEW) return [];
  const { deposits } = await answerOf(api.GET('/v1/deposit/venue-arrivals'));
  return listOr('venue deposits unavailable', deposits, 'venueHash', 'sourceAddress');
}

/** Card purchases that are not over. */
export async function fetchOpenOnrampOrders(): Promise<OnrampOrder[]> {
  if (PREVIEW) return [];
  const { orders = [] } = await answerOf(api.GET('/v1/onramp/orders'));
  return listOr('onramp orders unavailable', orders, 'orderId');
}

function listOr<Row extends object>(complaint: string, rows: Row[], ...names: (keyof Row)[]) {
  if (!Array.isArray(rows)) throw new Error(complaint);
  return rowsWith(rows, ...names);
}
