import { perpParamsOf, spotParamsOf } from '@/signing/actions/orderParams';
import { pendingOrderRecordFor } from '../booking/orderRecord';
import { postOrderRecordWithRetry } from '../booking/postOrderRecord';
import type { ResolvedOrderIntent } from '../intents/resolvePendingIntent';
import { showAcknowledgedOrder, showAcknowledgedSpotOrder } from './acknowledgedOrder';

/** Shows and books an earlier order that was just found at the venue. Nobody waits for the booking. */
export function finishResolvedOrderIntent(
  { intent, result }: ResolvedOrderIntent,
  generation: number,
): void {
  const record = pendingOrderRecordFor(intent, result);
  if (record) void postOrderRecordWithRetry(record, generation);
  const order = perpParamsOf(intent.params);
  const spotOrder = spotParamsOf(intent.params);
  if (order) showAcknowledgedOrder(intent.user, order, result);
  else if (spotOrder) showAcknowledgedSpotOrder(spotOrder, result);
  else {
    console.warn(
      `[orders] a resolved intent carried unreadable params (surface ${intent.surface}) — nothing patched; the venue's own reads converge the books`,
    );
  }
}
