import type { Haptics } from './haptics.types';

const nothing = async () => {};

export const haptics = {
  tap: nothing,
  select: nothing,
  success: nothing,
  failure: nothing,
  warning: nothing,
} satisfies Haptics;
