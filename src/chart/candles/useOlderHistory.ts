import { useCallback, useEffect, useRef, useState } from 'react';
import { sureTimeout } from '@/core/timers/sureTimers';
import type { Timeframe } from '@/lib/timeframes';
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
  /**
   * Asks for an older page, if one is due. Safe to call often. Another function once a page that has
   * failed may be asked for again: whoever still stands at the edge does so.
   */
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
  /** Goes up once a page that has failed may be asked for again. */
  const [turn, setTurn] = useState(0);
  const failed = useRef({ key: '', turn: -1 });
  const isGone = useRef(false);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
    };
  }, []);

  const loadPage = useStableCallback((inTurn: number) => {
    if (history.base.length === 0 || isWhole || history.end !== 'open') return;
    if (reading.current?.key === key) return;
    if (failed.current.key === key && failed.current.turn === inTurn) return;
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
        if (!isWanted()) return;
        failed.current = { key, turn: inTurn };
        sureTimeout(() => setTurn(inTurn + 1), OLDER_PAGE_RETRY_MS);
      },
    );
  });
  const loadOlder = useCallback(() => loadPage(turn), [loadPage, turn]);

  return {
    base: history.base,
    wholeHistory: (isWhole || history.end === 'whole') && !history.trimmed,
    historyEnd: isWhole || history.end !== 'open',
    loadOlder,
  };
}
