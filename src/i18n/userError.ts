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
   * @param tail follows the text after a blank, as it is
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
