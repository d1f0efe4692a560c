import { values } from './values';

/** In a sandbox build one origin stands for all peers, and the page's address may change it. */
function sandboxPeer(): string | undefined {
  // Only in this form is the module left out of other builds: no import, no early return.
  if (process.env.EXPO_PUBLIC_SANDBOX === '1') {
    const { sandboxOrigin } = require('./sandboxOrigin') as typeof import('./sandboxOrigin');
    return sandboxOrigin(values.API_BASE_URL);
  }
  return undefined;
}

const sandbox = sandboxPeer();

/** Only while developing may a build do without the setting: then the backend is this machine. */
const ownMachine = process.env.NODE_ENV !== 'production' ? 'http://127.0.0.1:8080' : '';

export const env = { apiBaseUrl: sandbox ?? (values.API_BASE_URL || ownMachine) };

export interface VenueHosts {
  exchange: string;
  info: string;
  ws: string;
  explorer: string;
  explorerUi: string;
}

function venueHosts(api = '', explorer = '', web = ''): VenueHosts {
  return {
    exchange: `${api}/exchange`,
    info: `${api}/info`,
    ws: `${api.replace(/^http/, 'ws')}/ws`,
    explorer: `${explorer}/explorer`,
    explorerUi: `${web}/explorer`,
  };
}

export const HL_HOSTS: Record<'mainnet' | 'testnet', VenueHosts> = sandbox
  ? {
      mainnet: venueHosts(sandbox, sandbox, sandbox),
      testnet: venueHosts(sandbox, sandbox, sandbox),
    }
  : {
      mainnet: venueHosts(values.HL_MAINNET_API, values.HL_MAINNET_EXPLORER, values.HL_MAINNET_WEB),
      testnet: venueHosts(values.HL_TESTNET_API, values.HL_TESTNET_EXPLORER, values.HL_TESTNET_WEB),
    };

/** Market data comes from the main network, whatever network the build trades on. */
export const HL_INFO_URL = sandbox ? `${sandbox}/info` : (values.HL_INFO_URL ?? '');

/** Of the network on which the build trades. Empty: nowhere. */
export const ARBITRUM_EXPLORER_ORIGIN = sandbox ?? values.ARBITRUM_EXPLORER ?? '';

export const APP_SHARE_URL = sandbox ?? values.APP_SHARE_URL ?? '';
export const TERMS_URL = `${APP_SHARE_URL}/terms`;
export const PRIVACY_URL = `${APP_SHARE_URL}/privacy`;
export const EXPORT_WALLET_URL = `${APP_SHARE_URL}/export/`;

/** The venue draws its coins on the main network's site alone. Empty: nowhere. */
export const HL_COINS_ORIGIN = sandbox ?? values.HL_MAINNET_WEB ?? '';
/** Photographs of coins, from a host that need not be there. Empty: nowhere. */
export const COIN_IMAGES_ORIGIN = values.COIN_IMAGES_URL ?? '';
