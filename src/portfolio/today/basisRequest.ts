import type { FundingEntry } from '@/portfolio/fills/fundingIndex';
import type { UserFill } from '@/venue/history/fills';

/** Why something cannot be told to the cent. */
export type Doubt =
  | 'fills-incomplete'
  | 'fill-at-sample'
  | 'funding-incomplete'
  | 'not-flat-at-midnight'
  | 'not-flat-at-sample'
  | 'no-reference'
  | 'reference-mismatch'
  | 'liquidation'
  | 'fee-token'
  | 'ledger-incomplete'
  | 'coin-transfer'
  | 'spot-pair-unknown';

/** `value` is signed. */
export interface ValuedPosition {
  coin: string;
  szi: number;
  value: number;
}

/** All that has happened since the sample from which today is counted, and how the account stands. */
export interface BasisRequest {
  /** Epoch milliseconds, as all times here. */
  sampleMs: number;
  dayStartMs: number;
  /** As the venue lists them, the newest first. */
  fills: readonly UserFill[];
  fillsComplete: boolean;
  /** Null when some may be missing; so for `ledger`. */
  funding: readonly FundingEntry[] | null;
  /** `token` is null where the update names none: then it moved USDC. */
  ledger: readonly { time: number; token: string | null }[] | null;
  /** `szi` is NaN when it is not known. */
  positionsNow: readonly { coin: string; szi: number }[];
  /** By the venue's names for their pairs. */
  coinsNow: readonly { coin: string; total: number }[];
  spotPair(coin: string): { usdcQuoted: boolean; markPx: number | null } | null;
  /** The read of the venue's curves. */
  ref: {
    /** Its newest sample. */
    ms: number;
    positions: readonly ValuedPosition[] | null;
    /** What the perpetuals have earned from the first sample to the newest. */
    perpCurve: string | null;
  } | null;
}
