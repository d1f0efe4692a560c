import { isRecord } from '@/lib/record';
import type { VenueSignature } from '@/signing/signature';
import type { VenueAction } from '@/signing/venueAction';
import type { SignedAction } from './exchangeBody';

/**
 * The signed request in a record from the device, or null when it is not whole. Its action has
 * kept the order of its keys, so the signature still holds.
 */
export function readSignedBytes(record: Record<string, unknown>): SignedAction | null {
  const { action, nonce, signature, expiresAfter } = record;
  if (!isRecord(action) || !isTime(nonce) || !isSignature(signature)) return null;
  return {
    action: action as VenueAction,
    nonce,
    signature,
    ...(isTime(expiresAfter) && { expiresAfter }),
  };
}

const isTime = (value: unknown): value is number =>
  Number.isSafeInteger(value) && (value as number) > 0;

const isSignature = (value: unknown): value is VenueSignature =>
  isRecord(value) && isHex(value.r) && isHex(value.s) && Number.isInteger(value.v);

const isHex = (value: unknown): boolean =>
  typeof value === 'string' && /^0x[0-9a-f]+$/i.test(value);
