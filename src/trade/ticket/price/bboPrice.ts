import type { BboOption } from '@/i18n/keyFamilies';
import type { ExecBook } from '@/venue/book/execBook';
import type { OrderSide } from '../intent';

/** In the order in which a ticket offers them. */
export const BBO_OPTIONS: readonly BboOption[] = [
  'counterparty1',
  'counterparty5',
  'queue1',
  'queue5',
];

export const BBO_TOP_MAX_AGE_MS = 5000;
export const BBO_LADDER_MAX_AGE_MS = 6000;

/** True for the options that take the other side of the book, and so execute at once. */
export const bboCrosses = (option: BboOption): boolean => option.startsWith('counterparty');
export const bboDepth = (option: BboOption): 1 | 5 => (option.endsWith('5') ? 5 : 1);

/**
 * The price of an option at this moment, or null: nobody may be given a price that the book does
 * not show any more. Ask anew each time; the answer ages.
 */
export function bboLevelPrice(
  book: ExecBook | null,
  side: OrderSide,
  option: BboOption,
  now: number,
): number | null {
  const bookSide = (side === 'long') === bboCrosses(option) ? 'asks' : 'bids';
  const top = fresh(book?.top, now, BBO_TOP_MAX_AGE_MS);
  const levels = fresh(book?.ladder, now, BBO_LADDER_MAX_AGE_MS);

  // Whatever the older half still shows: a side that has emptied since has no price.
  const best =
    top && isAsNewAs(top, levels)
      ? top[bookSide === 'asks' ? 'ask' : 'bid']
      : levels?.[bookSide][0];
  if (!best) return null;
  return bboDepth(option) === 1 ? best.price : (levels?.[bookSide][4]?.price ?? null);
}

function fresh<T extends { at: number }>(part: T | null | undefined, now: number, maxAge: number) {
  return part && now - part.at <= maxAge ? part : null;
}

interface VenueTimed {
  venueTime: number | null;
}

const isAsNewAs = (top: VenueTimed, ladder: VenueTimed | null): boolean =>
  !ladder?.venueTime || (top.venueTime ?? 0) >= ladder.venueTime;
