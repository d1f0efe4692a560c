import type { OrderSide } from '../ticket/intent';
import { quickSeedText } from '../ticket/price/priceSeed';
import {
  newTicket,
  withHostInputs,
  type HostInputs,
  type TicketState,
} from '../ticket/ticketState';
import type { QuickOrderType } from './quickOrderPrefs';

/** What a quick order starts from. */
export interface QuickOrderSeed {
  /** Another one for each opening. */
  nonce: number;
  side?: OrderSide;
  /** Picked in the chart: the order is a limit at this price. */
  px?: number;
}

export interface QuickTicket {
  side: OrderSide;
  ticket: TicketState;
  /** What was entered was for another market. Nothing can be placed until the sheet is opened anew. */
  isMarketChanged: boolean;
}

export function newQuickTicket(
  { side = 'long', px }: QuickOrderSeed,
  host: HostInputs,
  { type, szDecimals }: { type: QuickOrderType; szDecimals?: number },
): QuickTicket {
  const empty = newTicket(host);
  const ticket: TicketState =
    px === undefined ? { ...empty, type } : withPrice({ ...empty, type: 'Limit' }, px, szDecimals);
  return { side, ticket, isMarketChanged: false };
}

/** Takes over what has changed around the sheet. The same record when that is nothing. */
export function withQuickHost(quick: QuickTicket, host: HostInputs): QuickTicket {
  const ticket = withHostInputs(quick.ticket, host);
  if (ticket === quick.ticket) return quick;
  if (host.coin === quick.ticket.host.coin) return { ...quick, ticket };
  return {
    ...quick,
    ticket: { ...ticket, isSeedDue: false, tpslOn: false },
    isMarketChanged: true,
  };
}

/** Back at "Limit", the price is the picked one again, or the market's. */
export function withTypeSwitched(
  ticket: TicketState,
  { px }: QuickOrderSeed,
  szDecimals?: number,
): TicketState {
  if (ticket.type === 'Limit') return { ...ticket, type: 'Market', isPriceFocused: false };
  const limit: TicketState = { ...ticket, type: 'Limit', price: '', isSeedDue: true };
  return px === undefined ? limit : withPrice(limit, px, szDecimals);
}

const withPrice = (ticket: TicketState, px: number, szDecimals?: number): TicketState => ({
  ...ticket,
  price: quickSeedText(px, szDecimals),
  isSeedDue: false,
});
