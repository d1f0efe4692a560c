import { useEffect, useRef, useState } from 'react';
import type { Timeframe } from '@/lib/timeframes';
import { clock } from '@/platform/clock';
import { useStableCallback } from '@/ui/useStableCallback';
import type { Candles } from '@/venue/candles/candle';
import { fetchCandlesBefore } from '@/venue/market';
import { newHistory, nextPage, withLive, withPage } from './olderHistory';

export const OLDER_PAGE_RETRY_MS = 2000;

export interface OlderCandles {
  base: Candles;
  /** The first candle of the base is the market's first one. */
  wholeHistory: boolean;
  /** Nothing older will come. */
  historyEnd: boolean;
  /** Asks for an older page, if one is due. Safe to call often. */
  loadOlder: () => void;
}

/**
 * Puts older candles before the live ones.
 *
 * @param isWhole the live window holds all that the market has
 * @param restarts how often shown candles were withdrawn: older ones go with them
 */
export function useOlderHistory(
  coin: string,
  timeframe: Timeframe,
  live: Candles,
  count: number,
  isWhole: boolean,
  restarts: number,
): OlderCandles {
  const key = [coin, timeframe, count, restarts].join(':');
  const [held, setHeld] = useState(() => newHistory(key, live));
  let history = held;
  if (held.key !== key || held.live !== live) {
    history = held.key === key ? withLive(held, live) : newHistory(key, live);
    setHeld(history);
  }

  const reading = useRef<{ key: string } | null>(null);
  const failed = useRef({ key: '', at: -Infinity });
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  const loadOlder = useStableCallback(() => {
    if (history.base.length === 0 || isWhole || history.end !== 'open') return;
    if (reading.current?.key === key) return;
    const now = clock.monotonic();
    if (failed.current.key === key && now - failed.current.at < OLDER_PAGE_RETRY_MS) return;
    const page = nextPage(history, count);
    if (!page) {
      setHeld((current) => (current.key === key ? { ...current, end: 'capped' } : current));
      return;
    }
    const read = { key };
    reading.current = read;
    const isWanted = () => {
      const isNewest = reading.current === read;
      if (isNewest) reading.current = null;
      return isNewest && !isGone.current;
    };
    fetchCandlesBefore(coin, timeframe, page.count, page.endTimeMs).then(
      (answer) => {
        if (!isWanted()) return;
        setHeld((current) => (current.key === key ? withPage(current, page, answer) : current));
      },
      () => {
        // The next step of the user asks again.
        if (isWanted()) failed.current = { key, at: clock.monotonic() };
      },
    );
  });

  return {
    base: history.base,
    wholeHistory: (isWhole || history.end === 'whole') && !history.trimmed,
    historyEnd: isWhole || history.end !== 'open',
    loadOlder,
  };
}
