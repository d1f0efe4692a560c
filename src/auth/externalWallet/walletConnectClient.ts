import { attempt } from '@/core/attempt';
import { appState } from '@/platform/appState';
import { WALLETCONNECT_METADATA, WALLETCONNECT_PROJECT_ID } from '@/settings/externalWallets';
import { forgetEndedSessions } from './externalWalletSessions';
import { loadSignClient } from './signClient';
import type { WalletClient } from './signClient.types';
import { adaptClient, PEER_OPTIONS } from './walletPeers';

let creation: Promise<WalletClient> | null = null;

/** The one client of this run of the app. After a failure the next call tries again. */
export function walletConnectClient(): Promise<WalletClient> {
  creation ??= createClient().catch((error: unknown) => {
    creation = null;
    throw error;
  });
  return creation;
}

/** So that it is there when a wallet is chosen. */
export const warmWalletConnect = (): void => attempt(walletConnectClient);

async function createClient(): Promise<WalletClient> {
  if (!WALLETCONNECT_PROJECT_ID) {
    throw new Error("Wallet connections aren't configured in this build.");
  }
  const SignClient = await loadSignClient();
  const client = await SignClient.init({
    projectId: WALLETCONNECT_PROJECT_ID,
    metadata: WALLETCONNECT_METADATA,
    // Otherwise it reports to its maker, and writes each refusal to the console.
    telemetryEnabled: false,
    logger: 'silent',
    ...PEER_OPTIONS,
  });
  adaptClient?.(client);

  const forget = ({ topic }: { topic: string }) => forgetEndedSessions((ended) => ended === topic);
  client.on('session_delete', forget);
  client.on('session_expire', forget);
  forgetEndedSessions((topic) => !client.session.keys.includes(topic));
  appState.subscribe((isActive) => {
    // A phone may have cut the connection while another app was in front.
    if (isActive) attempt(() => client.core.relayer.restartTransport());
  });
  return client;
}
