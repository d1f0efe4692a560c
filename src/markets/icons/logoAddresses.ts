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

export function cmcIconUrl(symbol: string, origin = COIN_IMAGES_ORIGIN): string | null {
  const coin = baseCoin(symbol);
  const isKnown = !symbol.includes(':') && Object.hasOwn(CMC_ICON_ID, coin);
  return origin && isKnown ? `${origin}/static/img/coins/128x128/${CMC_ICON_ID[coin]}.png` : null;
}

/** The venue's own drawing of a market, under its full name. */
export function hlIconUrl(symbol: string, origin = HL_COINS_ORIGIN): string | null {
  const name = symbol.trim();
  return origin && /^[A-Za-z0-9]+(:[A-Za-z0-9]+)?$/.test(name)
    ? `${origin}/coins/${name}.svg`
    : null;
}
