import { VenueOrderRejectedError } from '@/execution/posting/venueErrors';
import type { BestPrices } from './crossChoice';

/** The venue would not let a post-only order rest: it would have executed at once. Nothing rests. */
export class AloWouldCrossError extends Error {
  override name = 'AloWouldCross';

  constructor(
    readonly bid: number,
    readonly ask: number,
  ) {
    super('Post-only order would cross the book.');
  }
}

/** The book that the venue names when it refuses a post-only order, or null for any other text. */
export function parseAloReject(message: string): BestPrices | null {
  const match =
    /post only order would have immediately matched[^]*?bbo was\s+(\d*\.?\d+)@(\d*\.?\d+)/i.exec(
      message,
    );
  const [bid, ask] = [Number(match?.[1]), Number(match?.[2])];
  return bid > 0 && ask > 0 ? { bid, ask } : null;
}

/** Only the venue's own word on this very order proves that nothing of it rests. */
export const refusedByBook = (error: unknown): BestPrices | null =>
  error instanceof VenueOrderRejectedError ? parseAloReject(error.message) : null;
