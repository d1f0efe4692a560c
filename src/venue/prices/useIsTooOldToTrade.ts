import { useState } from 'react';
import { market } from '../market';
import { useHeldInterval } from '../screen/useHeldInterval';

const CHECK_EVERY_MS = 1000;

/** True from the moment when the coin's price is too old to make an order with. */
export function useIsTooOldToTrade(coin: string): boolean {
  const [seen, setSeen] = useState({ coin, hadPrice: false, isOld: false });
  useHeldInterval(() => {
    const hasPrice = market.peekMid(coin) > 0;
    const hadPrice = hasPrice || (seen.coin === coin && seen.hadPrice);
    const isOld = hadPrice && !hasPrice;
    if (seen.coin !== coin || seen.hadPrice !== hadPrice || seen.isOld !== isOld) {
      setSeen({ coin, hadPrice, isOld });
    }
  }, CHECK_EVERY_MS);
  return seen.coin === coin && seen.isOld;
}
