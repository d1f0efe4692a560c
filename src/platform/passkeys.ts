type PasskeyModule = typeof import('react-native-passkeys');

export interface PasskeyRequest {
  /** The domain that the passkeys belong to. */
  rpId: string;
  /** In base64url, like the ids. */
  challenge: string;
  credentialIds: readonly string[];
}

let isSupported: boolean | null = null;

/** Asks the device once. False also where the module for it is missing. */
export function passkeysSupported(): boolean {
  try {
    isSupported ??= loadModule().isSupported() === true;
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

/** Only when it is needed: where the device lacks it, loading it fails. */
const loadModule = (): PasskeyModule => require('react-native-passkeys') as PasskeyModule;
