import { lazy } from 'react';

/**
 * What works out the squares is large, and comes with the first code that is shown: until then this
 * suspends. (Imported by two pages, it would be a part of the first load.)
 */
export const QrCode = lazy(async () => ({
  default: (await import('./DrawnQrCode')).DrawnQrCode,
}));
