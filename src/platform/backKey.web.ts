import type { BackKey } from './backKey.types';

/** A browser's Back button goes through its history, and nobody else's. */
export const backKey: BackKey = { take: () => () => {} };
