import { isRecord } from '@/lib/record';
import { isPasskeyPlace } from './passkeyPlace';

type PasskeyModule = typeof import('react-native-passkeys');

export interface PasskeyRequest {
  /** The domain that the passkeys belong to. */
  rpId: string;
  /** In base64url, like the ids. */
  challenge: string;
  credentialIds: readonly string[];
}

export interface NewPasskey {
  rpId: string;
  challenge: string;
  /** In base64url. For one user a device keeps one passkey of each domain: a new one replaces it. */
  userId: string;
  /** By which a person tells it from others. */
  userName: string;
}

/** ES256 and RS256. Without both of them Chromium warns that not every device can do it. */
const ALGORITHMS = [-7, -257];

let isSupported: boolean | null = null;

/** Asks the device once. False also where the module for it is missing. */
export function passkeysSupported(): boolean {
  try {
    isSupported ??= isPasskeyPlace() && loadModule().isSupported() === true;
  } catch {
    isSupported = false;
  }
  return isSupported;
}

/** Has the user prove one of these passkeys. What it answers is unchecked. */
export const provePasskey = ({
  rpId,
  challenge,
  credentialIds,
}: PasskeyRequest): Promise<unknown> =>
  loadModule().get({
    rpId,
    challenge,
    allowCredentials: credentialIds.map((id) => ({ id, type: 'public-key' })),
    userVerification: 'required',
  });

/** Has the device make one, and answers its id. Login services with a client of their own do it themselves. */
export async function makePasskey({
  rpId,
  challenge,
  userId,
  userName,
}: NewPasskey): Promise<string> {
  const made = await loadModule()
    .create({
      rp: { id: rpId, name: 'Vorlo' },
      user: { id: userId, name: userName, displayName: userName },
      challenge,
      pubKeyCredParams: ALGORITHMS.map((alg) => ({ alg, type: 'public-key' })),
      authenticatorSelection: { residentKey: 'required', userVerification: 'required' },
    })
    .catch((error: unknown) => {
      // A browser's word for a closed prompt. It means more when one is proved, but not here.
      const isClosed = isRecord(error) && error.name === 'NotAllowedError';
      throw isClosed ? new Error('UserCancelled', { cause: error }) : error;
    });
  if (!made) throw new Error('The device has made no passkey.');
  return made.id;
}

/** Only when it is needed: where the device lacks it, loading it fails. */
const loadModule = (): PasskeyModule => require('react-native-passkeys') as PasskeyModule;
