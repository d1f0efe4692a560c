import { Linking } from 'react-native';

const sandbox = loadSandboxWallets();

/** What the client has to know beside the usual: without a relay's address it takes its maker's. */
export const PEER_OPTIONS = sandbox?.SANDBOX_CLIENT_OPTIONS;

/** Told of the client before it is used. */
export const adaptClient = sandbox?.skipVerification;

/** Opens a wallet app. Fails when the phone has none for such a link. */
export const openWalletLink = async (link: string): Promise<unknown> =>
  sandbox ? sandbox.openSandboxWallet(link) : Linking.openURL(link);

function loadSandboxWallets() {
  // Only in this form is the module left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    return require('./sandboxWallets') as typeof import('./sandboxWallets');
  }
  return undefined;
}
