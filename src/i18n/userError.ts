import type { errors } from './en/qel/errors';
import type { QelKey } from './keys';

/** A text of the `errors` group by its own name, or the whole key of any text in `qel`. */
export type UserErrorCode = Exclude<keyof typeof errors, 'fix'> | QelKey;

/** A failure that already knows what the user should read. */
export class UserError extends Error {
  override name = 'UserError';

  /**
   * @param message the same in English, for reports
   * @param params the values of the text; a `reason` is translated when it is the venue's
   * @param tail follows the text after a blank: see `withTail`
   */
  constructor(
    readonly code: UserErrorCode,
    message: string,
    readonly params?: Readonly<Record<string, string | number>>,
    readonly tail?: string,
  ) {
    super(message);
  }
}

/**
 * Has a failure say one more sentence at its end: one that `userMessage` knows, or else it is shown
 * as it is.
 */
export const withTail = (error: Error, tail: string): Error => Object.assign(error, { tail });

/** The USDC that a failed action had already moved to a market's own account, or null. */
export function marginMovedOf(error: unknown): number | null {
  const usdc = error instanceof Error && 'marginMovedUsdc' in error ? error.marginMovedUsdc : null;
  return typeof usdc === 'number' && usdc > 0 ? usdc : null;
}
