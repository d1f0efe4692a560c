import type { VenueConnection } from '../connection/createConnection';
import type { InfoReadOptions } from '../connection/infoReads';
import type { BookLevels } from '../l2/bookLevels';
import { postMarketInfo } from '../marketInfo';
import { parseBookLevels } from './bookAnswers';

/** Near levels in detail, and the same market at a coarser grain, which reaches deeper. */
const FINE_SIG_FIGS = 5;
export const COARSE_SIG_FIGS = 4;

const BOOK_RESEND_AT_MS = [1500];

/** The book with prices rounded to so many figures; null when the answer is unreadable. */
export async function fetchAggBook(
  connection: VenueConnection,
  coin: string,
  nSigFigs: number,
  options: Pick<InfoReadOptions, 'signal' | 'priority' | 'poll'> = {},
): Promise<BookLevels | null> {
  const request = { type: 'l2Book', coin, nSigFigs };
  return parseBookLevels(
    await postMarketInfo(connection, coin, request, { ...options, resendAtMs: BOOK_RESEND_AT_MS }),
  );
}

/** Both grains at once, each null when it could not be had. */
export async function fetchBothBooks(
  connection: VenueConnection,
  coin: string,
  options?: Pick<InfoReadOptions, 'signal' | 'priority' | 'poll'>,
): Promise<{ fine: BookLevels | null; coarse: BookLevels | null }> {
  const [fine, coarse] = await Promise.all(
    [FINE_SIG_FIGS, COARSE_SIG_FIGS].map((nSigFigs) =>
      fetchAggBook(connection, coin, nSigFigs, options).catch(() => null),
    ),
  );
  return { fine: fine ?? null, coarse: coarse ?? null };
}
