import { useState } from 'react';
import { hlCoin } from '@/lib/venueCoin';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';
import { useHlTrades } from '@/venue/trades/useHlTrades';

export interface BookPrice {
  /** The newest trade's, else the middle of the market; 0 while neither is known. */
  last: number;
  /** The last change of the price was a fall. */
  isFalling: boolean;
  markPx?: number;
  funding?: number;
}

export function useBookPrice(symbol: string): BookPrice {
  const [newest, before] = useHlTrades(symbol, 2);
  const ctx = useHlAssetCtx(hlCoin(symbol));
  const [change, setChange] = useState({ symbol, price: 0, isFalling: false });
  if (newest && (change.symbol !== symbol || change.price !== newest.price)) {
    const last = change.symbol === symbol && change.price > 0 ? change.price : before?.price;
    setChange({
      symbol,
      price: newest.price,
      isFalling: last !== undefined && newest.price < last,
    });
  }
  return {
    last: newest?.price ?? positive(ctx?.midPx),
    isFalling: change.isFalling,
    markPx: ctx?.markPx,
    funding: ctx?.funding,
  };
}

const positive = (price: number | undefined): number => (price && price > 0 ? price : 0);
