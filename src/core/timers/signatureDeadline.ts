import { isNamed } from './deadlines';
import { inTime } from './inTime';

/** How long a wallet in another app may take to answer. */
export const EXTERNAL_SIGN_TIMEOUT_MS = 120_000;
export const WITHDRAW_SIGNATURE_TIMEOUT_MS = 90_000;

export class SignatureTimeoutError extends Error {
  override name = 'SignatureTimeoutError';

  constructor() {
    super('The signature did not return in time — nothing was sent.');
  }
}

/** True too for an error that lost its type on the way. */
export const isSignatureTimeout = (error: unknown): boolean =>
  isNamed(error, 'SignatureTimeoutError');

/**
 * The same signing function, with an end. The request itself goes on in the wallet; a signature
 * that comes too late is dropped, which alone makes "nothing was sent" true.
 */
export const withSignatureDeadline =
  <Args extends unknown[], Signature>(
    sign: (...args: Args) => Promise<Signature>,
    deadlineMs = WITHDRAW_SIGNATURE_TIMEOUT_MS,
  ) =>
  async (...args: Args): Promise<Signature> =>
    inTime(sign(...args), deadlineMs, () => new SignatureTimeoutError());
