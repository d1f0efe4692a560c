import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

/**
 * Tells a stored money record that was damaged or altered from a whole one. There is no key in it:
 * it guards against accidents, not against somebody who can write to the device.
 * @param tag names the kind of record and the version of its fields
 */
export const recordIntegrityDigest = (
  tag: string,
  fields: readonly (string | number | null)[],
): string => bytesToHex(sha256(utf8ToBytes(JSON.stringify([tag, ...fields]))));
