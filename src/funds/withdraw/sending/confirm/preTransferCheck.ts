import { notEvidence } from '@/execution/posting/venueErrors';
import { postVenueInfoBounded } from '@/execution/posting/venueEvidence';
import { isAddress } from '@/lib/hex';
import { isRecord } from '@/lib/record';
import { truncateUsdc } from '@/lib/usdcAmount';
import { clock } from '@/platform/clock';

/** A quote that is older is read again before anything is sent on it. */
export const PRE_TRANSFER_QUOTE_TTL_MS = 60_000;

const FEE_DECIMALS = 8;

/** What the venue says beforehand of a send to another of its accounts. */
export interface PreTransferCheck {
  /** Comes on top of the amount. */
  feeUsdc: string;
  /** The venue refuses every transfer to this address. */
  isSanctioned: boolean;
  /** The receiver has an account at the venue. */
  userExists: boolean;
  /** The receiver has sent something before. */
  userHasSentTx: boolean;
  /** Device time of the answer. */
  readAt: number;
}

/**
 * A whole quote, or an error: what was not verified is not sent.
 * @param user the receiver
 * @param source who sends
 */
export async function fetchPreTransferCheck(
  user: string,
  source: string,
): Promise<PreTransferCheck> {
  if (!isAddress(user) || !isAddress(source)) return notEvidence('not an address');
  const { answer } = await postVenueInfoBounded({
    type: 'preTransferCheck',
    user: user.toLowerCase(),
    source: source.toLowerCase(),
  });
  const { fee, isSanctioned, userExists, userHasSentTx } = isRecord(answer) ? answer : {};
  if (
    typeof fee !== 'string' ||
    !/^\d+(\.\d+)?$/.test(fee) ||
    typeof isSanctioned !== 'boolean' ||
    typeof userExists !== 'boolean' ||
    typeof userHasSentTx !== 'boolean'
  ) {
    return notEvidence('incomplete preTransferCheck — not a quote');
  }
  return {
    feeUsdc: truncateUsdc(fee, FEE_DECIMALS),
    isSanctioned,
    userExists,
    userHasSentTx,
    readAt: clock.now(),
  };
}
