import type { IsPasskeyPlace } from './passkeyPlace.types';

/** Browsers say that they have passkeys, and then refuse each one at an IP address. */
export const isPasskeyPlace: IsPasskeyPlace = () => !/^[\d.]+$|:/.test(location.hostname);
