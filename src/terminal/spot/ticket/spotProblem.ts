import { UserError } from '@/i18n/userError';
import { decToString, parseDec, rescale } from '@/lib/exactDecimal';
import type { SpotMarket } from '@/spot/pairs/spotMarkets';
import type { SpotTicketBlock } from './spotTicket';

type PairNames = Pick<SpotMarket, 'displayName' | 'quoteSymbol'>;

/** Why an order may not be sent, for the user to read. */
export function spotProblem(
  block: SpotTicketBlock | { reason: 'sizeEmpty' },
  { displayName, quoteSymbol }: PairNames,
): UserError {
  const problem = (params?: Record<string, string>) =>
    new UserError(`spotTrade.${block.reason}`, `spot ticket: ${block.reason}`, params);
  switch (block.reason) {
    case 'priceOffTick':
      return problem({ tick: block.tick });
    case 'belowMinimum':
      return problem({ min: upToCents(block.minimum), quote: quoteSymbol });
    case 'insufficient':
      return problem({ asset: block.asset === 'base' ? displayName : quoteSymbol });
    default:
      return problem();
  }
}

/** On one line, or the ticket would jump with each digit typed. Rounded up, it is always enough. */
function upToCents(amount: string): string {
  const exact = parseDec(amount);
  return exact ? decToString(rescale(exact, 2, 'ceil'), 2) : amount;
}
