import type { DeviceLock } from './deviceLock.types';

/** A browser has no device lock: only the sandbox has something in its place. */
export const deviceLock: DeviceLock = {
  async unlock(prompt) {
    // Only in this form is the sandbox's code left out of other builds: no import, no early return.
    if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
      const { unlockSandbox } =
        require('./sandboxDeviceLock') as typeof import('./sandboxDeviceLock');
      return unlockSandbox(prompt);
    }
    return 'unavailable';
  },
};
