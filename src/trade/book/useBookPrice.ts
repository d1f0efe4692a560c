import { hlCoin } from '@/lib/venueCoin';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useHlTrades } from '@/venue/trades/useHlTrades';

export interface BookPrice {
  /** The newest trade's, else the middle of the market; 0 while neither is known. */
  last: number;
  /** The newest trade was at a lower price than the one before. */
  isFalling: boolean;
  markPx?: number;
  funding?: number;
}

export function useBookPrice(symbol: string): BookPrice {
  const [newest, before] = useHlTrades(symbol, 2);
  const ctx = useHlAssetCtx(hlCoin(symbol));
  return {
    last: newest?.price ?? positive(ctx?.midPx),
    isFalling: newest !== undefined && before !== undefined && newest.price < before.price,
    markPx: ctx?.markPx,
    funding: ctx?.funding,
  };
}

const positive = (price: number | undefined): number => (price && price > 0 ? price : 0);
