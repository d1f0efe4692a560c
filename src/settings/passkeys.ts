import { IS_SANDBOX } from './sandbox';
import { values } from './values';

/** The domain that the app's passkeys belong to, without a scheme. */
export const PASSKEY_RELYING_PARTY = IS_SANDBOX ? 'localhost' : (values.PASSKEY_DOMAIN ?? '');
