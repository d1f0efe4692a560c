import { currentIntentSessionGeneration } from '@/core/intentSession';
import { hasPendingOrderRecord, readPendingOrderRecords } from './orderRecord';
import { postOrderRecordWithRetry } from './postOrderRecord';
import { isOrderRecordReplayHeld } from './replayState';

/**
 * Posts what earlier runs have left, one after another.
 * @param pass "recheck" when the user asks for it: then suspended records are posted too
 */
export async function drainPendingOrderRecords(
  user: string,
  generation: number,
  pass: 'start' | 'recheck',
): Promise<void> {
  const records = await readPendingOrderRecords(user).catch(() => []);
  for (const record of records) {
    if (generation !== currentIntentSessionGeneration()) return;
    if (pass === 'start' && (await isOrderRecordReplayHeld(record))) continue;
    if (!(await hasPendingOrderRecord(record.user, record.cloid))) continue;
    await postOrderRecordWithRetry(record, generation);
  }
}

export async function recheckPendingOrderRecords(user: string | undefined): Promise<void> {
  if (user) await drainPendingOrderRecords(user, currentIntentSessionGeneration(), 'recheck');
}
