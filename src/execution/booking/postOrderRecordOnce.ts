import type { OrderBooking } from '@contract/backend';
import type { OrderAction } from '@contract/venue';
import { api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import type { SignedOrderParams } from '@/signing/actions/orderParams';
import type { SpotIntentParams } from '@/signing/actions/spotIntentParams';
import type { SignedAction } from '../posting/exchangeBody';
import type { PendingOrderRecord } from './orderRecord';

/**
 * What one attempt to book an order says.
 * - landed: booked
 * - retry: the backend is at it
 * - filledUnbooked: filled, and no row yet
 * - notFound: the backend does not find it for this account
 * - refused: never to be booked
 * - noEvidence: nothing is known
 */
export type OrderRecordVerdict =
  | { kind: 'landed'; booked?: OrderBooking }
  | { kind: 'retry' | 'filledUnbooked' | 'notFound' | 'refused' | 'noEvidence' };

interface BackendAnswer {
  data?: unknown;
  error?: unknown;
}

/** Shows the backend the signed order, or else only its id at the venue. Never throws. */
export async function postOrderRecordOnce(record: PendingOrderRecord): Promise<OrderRecordVerdict> {
  try {
    if (record.signed) {
      const verdict = verdictOf(await recordSigned(record, record.signed));
      if (verdict.kind !== 'refused') return verdict;
      console.warn(
        `[orders] record-signed refused the durable record for oid ${record.oid} (${record.outcome}) — falling back to record-venue (provenance 'venue', unverified for the fee tiers)`,
      );
    }
    const answer = await recordVenue(record);
    if (isRecord(answer.error)) {
      const { status, error } = answer.error;
      if (status === 'filled' && 'perp' in record.order)
        return await bookFilledThroughFillLanes(record);
      if (isRecord(error) && error.code === 'NOT_FOUND') return { kind: 'notFound' };
    }
    const verdict = verdictOf(answer);
    return verdict.kind === 'landed' ? { kind: 'landed' } : verdict;
  } catch {
    return { kind: 'noEvidence' };
  }
}

function verdictOf({ data, error }: BackendAnswer): OrderRecordVerdict {
  const body = error ?? data;
  if (!isRecord(body)) return { kind: 'noEvidence' };
  if (body.status === 'pending') return { kind: 'retry' };
  if (error === undefined) return { kind: 'landed', booked: body as unknown as OrderBooking };
  const refusal = body.error;
  const isFinal = isRecord(refusal) && refusal.retryable === false;
  return { kind: isFinal && !WAITS_FOR_SESSION.includes(refusal.code) ? 'refused' : 'noEvidence' };
}

/** A later session may be allowed to book what this one is not. */
const WAITS_FOR_SESSION: unknown[] = ['UNAUTHORIZED', 'FORBIDDEN', 'TERMS_NOT_ACCEPTED'];

function recordSigned(record: PendingOrderRecord, signed: SignedAction): Promise<BackendAnswer> {
  const { order, cloid: clientOrderId, oid: venueOrderId } = record;
  const proof = { ...signed, action: signed.action as unknown as OrderAction };
  return 'perp' in order
    ? api.POST('/v1/orders/record-signed', {
        body: { ...perpTerms(order.perp), clientOrderId, ...proof, venueOrderId },
      })
    : api.POST('/v1/spot/orders/record-signed', {
        body: { ...spotTerms(order.spot), clientOrderId, ...proof, venueOrderId },
      });
}

const perpTerms = (order: SignedOrderParams) => ({
  symbol: order.symbol,
  side: order.side,
  collateral: order.collateral,
  leverage: order.leverage,
  reduceOnly: order.reduceOnly,
  reviewedEntryPrice: order.reviewedEntryPrice,
  quoteAgeMs: order.quoteAgeMs,
  tif: order.tif,
  trigger: order.trigger,
});

const spotTerms = ({ pairIndex, side, size, price, tif }: SpotIntentParams) => ({
  pairIndex,
  side,
  size,
  price,
  tif,
});

function recordVenue({ order, oid, cloid }: PendingOrderRecord): Promise<BackendAnswer> {
  const ids = { venueOrderId: oid, clientOrderId: cloid };
  return 'perp' in order
    ? api.POST('/v1/orders/record-venue', { body: { symbol: order.perp.symbol, ...ids } })
    : api.POST('/v1/spot/orders/record-venue', {
        body: { pairIndex: order.spot.pairIndex, ...ids },
      });
}

/** The backend learns of a filled order from the user's fills: it is asked to read them now. */
async function bookFilledThroughFillLanes({
  oid,
  cloid,
  outcome,
}: PendingOrderRecord): Promise<OrderRecordVerdict> {
  const isAsked = await api.POST('/v1/positions/converge').then(
    ({ data, error }) => data !== undefined && error === undefined,
    () => false,
  );
  const { data: rows } = await api.GET('/v1/orders');
  if (!Array.isArray(rows)) return { kind: 'noEvidence' };
  const isBooked = rows.some(
    (row) =>
      row.venueOrderId === String(oid) || row.clientOrderId?.toLowerCase() === cloid.toLowerCase(),
  );
  if (isBooked) return { kind: 'landed' };
  if (!isAsked) return { kind: 'noEvidence' };
  console.warn(
    `[orders] record-venue answered filled for oid ${oid} (${outcome}) but the backend holds no row for it — its fills are being read; the obligation is kept until a row exists`,
  );
  return { kind: 'filledUnbooked' };
}
