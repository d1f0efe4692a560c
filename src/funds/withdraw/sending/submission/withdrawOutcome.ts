import { errors } from '@/i18n/en/qel/errors';
import {
  WITHDRAW_AMBIGUOUS_SENTENCE,
  WITHDRAW_UNCONFIRMED_SENTENCE,
  WITHDRAW_UNVERIFIED_SENTENCE,
} from '@/i18n/sentences';

export type WithdrawalOutcome =
  | { ok: true }
  | {
      ok: false;
      /** It may have gone through: nothing may be signed in its place. */
      unconfirmed: boolean;
      message: string;
    };

export const CARRIED_OUT: WithdrawalOutcome = { ok: true };

/** The money is where it was. */
export const refused = (message: string): WithdrawalOutcome => ({
  ok: false,
  unconfirmed: false,
  message,
});

interface Doubt {
  unverified?: boolean;
  ambiguous?: boolean;
}

export const unconfirmed = ({ unverified, ambiguous }: Doubt = {}): WithdrawalOutcome => ({
  ok: false,
  unconfirmed: true,
  message: unverified
    ? WITHDRAW_UNVERIFIED_SENTENCE
    : ambiguous
      ? WITHDRAW_AMBIGUOUS_SENTENCE
      : WITHDRAW_UNCONFIRMED_SENTENCE,
});

export const WITHDRAW_BUSY = errors.withdrawBusy;
export const OWN_ADDRESS =
  "That is this account's own address — choose another Hyperliquid account.";
export const STORAGE_UNREADABLE = errors.withdrawalsUnread;
export const SNAPSHOT_UNREAD = errors.withdrawLedgerUnread;
export const ACCOUNT_CHANGED = 'The signed-in account changed — nothing was submitted.';
export const EXPIRED = errors.withdrawExpired;
