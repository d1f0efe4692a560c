import { IS_SANDBOX } from './sandbox';
import { values } from './values';

/** The domain that the app's passkeys belong to, without a scheme. Empty: there are none. */
export const PASSKEY_RELYING_PARTY = IS_SANDBOX ? 'localhost' : (values.PASSKEY_DOMAIN ?? '');

/** The same, as the login service wants to have it. */
export const PASSKEY_RELYING_PARTY_ORIGIN = `https://${PASSKEY_RELYING_PARTY}`;
