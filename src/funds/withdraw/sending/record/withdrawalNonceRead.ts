import { NONCE_MAX_AHEAD_MS } from '@/execution/posting/nonce';
import { orderRoad, type OrderRoad } from '@/execution/posting/orderRoad';
import { isVenueTime, noteVenueClockSample } from '@/execution/posting/venueClock';
import { notEvidence } from '@/execution/posting/venueErrors';
import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';

export const WITHDRAW_LEDGER_LOOKBACK_MS = 90_000_000;
export const WITHDRAW_LEDGER_MAX_PAGES = 40;
/** A page of so many rows may have been cut off. */
export const USER_LEDGER_POSSIBLY_CAPPED_ROWS = 500;
const CLOCK_SKEW_MS = 60_000;

export interface WithdrawalNonceRead {
  found: boolean;
  /** The whole ledger from well before the withdrawal was read, and does not hold it. */
  provenAbsent: boolean;
  /** The venue looked no earlier than this, by its own clock; null when unknown. */
  observedVenueMs: number | null;
}

/**
 * Looks for a signed withdrawal in the venue's ledger. What else happened to the account does not
 * matter, and may be of a kind that nobody here knows: only a row with a nonce can be the withdrawal.
 */
export async function venueWithdrawalNonceRead(
  user: string,
  nonce: number,
  { ask }: Pick<OrderRoad, 'ask'> = orderRoad,
): Promise<WithdrawalNonceRead> {
  const firstStart = Math.max(0, nonce - WITHDRAW_LEDGER_LOOKBACK_MS);
  let startTime = firstStart;
  let isWhole = false;
  let observedVenueMs: number | null = null;
  for (let page = 0; page < WITHDRAW_LEDGER_MAX_PAGES && !isWhole; page++) {
    const read = await ask({ type: 'userNonFundingLedgerUpdates', user, startTime });
    const { found, rows, newest } = readPage(read.answer, nonce);
    const { clockSample } = read;
    if (clockSample) noteVenueClockSample(clockSample.serverMs, clockSample.deviceAtMs);
    observedVenueMs = read.observedAtMs;
    if (found) return { found, provenAbsent: false, observedVenueMs };
    isWhole = rows < USER_LEDGER_POSSIBLY_CAPPED_ROWS;
    if (!isWhole && newest <= startTime) break;
    startTime = newest; // more rows may share that millisecond
  }
  const reachesBack = firstStart <= nonce - NONCE_MAX_AHEAD_MS - CLOCK_SKEW_MS;
  return { found: false, provenAbsent: isWhole && reachesBack, observedVenueMs };
}

function readPage(answer: unknown, nonce: number) {
  if (!Array.isArray(answer)) {
    return notEvidence('unrecognized ledger response shape — not evidence');
  }
  let found = false;
  let newest = 0;
  for (const row of answer as unknown[]) {
    const { time, delta } = isRecord(row) ? row : {};
    if (!isVenueTime(time) || !isRecord(delta) || !isText(delta.type)) {
      return notEvidence('malformed ledger row — not evidence');
    }
    const { type } = delta;
    if (type === 'withdraw' && !isPositiveInteger(delta.nonce)) {
      return notEvidence('malformed withdraw ledger row — not evidence');
    }
    newest = Math.max(newest, time);
    if (delta.nonce == null) continue;
    // The venue lists some nonces in microseconds.
    const isOwn = delta.nonce === nonce || delta.nonce === nonce * 1000;
    if (type === 'withdraw') found ||= isOwn;
    else if (isOwn || !isPositiveInteger(delta.nonce)) {
      return notEvidence(`nonce-bearing ${type} ledger row — not evidence`);
    }
  }
  return { found, rows: answer.length, newest };
}
