import { orderReportSentence } from '@/i18n/sentences';
import { dSub, dSign, dStr, parseDec } from '@/lib/exactDecimal';
import { isRecord } from '@/lib/record';
import { ORDER_END_REASONS } from '@/venue/orders/orderEndReasons';
import { notEvidence } from '../posting/venueErrors';
import type { VenueOrderResult } from './orderResult';

/** How an order may have ended. */
const ENDED = new Set<string>(['canceled', 'triggered', 'rejected', ...ORDER_END_REASONS]);

/** The venue adds reasons: of a new one its last word is enough. */
export function knownStatus(status: string): string | null {
  if (['open', 'filled'].includes(status) || ENDED.has(status)) return status;
  return /(Canceled|Rejected)$/.exec(status)?.[0].toLowerCase() ?? null;
}

/**
 * What the venue says of an order that was asked for by its client order id; null when it has none
 * with that id. Throws a `VenueBadResponseError` for every answer that is not clear.
 * @param triggerPrimary for a conditional order "triggered" is good news, for any other an end
 */
export function parseOrderStatusAnswer(
  answer: unknown,
  cloid: string,
  triggerPrimary = false,
): VenueOrderResult | null {
  if (!isRecord(answer)) return notEvidence('unrecognized orderStatus shape — not evidence');
  const { status, order: entry } = answer;
  if (status === 'unknownOid') {
    if (entry === undefined) return null;
    return notEvidence('mixed orderStatus envelope — not evidence');
  }
  const said: unknown = isRecord(entry) ? entry.status : null;
  if (status !== 'order' || !isRecord(entry) || typeof said !== 'string' || !said) {
    return notEvidence('unrecognized orderStatus shape — not evidence');
  }
  const { order } = entry;
  if (!isRecord(order) || typeof order.oid !== 'number') {
    return notEvidence('malformed orderStatus payload — not evidence');
  }
  const { oid, origSz, sz } = order;
  if (typeof order.cloid !== 'string' || order.cloid.toLowerCase() !== cloid.toLowerCase()) {
    return notEvidence('orderStatus answer is not about the requested cloid — not evidence');
  }

  const filledSz = executedSizeOf(origSz, sz) ?? '0';
  const venueStatus = knownStatus(said);
  switch (venueStatus) {
    case 'filled':
      return { status: 'filled', oid, avgPx: '', totalSz: filledSz === '0' ? '' : filledSz };
    case 'open':
      return { status: 'resting', oid, ...(triggerPrimary && { armed: true }) };
    case 'triggered':
      if (triggerPrimary) return { status: 'fired', oid, child: { state: 'unknown' } };
  }
  if (!venueStatus) {
    return notEvidence(`undocumented order status "${said}" — not evidence`);
  }
  const partial = filledSz === '0' ? null : { filledSz, origSz: String(origSz) };
  return {
    status: 'error',
    message: orderReportSentence({ status: venueStatus, partial }),
    oid,
    venueStatus,
    ...(partial && { partial }),
  };
}

/** From the size of an order and what is left of it, both as the venue writes them; null when unclear. */
export function executedSizeOf(origSz: unknown, sz: unknown): string | null {
  const [original, left] = [plainDecimal(origSz), plainDecimal(sz)];
  if (!original || !left) return null;
  const filled = dSub(original, left);
  return dSign(filled) < 0 ? null : dStr(filled);
}

const plainDecimal = (value: unknown) =>
  typeof value === 'string' && /^\d+(\.\d+)?$/.test(value) ? parseDec(value) : null;
