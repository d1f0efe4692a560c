import { errors } from '@/i18n/en/qel/errors';
import { UserError } from '@/i18n/userError';
/** The venue could not be asked before anything was sent. */
export const BALANCES_UNREAD =
  "Couldn't read your balances from the venue just now — nothing was sent. Please try again in a moment.";
export const RECORD_UNSAVED = errors.earnNotSecured;

/** The answer was lost and the ledger doesn't tell yet: money may have moved, or may still move. */
export class EarnUnconfirmedError extends UserError {}

export const fail =
  (message: string) =>
  (cause: unknown): never => {
    throw new Error(message, { cause });
  };
