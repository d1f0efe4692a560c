import { baseCoin } from '@/lib/baseCoin';
import { COIN_IMAGES_ORIGIN, HL_COINS_ORIGIN } from '@/settings/hosts';

/** The numbers under which the image host keeps its coins. A wrong one shows another coin's logo. */
export const CMC_ICON_ID: Readonly<Record<string, number>> = {
  BTC: 1,
  ETH: 1027,
  USDC: 3408,
  SOL: 5426,
  HYPE: 32196,
};

export function cmcIconUrl(symbol: string): string | null {
  const coin = baseCoin(symbol);
  const isKnown = !symbol.includes(':') && Object.hasOwn(CMC_ICON_ID, coin);
  return COIN_IMAGES_ORIGIN && isKnown
    ? `${COIN_IMAGES_ORIGIN}/static/img/coins/128x128/${CMC_ICON_ID[coin]}.png`
    : null;
}

/** The venue's own drawing of a market, under its full name. */
export function hlIconUrl(symbol: string): string | null {
  const name = symbol.trim();
  return HL_COINS_ORIGIN && /^[A-Za-z0-9]+(:[A-Za-z0-9]+)?$/.test(name)
    ? `${HL_COINS_ORIGIN}/coins/${name}.svg`
    : null;
}
