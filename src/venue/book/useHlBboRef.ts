import { useLayoutEffect, useState } from 'react';
import { createListeners } from '@/lib/listeners';
import { connection } from '../connection/connection';
import type { Bbo } from './bookAnswers';
import { followBbo, type FollowedBbo } from './followBbo';

export interface BboRef {
  /** Null also once the stream is silent: nobody shall place an order by an old price. */
  readonly current: Bbo | null;
  /** Told of each change. Answers the removal. */
  subscribe(listener: () => void): () => void;
}

/** The best bid and offer of the coin at the moment of a tap. Changes draw nothing. */
export function useHlBboRef(coin: string): BboRef {
  const [best] = useState(createBboRef);
  // Before the new coin is seen, so that no tap meets the last one's prices.
  useLayoutEffect(() => (coin ? best.follow(coin) : undefined), [best, coin]);
  return best;
}

function createBboRef() {
  let followed: FollowedBbo | null = null;
  const { subscribe, tell } = createListeners();
  return {
    get current() {
      return followed?.current() ?? null;
    },
    subscribe,
    follow(coin: string) {
      const own = followBbo(connection, coin, tell);
      followed = own;
      return () => {
        followed = null;
        own.end();
      };
    },
  };
}
