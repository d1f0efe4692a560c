import { authenticateAsync } from 'expo-local-authentication';
import { Platform } from 'react-native';
import type { DeviceLock } from './deviceLock.types';

/** Android 9 and 10: a prompt there that takes strong biometrics or the phone's code ends the app. */
const isStrongAloneOnly = [28, 29].includes(Number(Platform.Version));

export const deviceLock: DeviceLock = {
  async unlock(prompt) {
    try {
      const answer = await authenticateAsync({
        // Of a title the phone shows one line.
        promptMessage: 'Vorlo',
        promptDescription: prompt,
        disableDeviceFallback: false,
        biometricsSecurityLevel: isStrongAloneOnly ? 'weak' : 'strong',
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
