import type { AuthContextValue } from '../authContext';
import type { PasskeySurface } from '../identity/passkeySurface';

/** Where the invitation may open by itself. */
export const PASSKEY_OFFER_TAB_PATHNAMES: readonly string[] = ['/qhome', '/qassets'];

/** Whether this device has invited a user already; "unknown" and "loading": not read yet. */
export type PasskeyOfferStatus = 'unknown' | 'loading' | 'pending' | 'done';

export interface PasskeyOfferInput extends Pick<AuthContextValue, 'mode' | 'status' | 'subject'> {
  offer: {
    /** The subject whom the status concerns. */
    key: string | null;
    status: PasskeyOfferStatus;
  };
  surface: Pick<PasskeySurface, 'supported' | 'hasPasskey'> | null;
  /** Null while it is not known, like the next one. */
  funded: boolean | null;
  traded: boolean | null;
  /** One of the tabs is open, and nothing lies over it. */
  onTab: boolean;
}

/** "spend": never invite this user here, they have what it is about. */
export function decidePasskeyOffer(input: PasskeyOfferInput): 'none' | 'spend' | 'show' {
  const { mode, status, subject, offer, surface, funded, traded, onTab } = input;
  if (mode !== 'privy' || status !== 'authenticated' || !subject) return 'none';
  if (offer.key !== subject || offer.status !== 'pending') return 'none';
  if (!surface?.supported || surface.hasPasskey === null) return 'none';
  if (surface.hasPasskey) return 'spend';
  return funded && traded && onTab ? 'show' : 'none';
}

/** Whether the user's trades are all that is missing for an invitation. */
export const passkeyOfferNeedsTradedRead = (input: PasskeyOfferInput): boolean =>
  input.traded === null && decidePasskeyOffer({ ...input, traded: true }) === 'show';
