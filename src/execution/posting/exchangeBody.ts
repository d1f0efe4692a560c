import type { VenueAction } from '@/signing/actions/venueAction';
import type { VenueSignature } from '@/signing/keys/signature';

/** What is posted, in the order in which the venue documents it. */
export interface SignedAction {
  action: VenueAction;
  nonce: number;
  signature: VenueSignature;
  /** Present exactly when the action was signed with it. */
  expiresAfter?: number;
}

export const encodeExchangeBody = ({
  action,
  nonce,
  signature,
  expiresAfter,
}: SignedAction): string =>
  JSON.stringify({ action, nonce, signature, expiresAfter }, (_, value: unknown) => {
    if (typeof value !== 'bigint') return value;
    const number = Number(value);
    if (!Number.isSafeInteger(number)) throw new Error('Order id exceeds the JSON-safe range.');
    return number;
  });
