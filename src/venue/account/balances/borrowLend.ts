import { isText } from '@/lib/checks';
import { isRecord } from '@/lib/record';
import { USDC_TOKEN_INDEX, venueDecimal } from '@/lib/venueCoin';
import { isIndex, unrecognized } from '../../answers';

/** What can be lent and borrowed of a token. Rates and utilization are fractions. */
export interface BorrowLendReserve {
  token: number;
  supplyYearlyRate: number;
  borrowYearlyRate: number;
  utilization: number;
  totalSupplied: number;
  totalBorrowed: number;
}

export interface BorrowLendUserState {
  tokens: BorrowLendPosition[];
  /** The venue's word. */
  health: string;
}

/** What the user put in or took out (basis), and what that has become with interest (value). */
export interface BorrowLendPosition {
  token: number;
  supplyBasis: number;
  supplyValue: number;
  borrowBasis: number;
  borrowValue: number;
}

export function parseBorrowLendReserves(answer: unknown): BorrowLendReserve[] {
  return byToken(answer, 'allBorrowLendReserveStates', (token, reserve, amount) => ({
    token,
    supplyYearlyRate: amount(reserve.supplyYearlyRate),
    borrowYearlyRate: amount(reserve.borrowYearlyRate),
    utilization: amount(reserve.utilization),
    totalSupplied: amount(reserve.totalSupplied),
    totalBorrowed: amount(reserve.totalBorrowed),
  }));
}

export function parseBorrowLendUserState(answer: unknown): BorrowLendUserState {
  const what = 'borrowLendUserState';
  if (!isRecord(answer) || !isText(answer.health)) throw unrecognized(what);
  const tokens = byToken(answer.tokenToState, what, (token, { supply, borrow }, amount) => {
    if (!isRecord(supply) || !isRecord(borrow)) throw unrecognized(what);
    return {
      token,
      supplyBasis: amount(supply.basis),
      supplyValue: amount(supply.value),
      borrowBasis: amount(borrow.basis),
      borrowValue: amount(borrow.value),
    };
  });
  return { tokens, health: answer.health };
}

type Fields = Record<string, unknown>;

/** Reads pairs of a token's index and a record. What cannot be read is left out, unless it is USDC. */
function byToken<T>(
  pairs: unknown,
  what: string,
  read: (token: number, fields: Fields, amount: (value: unknown) => number) => T,
): T[] {
  if (!Array.isArray(pairs)) throw unrecognized(what);
  const amount = (value: unknown) => {
    const number = venueDecimal(value);
    if (number === null || number < 0) throw unrecognized(what);
    return number;
  };
  return pairs.flatMap((pair: unknown) => {
    if (!Array.isArray(pair) || pair.length !== 2) throw unrecognized(what);
    const [token, fields] = pair as [unknown, unknown];
    if (!isIndex(token) || !isRecord(fields)) throw unrecognized(what);
    try {
      return read(token, fields, amount);
    } catch (error) {
      // The one token that is lent here.
      if (token === USDC_TOKEN_INDEX) throw error;
      return [];
    }
  });
}
