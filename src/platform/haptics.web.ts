import type { Haptics } from './haptics.types';

export const haptics = { tap: async () => {}, select: async () => {} } satisfies Haptics;
