import type { LoadSignClient } from './signClient.types';

export const loadSignClient: LoadSignClient = async () => {
  // First: the client takes for granted what this adds to the phone's engine.
  await import('@walletconnect/react-native-compat');
  return (await import('@walletconnect/sign-client')).SignClient;
};
