import type { IsPasskeyPlace } from './passkeyPlace.types';

/** An installed app has no address: the domain vouches for it. */
export const isPasskeyPlace: IsPasskeyPlace = () => true;
