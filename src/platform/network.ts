import type { SaysOffline } from './network.types';

export const saysOffline: SaysOffline = async () => {
  try {
    // Loaded when it is asked: it listens to the device from then on.
    const { NetInfoStateType, refresh } = await import('@react-native-community/netinfo');
    return (await refresh()).type === NetInfoStateType.none;
  } catch {
    return false;
  }
};
