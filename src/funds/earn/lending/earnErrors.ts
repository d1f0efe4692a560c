import { UserError } from '@/i18n/userError';

/** The answer was lost and the ledger doesn't tell yet: money may have moved, or may still move. */
export class EarnUnconfirmedError extends UserError {}

export const fail =
  (message: string) =>
  (cause: unknown): never => {
    throw new Error(message, { cause });
  };
