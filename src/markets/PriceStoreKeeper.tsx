import { useEffect } from 'react';
import { acquireLiveMark, market, releaseLiveMark } from '@/venue/market';

interface PriceStoreKeeperProps {
  dexes: readonly string[];
  coin?: string | null;
}

/**
 * Keeps prices flowing for code that only looks at them, at the moment of a tap. It draws nothing,
 * and no price that moves has it drawn again.
 */
export function PriceStoreKeeper({ dexes, coin }: PriceStoreKeeperProps) {
  // As a text: a new list with the same dexes is no other wish.
  const wish = dexes.join(',');
  useEffect(() => market.allMids.follow(wish === '' ? [] : wish.split(',')), [wish]);
  useEffect(() => {
    if (!coin) return;
    acquireLiveMark(coin);
    return () => releaseLiveMark(coin);
  }, [coin]);
  return null;
}
