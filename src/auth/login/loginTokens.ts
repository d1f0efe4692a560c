import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64, base64Url, base64UrlBytes } from '@/lib/base64';
import { isRecord } from '@/lib/record';
import { utf8Text } from '@/lib/utf8';

/*
 * The few calls that the login client makes into its libraries for tokens and encodings, which are
 * 80 modules long: the bundler puts this file in their place.
 */

export const base64url = { encode: base64Url };

export const encoding = {
  base64: { fromBytes: base64 },
  utf8: { toBytes: utf8ToBytes },
};

/** What a token says. Nobody here has to believe it: the services check the signature. */
export function decodeJwt(token: string): Record<string, unknown> {
  const parts = token.split('.');
  const claims: unknown = parts.length === 3 && JSON.parse(utf8Text(base64UrlBytes(parts[1]!)));
  if (!isRecord(claims)) throw new Error('This is not a signed token.');
  return claims;
}
