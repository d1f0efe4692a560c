import type { OrderBooking } from '@contract/backend';
import { invalidate } from '@/core/cache/queryClient';
import { queryKeys } from '@/core/cache/queryKeys';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { clock } from '@/platform/clock';
import { orderRoad } from '../posting/orderRoad';
import { clearPendingOrderRecord, orderRecordKey, type PendingOrderRecord } from './orderRecord';
import { postOrderRecordOnce, type OrderRecordVerdict } from './postOrderRecordOnce';
import {
  clearFilledRecordReplays,
  readReplayState,
  writeOrderRecordReplayState,
} from './replayState';

/**
 * - stale: somebody else is signed in, or the same record is being posted already
 * - suspended, exhausted: still on the device, for a later start
 */
export type OrderRecordOutcome =
  | { kind: 'landed'; booked?: OrderBooking }
  | { kind: 'refused' | 'stale' | 'suspended' | 'exhausted' };

const WAITS_MS = [0, 900, 2200, 5000];
/** So many posts in a row may find nothing, then the record rests for a day. */
const FILLED_RECORD_REPLAY_LIMIT = 3;

const posting = new Set<string>();

/** Has an order booked by the backend, with a few attempts. Never throws; nobody has to wait for it. */
export async function postOrderRecordWithRetry(
  record: PendingOrderRecord,
  generation: number,
  { wait } = orderRoad,
): Promise<OrderRecordOutcome> {
  // Whoever signs in again does not wait for the attempts of the session before: they end unheard.
  const key = `${orderRecordKey(record.user, record.cloid)} ${generation}`;
  if (posting.has(key)) return { kind: 'stale' };
  posting.add(key);
  try {
    return await post(record, generation, wait);
  } finally {
    posting.delete(key);
  }
}

async function post(
  record: PendingOrderRecord,
  generation: number,
  wait: (ms: number) => Promise<void>,
): Promise<OrderRecordOutcome> {
  const isStale = () => generation !== currentIntentSessionGeneration();
  const seen: OrderRecordVerdict['kind'][] = [];
  for (const ms of WAITS_MS) {
    if (ms > 0) await wait(ms);
    if (isStale()) return { kind: 'stale' };
    const verdict = await postOrderRecordOnce(record);
    if (isStale()) return { kind: 'stale' };
    if (verdict.kind === 'landed') {
      refreshLists(record);
      await retire(record);
      return verdict;
    }
    if (verdict.kind === 'refused') {
      warn(
        record,
        'refused by the backend — not retried; the obligation is retired (needs triage if the order should exist)',
      );
      await retire(record);
      return { kind: 'refused' };
    }
    seen.push(verdict.kind);
  }
  if (await suspendFruitless(record, seen)) return { kind: 'suspended' };
  warn(record, 'exhausted retries; kept on device — it replays at the next app start');
  return { kind: 'exhausted' };
}

/** True when the backend has now found nothing in so many posts that the record is left alone. */
async function suspendFruitless(
  record: PendingOrderRecord,
  seen: readonly OrderRecordVerdict['kind'][],
): Promise<boolean> {
  const wasFilled = seen.includes('filledUnbooked');
  const wasMissing = seen.includes('notFound');
  if (!seen.every((kind) => kind === 'filledUnbooked' || kind === 'notFound')) {
    if (seen.includes('retry')) await clearFilledRecordReplays(record);
    return false;
  }
  const replays = ((await readReplayState(record))?.replays ?? 0) + 1;
  const isLast = replays >= FILLED_RECORD_REPLAY_LIMIT;
  await writeOrderRecordReplayState(record, {
    replays,
    ...(isLast && { suspendedAt: clock.now() }),
  });
  if (isLast) {
    const what = [wasFilled && 'filled-without-a-row', wasMissing && 'not found for this account'];
    warn(
      record,
      `answered ${what.filter(Boolean).join(' / ')} on ${replays} replays — suspended: kept on device with its proof, replayed on a manual re-check or after 24h (needs triage if a row should exist)`,
    );
  }
  return isLast;
}

function refreshLists({ order }: PendingOrderRecord): void {
  const { positions, orders, spotOrders, spotBalances, spotHoldings } = queryKeys;
  if ('perp' in order) invalidate(positions, orders);
  else invalidate(spotOrders, spotBalances, spotHoldings);
}

async function retire(record: PendingOrderRecord): Promise<void> {
  await clearPendingOrderRecord(record.user, record.cloid);
  await clearFilledRecordReplays(record);
}

const warn = ({ oid, outcome }: PendingOrderRecord, what: string): void =>
  console.warn(`[orders] order record for oid ${oid} (${outcome}) ${what}`);
