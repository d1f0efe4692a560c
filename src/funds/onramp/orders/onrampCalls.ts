import type { NewOnrampOrder, OnrampOrder, OnrampProviderStatus } from '@contract/backend';
import { api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import { readFiatOnrampGate, type FiatOnrampGate } from './fiatOnrampGate';
import { parseFiatOrder } from './fiatOrder';

// What a purchase asks of the backend. None of these fails: each failure has a kind of its own.

/** A debit card, or the phone's own wallet. */
export type PaymentMethod = 'card' | 'pay';

export const apiPaymentMethod = (
  method: PaymentMethod,
  os = 'android',
): NewOnrampOrder['paymentMethod'] => {
  if (method === 'card') return 'card';
  return os === 'android' ? 'google_pay' : 'apple_pay';
};

type Refused<Kind extends string> = { kind: Kind };
/** Others are open, and a second one would be charged too. */
type Consent = { kind: 'consent'; openOrders: OnrampOrder[] };

export type CreateOutcome =
  | { kind: 'created'; order: OnrampOrder }
  | Consent
  | Refused<'deleted' | 'syncing' | 'paused' | 'unavailable'>;

export type AttachOutcome =
  | { kind: 'attached'; order: OnrampOrder }
  | Consent
  | Refused<
      'transport' | 'addressStale' | 'conflict' | 'deleted' | 'syncing' | 'paused' | 'unavailable'
    >;

export type CancelOutcome =
  { kind: 'cancelled'; order: OnrampOrder | null } | Refused<'refused' | 'deleted' | 'failed'>;

export type HintOutcome =
  | { kind: 'recorded'; order: OnrampOrder | null }
  | { kind: 'closed'; order: OnrampOrder | null }
  | Refused<'deleted' | 'failed'>;

interface NewPurchase {
  amountUsdc: string;
  method: PaymentMethod;
  /** A new one each time: a repeated key would bring back an order that was given up. */
  idempotencyKey: string;
  acknowledgeOpenOrders?: readonly string[];
  os?: string;
}

export async function createOrder(purchase: NewPurchase): Promise<CreateOutcome> {
  const { amountUsdc, method, idempotencyKey, acknowledgeOpenOrders = [], os } = purchase;
  const result = await call(
    api.POST('/v1/onramp/orders', {
      body: {
        amount: amountUsdc,
        amountUnit: 'usdc',
        paymentMethod: apiPaymentMethod(method, os),
        idempotencyKey,
        ...(acknowledgeOpenOrders.length > 0 && {
          acknowledgeOpenOrders: [...acknowledgeOpenOrders],
        }),
      },
    }),
  );
  if (!result.ok) return consentIn(result) ?? { kind: railRefusal(result) };
  const order = parseFiatOrder(result.data);
  return order ? { kind: 'created', order } : { kind: 'unavailable' };
}

/** Names the provider's purchase to the backend, before anybody can pay for it. */
export async function attachOrder(
  orderId: string,
  providerRef: string,
  address: string,
): Promise<AttachOutcome> {
  const result = await call(
    api.POST('/v1/onramp/order/{orderId}/attach', {
      params: { path: { orderId } },
      body: { provider: 'privy-moonpay', providerRef, address },
    }),
  );
  if (result.ok) return { kind: 'attached', order: result.data };
  if (result.transport) return { kind: 'transport' };
  const consent = consentIn(result);
  if (consent) return consent;
  if (result.code === 'ONRAMP_ADDRESS_STALE') return { kind: 'addressStale' };
  if (result.status === 409 || result.code === 'CONFLICT') return { kind: 'conflict' };
  return { kind: railRefusal(result) };
}

export async function cancelOrder(orderId: string): Promise<CancelOutcome> {
  const params = { path: { orderId } };
  const result = await call(api.POST('/v1/onramp/order/{orderId}/cancel', { params }));
  if (result.ok) return { kind: 'cancelled', order: parseFiatOrder(result.data) };
  if (result.status === 409 || result.code === 'CONFLICT') return { kind: 'refused' };
  return { kind: isDeleted(result) ? 'deleted' : 'failed' };
}

/** Tells the backend what this device has seen at the provider. */
export async function postHint(orderId: string, body: OnrampProviderStatus): Promise<HintOutcome> {
  const params = { path: { orderId } };
  const result = await call(
    api.POST('/v1/onramp/order/{orderId}/provider-status', { params, body }),
  );
  if (result.ok) return { kind: 'recorded', order: parseFiatOrder(result.data) };
  if (result.code === 'ONRAMP_ORDER_CLOSED') {
    const order = isRecord(result.body) ? result.body.order : null;
    return { kind: 'closed', order: isOrderLike(order) ? order : null };
  }
  return { kind: isDeleted(result) ? 'deleted' : 'failed' };
}

/** Null: nobody knows. */
export async function getOrder(orderId: string): Promise<OnrampOrder | null> {
  const params = { path: { orderId } };
  const result = await call(api.GET('/v1/onramp/order/{orderId}', { params }));
  return result.ok ? parseFiatOrder(result.data) : null;
}

/** Read anew at the tap: what a page knows may be half a minute old. */
export async function fetchTapTimeGate(): Promise<FiatOnrampGate> {
  const result = await call(api.GET('/v1/deposit/rail-status'));
  return readFiatOnrampGate(result.ok ? result.data : null);
}

/** Null: nobody knows. */
export async function fetchRailSyncingFromServer(): Promise<boolean | null> {
  const result = await call(api.GET('/v1/deposit/rail-status'));
  return result.ok ? readFiatOnrampGate(result.data).reason === 'syncing' : null;
}

type Failure = {
  ok: false;
  /** There was no answer at all: it may have been done. */
  transport: boolean;
  status?: number;
  code?: string;
  body?: unknown;
};

async function call<Data>(
  request: Promise<{ data?: Data; error?: unknown; response: Response }>,
): Promise<{ ok: true; data: NonNullable<Data> } | Failure> {
  try {
    const { data, error, response } = await request;
    if (error === undefined && data != null) return { ok: true, data };
    const record = isRecord(error) && isRecord(error.error) ? error.error : {};
    return {
      ok: false,
      transport: false,
      status: response.status,
      code: typeof record.code === 'string' ? record.code : undefined,
      body: error,
    };
  } catch {
    return { ok: false, transport: true };
  }
}

const isDeleted = ({ status, code }: Failure): boolean =>
  status === 410 || code === 'ACCOUNT_DELETED';

function railRefusal(failure: Failure): 'deleted' | 'syncing' | 'paused' | 'unavailable' {
  if (isDeleted(failure)) return 'deleted';
  if (failure.code === 'DEPOSIT_RAIL_SYNCING') return 'syncing';
  return failure.status === 503 || failure.code === 'UNAVAILABLE' ? 'paused' : 'unavailable';
}

/** Comes before any look at the status: this question can come with each of them. */
function consentIn({ code, body }: Failure): Consent | null {
  if (code !== 'ONRAMP_ORDER_OPEN') return null;
  const listed = isRecord(body) ? body.openOrders : [];
  return { kind: 'consent', openOrders: Array.isArray(listed) ? listed.filter(isOrderLike) : [] };
}

const isOrderLike = (value: unknown): value is OnrampOrder =>
  isRecord(value) && typeof value.orderId === 'string';
