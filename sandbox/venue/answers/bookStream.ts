/*
 * Turns the book of one market into a stream of frames: a full book first, then the differences.
 * The stream remembers the book it told last, and each `next` compares with that and replaces it.
 */
import type { FullBookData } from '@contract/venue';
import { deflateRawSync } from 'node:zlib';
import { aggregated, bookAt, bookDiff, bookSides, type Book } from '../world/book';
import { timeOfTick, type Market, type Markets } from '../world/markets';
import type { Topic } from './topic';

/** The whole book once, then what changed: plain and packed in turn. */
export function createBookStream(
  markets: Markets,
  market: Market,
  figures: number | undefined,
): Topic {
  const look = () => aggregated(bookAt(market, markets.tick), figures);
  let told: { book: Book; time: number } = {
    book: look(),
    time: timeOfTick(markets, markets.tick),
  };
  let isPacked = false;

  return {
    // Sends the remembered book, not a fresh look, because the next difference starts from it.
    first: () => {
      const { book, time } = told;
      return [frame({ s: { coin: market.coin, time, levels: bookSides(book) } })];
    },
    next() {
      const time = timeOfTick(markets, markets.tick);
      const book = look();
      const diff = bookDiff(market.coin, time, told.book, book);
      told = { book, time };
      // Flipped before use, so the first difference goes out packed.
      isPacked = !isPacked;
      return [frame(isPacked ? { c: packed(diff) } : { u: diff })];
    },
  };
}

/**
 * Raw deflate has no zlib header, so a reader must inflate it as raw.
 */
const packed = (diff: object): string =>
  deflateRawSync(JSON.stringify(diff), { level: 1 }).toString('base64');

const frame = (data: FullBookData): string => JSON.stringify({ channel: 'l2', data });
