/** What a read of the venue is about, for the figures on reads that were held back. */
export const VENUE_READ_FAMILIES = [
  'prices',
  'book',
  'candles',
  'trades',
  'market',
  'account',
  'orders',
  'history',
  'other',
] as const;

export type VenueReadFamily = (typeof VENUE_READ_FAMILIES)[number];
