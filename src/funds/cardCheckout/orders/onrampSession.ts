import { api } from '@/core/backend/api';
import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';

/** Of one checkout. The two client values open it: they are never stored, logged or reported. */
export interface OnrampSession {
  orderId: string;
  clientSecret: string;
  clientApiKey: string;
  /** Where the checkout goes once it is done. */
  returnUrl?: string;
  source: 'live';
}

const STATUSES = [
  'awaiting-payment',
  'pending',
  'delivered',
  'failed',
  'refunded',
  'held',
] as const;

export interface OnrampOrderStatus {
  status: (typeof STATUSES)[number];
  deliveredUsdc: number | null;
}

export interface PendingOnrampOrder {
  orderId: string;
  amountUsd: number | null;
}

/** Null when there is none, or none that can be used. */
export async function fetchOnrampSession(amountUsd: number): Promise<OnrampSession | null> {
  const data = await answered(api.POST('/v1/onramp/session', { body: { amountUsd } }));
  const { orderId, clientSecret, clientApiKey, returnUrl } = data ?? {};
  if (!isText(orderId) || !isText(clientSecret) || !isText(clientApiKey)) return null;
  const back = isText(returnUrl) ? { returnUrl } : {};
  return { orderId, clientSecret, clientApiKey, ...back, source: 'live' };
}

/** Null: nobody knows. */
export async function fetchOnrampOrderStatus(orderId: string): Promise<OnrampOrderStatus | null> {
  const params = { path: { orderId } };
  const order = await answered(api.GET('/v1/onramp/order/{orderId}', { params }));
  if (!order || !isText(order.status)) return null;
  return {
    status: narrowCrossmintStatus(order.status),
    deliveredUsdc: amountAboveZero(order.deliveredUsdc),
  };
}

/** The checkout whose USDC is not at the venue yet. Undefined: nobody knows whether there is one. */
export async function fetchPendingOnrampOrder(): Promise<PendingOnrampOrder | null | undefined> {
  const data = await answered(api.GET('/v1/onramp/pending'));
  if (!data) return undefined;
  return isText(data.orderId)
    ? { orderId: data.orderId, amountUsd: amountAboveZero(data.amountUsd) }
    : null;
}

/** What is new to the app is under way. */
export const narrowCrossmintStatus = (status: string): OnrampOrderStatus['status'] =>
  STATUSES.find((known) => known === status) ?? 'pending';

/** What was bought and can be deposited; null while there is none. */
export const depositAmountAfterOnramp = (status: OnrampOrderStatus | null): number | null =>
  status?.status === 'delivered' ? amountAboveZero(status.deliveredUsdc) : null;

function amountAboveZero(value: unknown): number | null {
  const amount = isText(value) ? Number(value) : value;
  return typeof amount === 'number' && Number.isFinite(amount) && amount > 0 ? amount : null;
}

async function answered<Data>(
  request: Promise<{ data?: Data; error?: unknown }>,
): Promise<Data | null> {
  try {
    const { data, error } = await request;
    return error === undefined && isRecord(data) ? data : null;
  } catch {
    return null;
  }
}
