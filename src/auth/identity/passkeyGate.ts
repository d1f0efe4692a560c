import { sessionWatch } from '@/core/intentSession';
import { quietly } from '@/core/quietly';
import { base64Url, base64UrlBytes, normalizeBase64Url } from '@/lib/base64';
import { isRecord } from '@/lib/record';
import { utf8Text } from '@/lib/utf8';
import { passkeysSupported, provePasskey } from '@/platform/passkeys';
import { randomBytes } from '@/platform/randomBytes';
import { PASSKEY_RELYING_PARTY } from '@/settings/passkeys';
import { isPasskeyCancelError, readPasskeySurface } from './passkeySurface';

/**
 * - cancelled: the user closed the question, or signed out before it was asked
 * - unavailable: there is a passkey, and this device could not prove it
 * - unknown: nobody knows yet whether there is one
 * - none: there is none
 */
export type PasskeyGateResult = 'passed' | 'cancelled' | 'unavailable' | 'unknown' | 'none';

const PASSKEY_CHALLENGE_BYTES = 32;

/** Has the user prove one of the account's passkeys. Tells nobody how it went, and never fails. */
export async function passkeyAssertionGate(): Promise<PasskeyGateResult> {
  const surface = readPasskeySurface();
  if (!surface) return 'none';
  if (surface.hasPasskey === null) return 'unknown';
  // Another phone may have added one since, or taken it off.
  const isSameUser = sessionWatch();
  const credentialIds = [...((await surface.readAgain()) ?? surface.credentialIds)];
  if (!isSameUser()) return 'cancelled';
  if (credentialIds.length === 0) return 'none';
  if (!passkeysSupported()) return 'unavailable';
  try {
    const challenge = base64Url(randomBytes(PASSKEY_CHALLENGE_BYTES));
    const assertion = await provePasskey({
      rpId: PASSKEY_RELYING_PARTY,
      challenge,
      credentialIds,
    });
    return passkeyAssertionMatches(assertion, challenge, credentialIds) ? 'passed' : 'unavailable';
  } catch (error) {
    return isPasskeyCancelError(error) ? 'cancelled' : 'unavailable';
  }
}

/** Whether an answer of the device proves one of these passkeys, for this very challenge. */
export function passkeyAssertionMatches(
  assertion: unknown,
  challenge: string,
  credentialIds: readonly string[],
): boolean {
  if (!isRecord(assertion) || !isRecord(assertion.response)) return false;
  const { clientDataJSON } = assertion.response;
  const id = textOf(assertion.id) || textOf(assertion.rawId);
  const client: unknown = quietly(() =>
    JSON.parse(utf8Text(base64UrlBytes(textOf(clientDataJSON)))),
  );
  return (
    id !== '' &&
    credentialIds.map(normalizeBase64Url).includes(normalizeBase64Url(id)) &&
    isRecord(client) &&
    client.type === 'webauthn.get' &&
    textOf(client.challenge) !== '' &&
    normalizeBase64Url(textOf(client.challenge)) === normalizeBase64Url(challenge)
  );
}

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');
