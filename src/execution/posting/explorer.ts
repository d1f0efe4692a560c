import { isRecord } from '@/lib/record';
import { POSTURE } from '@/settings/posture';
import { isVenueTime, noteVenueClockSample } from './venueClock';
import { notEvidence } from './venueErrors';
import { postVenueInfoBounded } from './venueEvidence';

/** A signed request of the user's. Fields of the action beside its type are unchecked. */
export interface ExplorerTx {
  /** When the venue took it, by its own clock. */
  time: number;
  action: { type: string; [field: string]: unknown };
  [field: string]: unknown;
}

export interface ExplorerEvidence {
  txs: ExplorerTx[];
  /** The venue looked no earlier than this, by its own clock; null when unknown. */
  observedAtMs: number | null;
}

/** The user's latest requests, the refused ones too. One that cannot be read voids them all. */
export async function fetchExplorerTxs(
  user: string,
  ask = postVenueInfoBounded,
): Promise<ExplorerEvidence> {
  const { answer, clockSample, observedAtMs } = await ask(
    { type: 'userDetails', user },
    POSTURE.explorerUrl,
  );
  if (!isRecord(answer) || answer.type !== 'userDetails' || !Array.isArray(answer.txs)) {
    return notEvidence('unrecognized explorer userDetails shape — not evidence');
  }
  const txs: unknown[] = answer.txs;
  if (!txs.every(isExplorerTx)) return notEvidence('malformed explorer tx row — not evidence');
  if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
  return { txs, observedAtMs };
}

const isExplorerTx = (tx: unknown): tx is ExplorerTx =>
  isRecord(tx) && isVenueTime(tx.time) && isRecord(tx.action) && typeof tx.action.type === 'string';
