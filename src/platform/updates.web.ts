import type { UpdateService } from './updates.types';

/** A browser loads the newest code by itself; its half of the library calls itself enabled. */
export const updateService: UpdateService = {
  isEnabled: false,
  state: () => ({ isPending: false, updateId: null, isBusy: false, answeredAt: null }),
  onChange: () => () => {},
  check: async () => false,
  fetch: async () => null,
};
