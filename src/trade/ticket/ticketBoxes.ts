import type { UserError } from '@/i18n/userError';
import { parseDecimalInput } from '@/lib/priceFormat';
import { readPriceField, valueOf, type PriceFieldRead } from './boxReadings';
import {
  conditionalBlockError,
  readConditional,
  type ConditionalRead,
} from './conditional/conditional';
import { readSlippage, type SlippageRead } from './slippage';
import { ticketProblems } from './ticketProblems';
import type { TicketState } from './ticketState';

/** What the boxes of the current order type hold. A box that is not shown counts as empty. */
export interface TicketBoxes {
  price: PriceFieldRead;
  conditional: ConditionalRead | null;
  slippage: SlippageRead;
  tp: PriceFieldRead;
  sl: PriceFieldRead;
}

interface BoxMarket {
  szDecimals?: number;
  markPx: number;
  markAt?: number;
}

const NOT_SHOWN: PriceFieldRead = { state: 'empty' };

export function readTicketBoxes(ticket: TicketState, market: BoxMarket): TicketBoxes {
  const { type, bboOn, stop: stopPx, exec, condLimit: limitPx } = ticket;
  const price = (text: string, isShown: boolean) =>
    isShown ? readPriceField(text, market.szDecimals) : NOT_SHOWN;
  const hasTpsl = ticket.tpslOn && type !== 'Conditional';
  return {
    price: price(ticket.price, type === 'Limit' && !bboOn),
    conditional:
      type === 'Conditional' ? readConditional({ stopPx, exec, limitPx, ...market }) : null,
    slippage: readSlippage({ on: ticket.slippageOn, type, text: ticket.slipPct }),
    tp: price(ticket.tp, hasTpsl),
    sl: price(ticket.sl, hasTpsl),
  };
}

/** The price that the order itself names, if any. */
export const ownPrice = ({ price, conditional }: TicketBoxes): number | undefined =>
  conditional ? (valueOf(conditional.limit) ?? valueOf(conditional.stop)) : valueOf(price);

/** What is wrong in which box, for the user to read. */
export type BoxProblems = Partial<Record<TicketBox, UserError>>;
export type TicketBox = 'price' | 'amount' | 'stop' | 'condLimit' | 'slippage' | 'tp' | 'sl';

/** An empty box is no problem to read about, though the order may need it. */
export function boxProblems(
  { price, conditional, slippage, tp, sl }: TicketBoxes,
  typed: Pick<TicketState, 'tp' | 'sl'>,
): BoxProblems {
  const { invalidNumber, tpInvalid, slInvalid, slippageInvalid } = ticketProblems;
  const unlessNumber = (text: string, invalid: () => UserError) =>
    parseDecimalInput(text) === null ? invalidNumber : invalid;
  const wrong = conditional?.blocks.filter(({ reason }) => !reason.endsWith('Empty')) ?? [];
  return {
    ...problemOf('price', price, invalidNumber),
    ...Object.fromEntries(
      wrong.map((block) => [
        block.reason.startsWith('stop') ? 'stop' : 'condLimit',
        conditionalBlockError(block),
      ]),
    ),
    ...(slippage.blocked && { slippage: slippageInvalid() }),
    ...problemOf('tp', tp, unlessNumber(typed.tp, tpInvalid)),
    ...problemOf('sl', sl, unlessNumber(typed.sl, slInvalid)),
  };
}

function problemOf(box: TicketBox, read: PriceFieldRead, invalid: () => UserError): BoxProblems {
  if (read.state === 'invalid') return { [box]: invalid() };
  return read.state === 'offTick' ? { [box]: ticketProblems.priceOffTick(read.tick) } : {};
}
