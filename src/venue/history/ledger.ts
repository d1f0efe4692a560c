import { isOneOf, isText, listOf, recordOf } from '@/lib/checks';
import { isPositiveInteger } from '@/lib/wholeNumber';
import { accept, isDecimal } from '../answers';

/** A change of a balance other than by trading, as the venue sent it. */
export interface LedgerUpdate {
  /** Epoch milliseconds. Several rows may share it, and `hash` too. */
  time: number;
  hash: string;
  /** What other fields it has depends on the type; they are unchecked. */
  delta: { type: string; usdc?: string; [field: string]: unknown };
}

/** What a position paid (negative) or received in an hour. */
export interface UserFundingRow {
  time: number;
  hash: string;
  delta: FundingDelta;
}

interface FundingDelta {
  type: 'funding';
  coin: string;
  usdc: string;
  /** Signed size of the position. */
  szi: string;
  fundingRate: string;
}

/** The answer as it was sent; so for funding. */
export const parseLedgerUpdates = (answer: unknown): LedgerUpdate[] =>
  accept(answer, listOf(isLedgerUpdate), 'userNonFundingLedgerUpdates');

export const parseUserFunding = (answer: unknown): UserFundingRow[] =>
  accept(answer, listOf(isFundingRow), 'userFunding');

const isLedgerUpdate = recordOf<LedgerUpdate>({
  time: isPositiveInteger,
  hash: isText,
  delta: recordOf<{ type: string; usdc?: string }>({
    type: isText,
    usdc: (value) => value === undefined || isDecimal(value),
  }),
});

const isFundingRow = recordOf<UserFundingRow>({
  time: isPositiveInteger,
  hash: isText,
  delta: recordOf<FundingDelta>({
    type: isOneOf('funding'),
    coin: isText,
    usdc: isDecimal,
    szi: isDecimal,
    fundingRate: isDecimal,
  }),
});
