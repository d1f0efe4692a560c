import { queryClient } from '@/core/cache/queryClient';
import { inTime } from '@/core/timers/inTime';
import { clock } from '@/platform/clock';
import type { OrderBuilder } from '@/signing/actions/orderActions';
import { checkOrderBuilder } from '@/signing/actions/orderBuilder';
import { builderFeeQuery } from '../permission/builderFee';

const FRESH_MS = 300_000;
/** For the first reading. The price does not wait for a backend that hangs. */
const MAX_WAIT_MS = 3000;

/**
 * The builder to name in an order, or null. No order waits for a newer fee than the one at hand,
 * and one that gets the user out of a position does not wait at all. It also names no builder that
 * the user has not approved: the venue would refuse it.
 */
export async function resolveOrderBuilder(isReducing: boolean): Promise<OrderBuilder | null> {
  const {
    data: known,
    dataUpdatedAt = 0,
    isInvalidated = false,
  } = queryClient.getQueryState(builderFeeQuery.queryKey) ?? {};
  const isFresh = !isInvalidated && clock.now() - dataUpdatedAt < FRESH_MS;
  const read = isFresh
    ? undefined
    : inTime(
        queryClient.fetchQuery({ ...builderFeeQuery, retry: false }),
        MAX_WAIT_MS,
        () => new Error('late'),
      ).catch(() => undefined);
  const fee = known ?? (isReducing ? undefined : await read);
  // The venue has just said otherwise, and nobody has read it anew.
  if (isReducing && isInvalidated) return null;
  if (!fee || (isReducing && fee.status !== 'approved')) return null;
  return checkOrderBuilder(fee.orderBuilder);
}
