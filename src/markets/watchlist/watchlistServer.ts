import { api } from '@/core/backend/api';
import { isRecord } from '@/lib/record';
import type { WatchKey } from './watchlist';

/** The signed-in user's list at the backend. Both reject when there was no answer. */
export interface WatchlistServer {
  /** Null when the answer holds no list. */
  read(signal: AbortSignal): Promise<WatchKey[] | null>;
  /** True when this change need not be sent again. */
  send(key: WatchKey, isAdded: boolean, signal: AbortSignal): Promise<boolean>;
}

export const watchlistServer: WatchlistServer = {
  async read(signal) {
    const { data } = await api.GET('/v1/me/watchlist', { signal });
    return parseWatchlistAnswer(data);
  },
  async send(symbol, isAdded, signal) {
    const request = { params: { path: { symbol } }, signal };
    const { error, response } = isAdded
      ? await api.PUT('/v1/me/watchlist/{symbol}', request)
      : await api.DELETE('/v1/me/watchlist/{symbol}', request);
    // With this status the backend refuses the market itself, for good.
    return error === undefined || response.status === 400;
  },
};

export function parseWatchlistAnswer(answer: unknown): WatchKey[] | null {
  const symbols = isRecord(answer) ? answer.symbols : null;
  const isList = Array.isArray(symbols) && symbols.every((key) => typeof key === 'string');
  return isList ? symbols : null;
}
