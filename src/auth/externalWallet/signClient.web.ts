import type { LoadSignClient } from './signClient.types';

/**
 * In one piece. The usual entry loads a part of itself later, and the bundler would then give what
 * both parts need to the first page.
 */
export const loadSignClient: LoadSignClient = async () =>
  (await import('@walletconnect/sign-client/dist/index.umd.js')).SignClient;
