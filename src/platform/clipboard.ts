import { getStringAsync, setStringAsync } from 'expo-clipboard';

/** False when the device did not take it. */
export const copyText = (text: string): Promise<boolean> => setStringAsync(text).catch(() => false);

/** Empty also when the device does not give it. */
export const pastedText = (): Promise<string> => getStringAsync().catch(() => '');
