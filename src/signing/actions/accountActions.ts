/*
 * Builds the venue actions that concern the account and not an order: leverage, isolated margin,
 * lending, account mode and referrer. The builders only return plain objects; hashing and signing
 * come later. The order of keys in each literal is part of what gets hashed, so rearranging them
 * changes the signature.
 */
import { isWholeNumber } from '@/lib/wholeNumber';
import type { VenueAction } from './venueAction';

export const buildUpdateLeverageAction = ({
  assetIndex,
  isCross,
  leverage,
}: {
  assetIndex: number;
  isCross: boolean;
  leverage: number;
}): VenueAction => ({ type: 'updateLeverage', asset: assetIndex, isCross, leverage });

/** A positive amount adds margin to the isolated position, a negative one takes it back. */
export function buildUpdateIsolatedMarginAction({
  assetIndex,
  amountUsd,
}: {
  assetIndex: number;
  amountUsd: number;
}): VenueAction {
  // Whole millionths of a dollar: 5000 becomes 5000000000 and -2.5 becomes -2500000. An amount
  // such as 0.0000004 rounds to 0 and is refused below. The sign alone carries the direction, as
  // `isBuy` is always true.
  const ntli = Math.round(amountUsd * 1e6);
  if (!Number.isFinite(ntli) || ntli === 0) {
    throw new Error('Margin adjustment amount must be a non-zero number.');
  }
  return { type: 'updateIsolatedMargin', asset: assetIndex, isBuy: true, ntli };
}

/** Without an amount, everything is withdrawn. */
export function buildBorrowLendAction({
  operation,
  token,
  amount,
}: {
  operation: 'supply' | 'withdraw';
  token: number;
  amount: string | null;
}): VenueAction {
  if (operation !== 'supply' && operation !== 'withdraw') {
    throw new Error('Unsupported lending operation.');
  }
  if (!isWholeNumber(token)) {
    throw new Error('Lending token index must be a non-negative integer.');
  }
  if (amount === null && operation !== 'withdraw') {
    throw new Error('Only a withdraw may omit its amount.');
  }
  // The first pattern refuses '1e3', '-1' and '.5'; the second refuses '0.00', which has the right
  // form but no digit above zero.
  if (amount !== null && !(/^\d+(\.\d+)?$/.test(amount) && /[1-9]/.test(amount))) {
    throw new Error('Lending amount must be a positive decimal.');
  }
  return { type: 'borrowLend', operation, token, amount };
}

/** Moves the account to the unified mode, by the agent's word alone. */
export const buildAgentSetAbstractionAction = (abstraction: string): VenueAction => ({
  type: 'agentSetAbstraction',
  abstraction,
});

export const buildSetReferrerAction = (code: string): VenueAction => ({
  type: 'setReferrer',
  code,
});
