import { UserError } from '@/i18n/userError';
import { tickTextFor } from '@/lib/priceFormat';
import { priceOnTick } from '../ticket/boxReadings';

export class PriceOffTickError extends UserError {
  override name = 'PriceOffTickError';

  constructor(px: number, tick: string) {
    super('priceOffTick', `Price ${px} isn't a multiple of the tick size (${tick}).`, { px, tick });
  }
}

/** Sent as it is, the venue's own rounding would place the order at a price that nobody chose. */
export function assertOnTick(price: number, szDecimals: number): void {
  if (!priceOnTick(price, szDecimals)) {
    throw new PriceOffTickError(price, tickTextFor(price, szDecimals));
  }
}
