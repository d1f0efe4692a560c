import { isRecord } from '@/lib/record';
import { isPositiveInteger } from '@/lib/wholeNumber';
import type { VenueAction } from '@/signing/actions/venueAction';
import type { VenueSignature } from '@/signing/keys/signature';
import type { SignedAction } from './exchangeBody';

/**
 * The signed request in a record from the device, if it holds one. Its action has kept the order of
 * its keys, so the signature still holds. Null when it is damaged: such bytes may have been sent.
 */
export function readSignedBytes(record: Record<string, unknown>): { signed?: SignedAction } | null {
  const { action, nonce, signature, expiresAfter } = record;
  if (action === undefined && signature === undefined) return {};
  if (!isRecord(action) || !isPositiveInteger(nonce) || !isSignature(signature)) return null;
  const end = isPositiveInteger(expiresAfter) ? { expiresAfter } : {};
  return { signed: { action: action as VenueAction, nonce, signature, ...end } };
}

const isSignature = (value: unknown): value is VenueSignature =>
  isRecord(value) && isHex(value.r) && isHex(value.s) && Number.isInteger(value.v);

const isHex = (value: unknown): boolean =>
  typeof value === 'string' && /^0x[0-9a-f]+$/i.test(value);
