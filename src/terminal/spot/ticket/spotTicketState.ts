import type { PickedText } from '@/trade/ticket/orderFormProps';
import {
  withPickedLimit,
  withType,
  type PriceEntry,
  type SlippageEntry,
} from '@/trade/ticket/ticketState';
import type { SpotEntry, SpotOrderType, SpotSide } from './spotTicket';

/** What the user has entered, and what the host has put in. */
export interface SpotTicketState extends PriceEntry, SlippageEntry {
  type: SpotOrderType;
  side: SpotSide;
  entry: SpotEntry;
  /** What an order at market is entered in. */
  unit: 'base' | 'quote';
  /** What the last order that left the ticket was made from. */
  sent: SpotEntry | null;
  /** As of the last drawing. */
  host: SpotHostInputs;
}

export interface SpotHostInputs {
  pairIndex: number;
  resetNonce: number;
  pickedPrice: PickedText | null;
}

const NOTHING: SpotEntry = { by: 'none' };
const NEW_PAIR = { price: '', isSeedDue: true, entry: NOTHING };

export const newSpotTicket = ({ pairIndex, resetNonce }: SpotHostInputs): SpotTicketState => ({
  ...NEW_PAIR,
  type: 'Market',
  isPriceFocused: false,
  bboOn: false,
  bboOption: 'counterparty1',
  isBboPicked: false,
  slippageOn: false,
  slipPct: '',
  side: 'buy',
  unit: 'quote',
  sent: null,
  // What the host has picked already counts as new.
  host: { pairIndex, resetNonce, pickedPrice: null },
});

/** Takes over what the host has changed. The same ticket when that is nothing. */
export function withSpotHostInputs(ticket: SpotTicketState, host: SpotHostInputs): SpotTicketState {
  const { host: last } = ticket;
  const { pairIndex, resetNonce, pickedPrice } = host;
  const isOtherPair = pairIndex !== last.pairIndex;
  const isPlaced = resetNonce !== last.resetNonce;
  const isPicked = pickedPrice !== null && pickedPrice.nonce !== last.pickedPrice?.nonce;
  if (!isOtherPair && !isPlaced && !isPicked) return ticket;

  let next: SpotTicketState = { ...ticket, host };
  if (isOtherPair) next = { ...next, ...NEW_PAIR };
  // What was entered after the tap is the next order's.
  if (isPlaced && (next.sent === null || next.sent === next.entry)) {
    next = { ...next, entry: NOTHING };
  }
  return isPicked ? withPickedLimit(next, pickedPrice.text) : next;
}

/** Coins of the other side, or at another kind of price, are another amount. */
export const withSide = (ticket: SpotTicketState, side: SpotSide): SpotTicketState =>
  side === ticket.side ? ticket : { ...ticket, side, entry: NOTHING };

export const withSpotType = (ticket: SpotTicketState, type: SpotOrderType): SpotTicketState =>
  type === ticket.type
    ? ticket
    : { ...withType(ticket, type), isSeedDue: ticket.isSeedDue, entry: NOTHING };

export const withUnit = (
  ticket: SpotTicketState,
  unit: SpotTicketState['unit'],
): SpotTicketState => (unit === ticket.unit ? ticket : { ...ticket, unit, entry: NOTHING });
