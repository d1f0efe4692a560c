/*
 * Builds one wallet app for each entry of a fixed table and finds them again by id or by the
 * scheme of a link. All of them report to the one host given at construction, and they are closed
 * together.
 */
import { WalletApp, type WalletHost } from './walletApp';

const APPS = {
  metamask: { name: 'MetaMask', scheme: 'metamask:' },
  rabby: { name: 'Rabby', scheme: 'rabby:' },
  okx: { name: 'OKX Wallet', scheme: 'okx:' },
  binance: { name: 'Binance Web3 Wallet', scheme: 'bnc:' },
  trust: { name: 'Trust Wallet', scheme: 'trust:' },
  coinbase: { name: 'Coinbase Wallet', scheme: 'cbwallet:' },
};

export type WalletAppId = keyof typeof APPS;
export const WALLET_APP_IDS = Object.keys(APPS) as WalletAppId[];

/** The wallet apps on the phone of whoever uses the sandbox. */
export class WalletApps {
  private readonly apps: Record<WalletAppId, WalletApp>;

  constructor(host: WalletHost) {
    const apps = WALLET_APP_IDS.map((id) => {
      const isTrader = id === 'metamask';
      return [id, new WalletApp(id, APPS[id], isTrader, host)];
    });
    this.apps = Object.fromEntries(apps) as Record<WalletAppId, WalletApp>;
  }

  app = (id: WalletAppId = 'metamask'): WalletApp => this.apps[id];

  byLink(link: string): WalletApp | null {
    const id = WALLET_APP_IDS.find((id) => link.startsWith(`${APPS[id].scheme}//`));
    return id ? this.apps[id] : null;
  }

  close() {
    for (const app of Object.values(this.apps)) app.close();
  }
}
