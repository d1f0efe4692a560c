import { reloadAsync } from 'expo-updates';

/** Starts the app's code anew, at its first page. Fails where the build cannot do that. */
export const restartApp = (): Promise<void> => reloadAsync();
