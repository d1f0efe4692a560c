import { t } from '@/i18n/translator';
import { indexLauncherSearch, type LauncherSearchItem } from '@/platform/launcherSearch';

const BASE_KEYWORDS = [
  'hyperliquid',
  'hype',
  'hyper',
  'perps',
  'perpetual',
  'perpetuals',
  'futures',
  'vorlo',
];

const COIN_KEYWORDS = {
  HYPE: ['hype', 'hyperliquid', 'hyper'],
  BTC: ['btc', 'bitcoin'],
  ETH: ['eth', 'ethereum', 'ether'],
  SOL: ['sol', 'solana'],
};

/** What the phone's own search finds of the app: the markets, and a few coins. */
export function buildLauncherSearchItems(translate = t): LauncherSearchItem[] {
  return [
    {
      id: 'markets',
      title: translate('qel:launcher.marketsTitle'),
      description: translate('qel:launcher.marketsBody'),
      keywords: [...BASE_KEYWORDS, 'crypto', 'trading', 'leverage', 'dex'],
      url: 'vorlo://qmarkets',
    },
    ...Object.entries(COIN_KEYWORDS).map(([coin, keywords]) => ({
      id: `market-${coin.toLowerCase()}`,
      title: translate('qel:launcher.coinTitle', { coin }),
      description: translate('qel:launcher.coinBody', { coin }),
      keywords: [...keywords, coin, ...BASE_KEYWORDS],
      url: `vorlo://qelmarket/${coin}`,
    })),
  ];
}

/** Never fails: a phone that cannot index the entries goes without them. */
export async function registerLauncherSearch(): Promise<void> {
  await indexLauncherSearch(buildLauncherSearchItems()).catch(() => {});
}
