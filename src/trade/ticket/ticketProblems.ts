import { UserError } from '@/i18n/userError';
import { MIN_ORDER_NOTIONAL_USDC } from './amount/sizing';

/** What can be wrong with a box, in the words that the user reads under it. */
export const ticketProblems = {
  invalidNumber: () => new UserError('orderForm.invalidNumber', 'Enter a valid number.'),
  tpInvalid: () => new UserError('orderForm.tpInvalid', 'Enter a valid take-profit price.'),
  slInvalid: () => new UserError('orderForm.slInvalid', 'Enter a valid stop-loss price.'),
  slippageInvalid: () =>
    new UserError('orderForm.slippageInvalid', 'Enter a valid slippage tolerance.'),
  priceOffTick: (tick: string) =>
    new UserError('quickOrder.priceOffTick', 'Price must be a multiple of the tick size.', {
      tick,
    }),
  belowMinimum: (min = MIN_ORDER_NOTIONAL_USDC) =>
    new UserError('orderForm.minOrderValue', 'The order is below the minimum value.', { min }),
};
