import type { VenueConnection } from '../connection/createConnection';
import type { LiveBookStream } from './liveBooks';

/** How long a stream's first book is waited for before one is read. */
export const BOOK_STREAM_WAIT_MS = 700;
export const BOOK_CHECK_EVERY_MS = 1500;

/**
 * Reads a book for as long as its stream does not bring it, one read at a time: it would stand
 * still at old prices. Answers what ends that.
 */
export function readWhileSilent(
  { time, isAppActive }: Pick<VenueConnection, 'time' | 'isAppActive'>,
  stream: Pick<LiveBookStream, 'live' | 'asked'>,
  read: () => Promise<void>,
): () => void {
  let isReading = false;

  async function check() {
    if (isReading || stream.live() || !isAppActive()) return;
    isReading = true;
    await read();
    isReading = false;
  }

  const firstCheck = time.timeout(check, stream.asked() ? BOOK_STREAM_WAIT_MS : 0);
  const checks = time.interval(check, BOOK_CHECK_EVERY_MS);
  return () => [firstCheck, checks].forEach(time.clear);
}
