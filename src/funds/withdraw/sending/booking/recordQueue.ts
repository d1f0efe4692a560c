import type { AuthToken } from '@/core/backend/authToken';
import { currentIntentSessionGeneration } from '@/core/intentSession';
import { DAY_MS } from '@/lib/durations';
import type { KeyValueStore } from '@/platform/keyValueStore';
import type { PostRecord } from './postRecord';
import { createRecordStore, warn, type RecordSource } from './recordStore';
import {
  acknowledges,
  isAcknowledgement,
  type QueuedWithdrawalRecord,
  type WithdrawalRecord,
} from './withdrawalRecord';

/** A record that was answered with another withdrawal rests for so long. */
export const WITHDRAW_RECORD_MISMATCH_BACKOFF_MS = DAY_MS;

/**
 * - mismatched: the backend holds another withdrawal under this nonce
 * - aborted: its owner is not the one who is signed in, and nothing was posted
 */
export type RecordVerdict = 'acked' | 'mismatched' | 'retry' | 'aborted';

export interface BookingRoad {
  store: KeyValueStore;
  now(): number;
  token(): Promise<AuthToken>;
  postRecord: PostRecord;
}

export type RecordQueue = ReturnType<typeof createRecordQueue>;

/** The obligation to tell the backend of each withdrawal that the venue has carried out. */
export function createRecordQueue(road: BookingRoad) {
  const records = createRecordStore(road);
  let liveSubject: (() => string | undefined) | null = null;
  let isDraining = false;
  const recovered = new Set<string>();

  const isLive = (owner: string): boolean => liveSubject?.()?.toLowerCase() === owner.toLowerCase();

  /** Posts once, and only while the owner is signed in, with their own token. Never fails. */
  async function postWithdrawalRecordOwnerBound(
    owner: string,
    record: WithdrawalRecord,
    generation = currentIntentSessionGeneration(),
  ): Promise<RecordVerdict> {
    if (!isLive(owner)) return 'aborted';
    const token = await road.token().catch(() => null);
    if (!token || generation !== currentIntentSessionGeneration() || !isLive(owner)) {
      return 'aborted';
    }
    try {
      return verdictOf(await road.postRecord(record, token), record);
    } catch (error) {
      if (error instanceof SyntaxError) warnNoAck('without a parseable JSON body');
      return 'retry';
    }
  }

  async function drain(owner: string): Promise<void> {
    if (!recovered.has(owner)) {
      recovered.add(owner);
      await records.recover(owner).catch(() => {});
    }
    const generation = currentIntentSessionGeneration();
    if (!isLive(owner)) return;
    const acked = new Set<number>();
    const mismatched = new Set<number>();
    for (const record of await records.read(owner)) {
      if (isResting(record, road.now())) continue;
      const verdict = await postWithdrawalRecordOwnerBound(owner, record, generation);
      if (verdict === 'aborted') break;
      if (verdict === 'acked') acked.add(record.nonce);
      if (verdict === 'mismatched') mismatched.add(record.nonce);
    }
    if (acked.size + mismatched.size > 0) await records.settle(owner, acked, mismatched);
  }

  return {
    postWithdrawalRecordOwnerBound,

    /** Tells who is signed in at the moment of asking; null once nobody can tell. */
    setWithdrawRecordLiveSubject(subject: (() => string | undefined) | null): void {
      liveSubject = subject;
    },

    /** Fails only with the device's storage. */
    enqueueWithdrawalRecord: (
      owner: string,
      record: WithdrawalRecord,
      source: RecordSource,
    ): Promise<void> => records.enqueue(owner, record, source),

    /** Posts what waits, one after another. A second call at the same time does nothing. */
    async drainPendingWithdrawalRecords(owner: string): Promise<void> {
      if (isDraining) return;
      isDraining = true;
      try {
        await drain(owner.toLowerCase());
      } catch {
        // The device's storage failed: the next drain starts over.
      } finally {
        isDraining = false;
      }
    },
  };
}

/** A stamp that lies in the future was written under a wrong clock, and holds nothing back. */
const isResting = ({ ackMismatchAt = -Infinity }: QueuedWithdrawalRecord, now: number): boolean =>
  ackMismatchAt <= now && now - ackMismatchAt < WITHDRAW_RECORD_MISMATCH_BACKOFF_MS;

function verdictOf(answer: unknown, record: WithdrawalRecord): RecordVerdict {
  if (answer === null) return 'retry';
  if (!isAcknowledgement(answer)) {
    warnNoAck('the body does not match the documented Withdrawal shape');
    return 'retry';
  }
  if (acknowledges(answer, record)) return 'acked';
  const { ackMismatchCount = 0 } = record as Partial<QueuedWithdrawalRecord>;
  warn(
    `POST /v1/withdrawals answered 2xx with a DIFFERENT record for nonce ${record.nonce} (expected ${record.amountUsdc} to ${record.destination}, received ${answer.amountUsdc} to ${answer.destAddress}${ackMismatchCount > 0 ? `, mismatch ${ackMismatchCount + 1}` : ''}) — NOT an ack: the backend holds another withdrawal under this nonce; the obligation stays queued for triage and retries on backoff`,
  );
  return 'mismatched';
}

const warnNoAck = (why: string): void =>
  warn(
    `POST /v1/withdrawals answered 2xx but ${why} — NOT an ack (the backend may have stored nothing); the record stays queued and retries`,
  );
