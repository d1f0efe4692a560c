import type { PushService } from './pushService.types';

const never = () => () => {};

/** A browser gets no pushes: only the sandbox has something in their place. */
const none: PushService = {
  isDevice: false,
  permission: async () => ({ isGranted: false, canAsk: false }),
  askPermission: async () => ({ isGranted: false, canAsk: false }),
  async openSettings() {},
  async createChannels() {},
  token: async () => '',
  async setBadge() {},
  async dismissAll() {},
  showWhen() {},
  onArrival: never,
  onTap: never,
  launchTap: async () => null,
};

export const pushService: PushService = sandboxPushes() ?? none;

function sandboxPushes(): PushService | undefined {
  // Only in this form is the sandbox's code left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    return (require('./sandboxPushes') as typeof import('./sandboxPushes')).sandboxPushes;
  }
  return undefined;
}
