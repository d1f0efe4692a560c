import {
  HL_SEND_INTENT_MIN_USDC,
  WITHDRAW_INTENT_AMOUNT_RE,
  WITHDRAW_INTENT_MIN_USDC,
} from '../withdraw/sending/record/withdrawIntent';

// What could not be written down on the device could not be withdrawn: the limits are the same.

/** The least that leaves for Arbitrum. */
export const WITHDRAW_MIN_USDC = WITHDRAW_INTENT_MIN_USDC;
/** The least that leaves for another account at the venue. */
export const HL_TRANSFER_MIN_USDC = HL_SEND_INTENT_MIN_USDC;
/** The only form of an amount that a withdrawal screen passes on. */
export const WITHDRAW_AMOUNT_RE = WITHDRAW_INTENT_AMOUNT_RE;

/** What the venue takes out of a withdrawal to Arbitrum. */
export const WITHDRAW_FEE_USDC = 1;
