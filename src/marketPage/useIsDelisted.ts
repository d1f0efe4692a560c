import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useMarketUniverse } from '@/markets/useMarketUniverse';

/**
 * Whether the app certainly does not have this market. A list that lacks it may be old, and is read
 * once more before anybody says so; a list that could not be read says nothing.
 */
export function useIsDelisted(symbol: string): boolean {
  const { allAssets, refetchMarkets } = useMarketUniverse();
  const asked = useRef(new Set<string>());
  const [answered, setAnswered] = useState<ReadonlySet<string>>(new Set());
  const isMissing = allAssets.length > 0 && !allAssets.some((row) => row.symbol === symbol);

  const askAgain = useEffectEvent(async () => {
    if (asked.current.has(symbol)) return;
    asked.current.add(symbol);
    await refetchMarkets();
    // Of the market that was asked about, whichever the page shows by now.
    setAnswered((before) => new Set(before).add(symbol));
  });
  useEffect(() => {
    if (isMissing) void askAgain();
  }, [isMissing, symbol]);

  return isMissing && answered.has(symbol);
}
