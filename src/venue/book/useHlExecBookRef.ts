import { useLayoutEffect, useState } from 'react';
import { connection } from '../connection/connection';
import { createExecBook, type ExecBookRef } from './execBook';

/**
 * The prices of the coin at the moment of a tap, without a new drawing for each change. The same
 * object for as long as the screen is there; empty while not enabled.
 */
export function useHlExecBookRef(coin: string, enabled: boolean): ExecBookRef {
  const [book] = useState(() => createExecBook(connection));
  // Before the new coin is seen, so that no tap meets the last one's prices.
  useLayoutEffect(() => (coin && enabled ? book.follow(coin) : undefined), [book, coin, enabled]);
  return book;
}
