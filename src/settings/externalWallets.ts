import { APP_SHARE_URL } from './hosts';
import { POSTURE } from './posture';
import { values } from './values';

/** Names the app to the relay that stands between it and wallet apps. Empty: there is no way to them. */
export const WALLETCONNECT_PROJECT_ID = (values.WALLETCONNECT_PROJECT_ID ?? '').trim();

/** The chain on which wallets sign for this build. */
export const WALLETCONNECT_CHAIN_ID = POSTURE.signatureChainId;

export const BINANCE_WALLET_HOST = values.BINANCE_WALLET_HOST ?? '';

/** What a wallet app shows of this one. */
export const WALLETCONNECT_METADATA = {
  name: 'Vorlo',
  description: 'Trade Hyperliquid from your phone, with your own keys.',
  url: APP_SHARE_URL,
  icons: [`${APP_SHARE_URL}/icons/app.png`],
  redirect: { native: 'vorlo://', universal: APP_SHARE_URL },
};

/** Where somebody signs in who signs in with a wallet. */
export const SIWE_ORIGIN = {
  domain: APP_SHARE_URL.replace(/^https?:\/\//, ''),
  uri: APP_SHARE_URL,
};
