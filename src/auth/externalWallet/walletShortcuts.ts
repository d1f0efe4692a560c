import { BINANCE_WALLET_HOST } from '@/settings/externalWallets';

/** A wallet app that people can sign in with. */
export interface WalletShortcut {
  id: string;
  name: string;
  /** Opens the app; the encoded pairing URI follows. */
  native: string;
  /** What the login service calls it. */
  clientType: string;
}

export const WALLET_SHORTCUTS: readonly WalletShortcut[] = [
  { id: 'metamask', name: 'MetaMask', native: 'metamask://wc?uri=', clientType: 'metamask' },
  { id: 'rabby', name: 'Rabby', native: 'rabby://wc?uri=', clientType: 'unknown' },
  { id: 'okx', name: 'OKX Wallet', native: 'okx://main/wc?uri=', clientType: 'unknown' },
  {
    id: 'binance',
    name: 'Binance Web3 Wallet',
    native: `bnc://${BINANCE_WALLET_HOST}/cedefi/wc?uri=`,
    clientType: 'binance',
  },
  { id: 'trust', name: 'Trust Wallet', native: 'trust://wc?uri=', clientType: 'trust' },
  {
    id: 'coinbase',
    name: 'Coinbase Wallet',
    native: 'cbwallet://wc?uri=',
    clientType: 'coinbase_wallet',
  },
];
