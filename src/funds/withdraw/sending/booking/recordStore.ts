import { createSequence } from '@/core/inSequence';
import { parsedJson } from '@/lib/parsedJson';
import { isRecord } from '@/lib/record';
import type { KeyValueStore } from '@/platform/keyValueStore';
import {
  isRecordOf,
  isSameObligation,
  sealWithdrawalRecord,
  type QueuedWithdrawalRecord,
  type WithdrawalRecord,
} from './withdrawalRecord';

export const withdrawRecordQueueKey = (owner: string): string =>
  `vorlo.withdrawRecordQueue.v1.${owner.toLowerCase()}`;
export const withdrawRecordQuarantineKey = (owner: string): string =>
  `vorlo.withdrawRecordQueue.quarantine.v1.${owner.toLowerCase()}`;

/**
 * - live-flow: the venue has just answered, and the facts are fresh
 * - restore: found again by what the device had written down
 */
export type RecordSource = 'live-flow' | 'restore';

/** Text that could not be read as records, as it was found. */
interface QuarantineEntry {
  at: number;
  data: string;
}

/**
 * The records that wait on the device, a queue for each owner. What fails its checks is never
 * dropped: it goes into the owner's quarantine as it stands, and comes back when it is valid again.
 */
export function createRecordStore({ store, now }: { store: KeyValueStore; now(): number }) {
  const inSequence = createSequence();

  async function readQueue(owner: string): Promise<QueuedWithdrawalRecord[]> {
    const text = await store.get(withdrawRecordQueueKey(owner));
    if (text === null) return [];
    const list = parsedJson(text);
    if (!Array.isArray(list)) {
      await quarantine(owner, text);
      await store.remove(withdrawRecordQueueKey(owner));
      return [];
    }
    const records = list.filter((record) => isRecordOf(owner, record));
    if (records.length < list.length) {
      await quarantine(owner, JSON.stringify(list.filter((record) => !isRecordOf(owner, record))));
      await writeQueue(owner, records);
    }
    return records;
  }

  const writeQueue = (owner: string, records: readonly QueuedWithdrawalRecord[]) =>
    writeList(withdrawRecordQueueKey(owner), records);

  const writeList = (key: string, list: readonly unknown[]): Promise<void> =>
    list.length > 0 ? store.set(key, JSON.stringify(list)) : store.remove(key);

  /** Before the text leaves its old place: a failure here keeps it there. */
  async function quarantine(owner: string, data: string): Promise<void> {
    const key = withdrawRecordQuarantineKey(owner);
    const held: unknown = JSON.parse((await store.get(key)) ?? '[]');
    if (!Array.isArray(held)) throw new Error('withdraw-record quarantine store unreadable');
    if (!held.some((entry) => isRecord(entry) && entry.data === data)) {
      await store.set(key, JSON.stringify([...held, { at: now(), data }]));
    }
    warn(
      `corrupt queue data for ${owner} quarantined verbatim at ${key} — a queued withdrawal record may need manual recovery`,
    );
  }

  /** Gives every quarantined candidate to `keep`, and leaves there those that it answers true for. */
  async function sift(owner: string, keep: (candidate: unknown) => boolean): Promise<void> {
    const key = withdrawRecordQuarantineKey(owner);
    const text = await store.get(key);
    if (text === null) return;
    const entries = parsedJson(text);
    const left = Array.isArray(entries) && entries.flatMap((entry) => siftEntry(entry, keep, now));
    if (left && JSON.stringify(left) !== text) await writeList(key, left);
  }

  return {
    /** Fails only with the device's storage. */
    enqueue: (owner: string, record: WithdrawalRecord, source: RecordSource): Promise<void> =>
      inSequence(async () => {
        const user = owner.toLowerCase();
        const sealed = sealWithdrawalRecord({ ...record, owner: user });
        if (!isRecordOf(user, sealed)) return quarantine(user, JSON.stringify([sealed]));
        const queue = await readQueue(user);
        const queued = queue.find(({ nonce }) => nonce === sealed.nonce);
        if (source === 'live-flow') {
          await writeQueue(user, [...queue.filter((other) => other !== queued), sealed]);
          const isOther = (candidate: unknown) =>
            !isRecord(candidate) || candidate.nonce !== sealed.nonce;
          await sift(user, isOther).catch(() => {});
        } else if (!queued) {
          await writeQueue(user, [...queue, sealed]);
        } else if (!isSameObligation(queued, sealed)) {
          await quarantine(user, JSON.stringify([sealed]));
          warn(
            `restore enqueue for nonce ${sealed.nonce} does NOT match the validated queued record (${nameOf(sealed)}, queued ${nameOf(queued)}) — the queued record STANDS and keeps posting; the mismatched candidate is quarantined for manual triage, never enqueued`,
          );
        }
      }),

    /** @param owner in lower case; so below */
    read: (owner: string) => inSequence(() => readQueue(owner)),

    /** Brings back what is valid again and still missing. */
    recover: (owner: string): Promise<void> =>
      inSequence(async () => {
        const queue = await readQueue(owner);
        const known = [...queue];
        // Back in the queue first: between the two writes a record may stand twice, but never nowhere.
        await sift(owner, (candidate) => {
          if (
            isRecordOf(owner, candidate) &&
            !known.some(({ nonce }) => nonce === candidate.nonce)
          ) {
            known.push(candidate);
          }
          return true;
        });
        if (known.length > queue.length) await writeQueue(owner, known);
        await sift(
          owner,
          (candidate) =>
            !isRecordOf(owner, candidate) ||
            !known.some(
              (record) => record.nonce === candidate.nonce && isSameObligation(record, candidate),
            ),
        );
        const key = withdrawRecordQuarantineKey(owner);
        if ((await store.get(key)) !== null) {
          warn(
            `quarantined withdraw-record data for ${owner} did not recover on this app start — still preserved at ${key} for manual recovery`,
          );
        }
      }),

    /** Notes what the backend has answered. The queue may have grown meanwhile. */
    settle: (
      owner: string,
      acked: ReadonlySet<number>,
      mismatched: ReadonlySet<number>,
    ): Promise<void> =>
      inSequence(async () => {
        const queue = await readQueue(owner);
        const left = queue.filter(({ nonce }) => !acked.has(nonce));
        await writeQueue(
          owner,
          left.map((record) =>
            mismatched.has(record.nonce)
              ? {
                  ...record,
                  ackMismatchAt: now(),
                  ackMismatchCount: (record.ackMismatchCount ?? 0) + 1,
                }
              : record,
          ),
        );
      }),
  };
}

/** An entry that loses nothing stays as it is, to the letter. */
function siftEntry(
  entry: unknown,
  keep: (candidate: unknown) => boolean,
  now: () => number,
): unknown[] {
  const data = isRecord(entry) && typeof entry.data === 'string' ? entry.data : '';
  const held = parsedJson(data);
  if (held === undefined) return [entry];
  const candidates: unknown[] = Array.isArray(held) ? held : [held];
  const kept = candidates.filter(keep);
  if (kept.length === candidates.length) return [entry];
  const { at = now() } = entry as Partial<QuarantineEntry>;
  return kept.length > 0 ? [{ at, data: JSON.stringify(kept) }] : [];
}

const nameOf = ({ destination, amountUsdc }: WithdrawalRecord) => `${amountUsdc} to ${destination}`;

export const warn = (what: string): void => console.warn(`[withdrawRecordQueue] ${what}`);
