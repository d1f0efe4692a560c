import type { LoadSignClient } from './signClient.types';

export const loadSignClient: LoadSignClient = async () => {
  // Only in this form is the client, a tenth of the app's code, left out of builds that offer no wallets.
  if (process.env.EXPO_PUBLIC_EXTERNAL_WALLETS === 'true') {
    // First: the client takes for granted what this adds to the phone's engine.
    await import('@walletconnect/react-native-compat');
    return (await import('@walletconnect/sign-client')).SignClient;
  }
  throw new Error('This build was made without wallets.');
};
