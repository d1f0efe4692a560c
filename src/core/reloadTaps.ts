import { createListeners } from '@/lib/listeners';

/** Told when the user taps "Tap to reload", before anything is read because of it. */
export const { subscribe: onReloadTap, tell: noteReloadTap } = createListeners();
