import { BackHandler } from 'react-native';
import type { BackKey } from './backKey.types';

export const backKey: BackKey = {
  take(handler) {
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      handler();
      return true;
    });
    return () => subscription.remove();
  },
};
