import { useLayoutEffect, useRef, type RefObject } from 'react';
import { connection } from '../connection/connection';
import { parseBbo, type Bbo } from './bookAnswers';

/** The latest best bid and offer of the coin; null until the first. Changes draw nothing. */
export function useHlBboRef(coin: string): Readonly<RefObject<Bbo | null>> {
  const latest = useRef<Bbo | null>(null);
  // Before the new coin is seen, so that no tap meets the last one's prices.
  useLayoutEffect(() => {
    latest.current = null;
    if (!coin) return undefined;
    return connection.subscribe({ type: 'bbo', coin }, (data) => {
      latest.current = parseBbo(data) ?? latest.current;
    });
  }, [coin]);
  return latest;
}
