import { setStringAsync } from 'expo-clipboard';

/** False when the device did not take it. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);
