import { authenticateAsync } from 'expo-local-authentication';
import type { DeviceLock } from './deviceLock.types';

export const deviceLock: DeviceLock = {
  async unlock(promptMessage) {
    try {
      const answer = await authenticateAsync({
        promptMessage,
        disableDeviceFallback: false,
        biometricsSecurityLevel: 'strong',
      });
      if (answer.success) return 'passed';
      return ['not_available', 'not_enrolled', 'passcode_not_set'].includes(answer.error)
        ? 'unavailable'
        : 'declined';
    } catch {
      return 'unavailable';
    }
  },
};
