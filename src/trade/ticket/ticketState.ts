import type { BboOption } from '@/i18n/keyFamilies';
import type { MarketKind } from '@/lib/priceFormat';
import { acceptAmountText } from './amount/amountText';
import type { OrderSide, SizingUnit } from './intent';
import type { OrderFormProps } from './orderFormProps';
import type { TicketType } from './orderTypes';
import { quickLiveSeedText } from './price/priceSeed';
import { NEW_SCALED, withEmptyScaledBoxes, type ScaledEntries } from './scaled/scaledEntries';

/** What the user has entered, and what the host has put in. */
export interface TicketState<Type extends TicketType = TicketType> {
  type: Type;

  price: string;
  /** The price box is to follow the market once more: nobody has typed or picked a price since. */
  isSeedDue: boolean;
  isPriceFocused: boolean;

  bboOn: boolean;
  bboOption: BboOption;
  /** The user chose the option, and did not only leave the default as it was. */
  isBboPicked: boolean;

  amount: string;
  /** The amount of the last order that left the ticket, ladders aside. */
  builtAmount: string | null;
  /** Whose button was pressed last; null once the host is done with it. */
  tapped: OrderSide | null;
  /** Why the last tap handed nothing to the host. */
  refusal: string | null;

  reduceOnly: boolean;
  tpslOn: boolean;
  tp: string;
  sl: string;
  slippageOn: boolean;
  slipPct: string;
  stop: string;
  exec: 'market' | 'limit';
  condLimit: string;
  /** For how long a TWAP runs. */
  twapMinutes: number | null;
  /** Chosen on the wheels: the presets are off until that is taken back. */
  isTwapTimeCustom: boolean;
  scaled: ScaledEntries;
  /** Those of the last order that left the ticket; null when it was of another type. */
  builtScaled: ScaledEntries | null;

  /** As of the last drawing. */
  host: HostInputs;
}

/** How a box of a ticket changes it. */
export type ChangeTicket<Ticket = TicketState> = (next: (ticket: Ticket) => Ticket) => void;

/** What the tickets of all kinds of markets have in common. */
export type PriceEntry = Pick<
  TicketState,
  'type' | 'price' | 'isSeedDue' | 'isPriceFocused' | 'bboOn' | 'bboOption' | 'isBboPicked'
>;
export type SlippageEntry = Pick<TicketState, 'slippageOn' | 'slipPct'>;

export interface HostInputs extends Pick<
  OrderFormProps,
  'szDecimals' | 'resetNonce' | 'pickedPrice' | 'pickedAmount' | 'pickedType' | 'busy'
> {
  coin: string;
  unit: SizingUnit;
}

const EMPTY_BOXES = {
  price: '',
  isSeedDue: true,
  amount: '',
  tp: '',
  sl: '',
  stop: '',
  condLimit: '',
  twapMinutes: null,
  isTwapTimeCustom: false,
  refusal: null,
};

/** What the host has picked already counts as new. */
export const newTicket = ({ coin, unit, szDecimals, resetNonce }: HostInputs): TicketState => ({
  ...EMPTY_BOXES,
  type: 'Market',
  isPriceFocused: false,
  bboOn: false,
  bboOption: 'counterparty1',
  isBboPicked: false,
  builtAmount: null,
  tapped: null,
  reduceOnly: false,
  tpslOn: false,
  slippageOn: false,
  slipPct: '',
  exec: 'limit',
  scaled: NEW_SCALED,
  builtScaled: null,
  host: { coin, unit, szDecimals, resetNonce },
});

const HOST_INPUTS = [
  'coin',
  'unit',
  'szDecimals',
  'resetNonce',
  'busy',
  'pickedPrice',
  'pickedAmount',
  'pickedType',
] as const satisfies (keyof HostInputs)[];

/** Takes over what the host has changed. The same ticket when that is nothing. */
export function withHostInputs(ticket: TicketState, host: HostInputs): TicketState {
  const { host: last } = ticket;
  if (HOST_INPUTS.every((name) => Object.is(host[name], last[name]))) return ticket;

  let next: TicketState = { ...ticket, host };
  // First: prices and amounts that come in together with another market are for that one.
  if (host.coin !== last.coin) {
    next = { ...next, ...EMPTY_BOXES, scaled: withEmptyScaledBoxes(next.scaled) };
  }
  if (host.unit !== last.unit) next = { ...next, amount: '' };
  if (host.resetNonce !== last.resetNonce) next = afterPlacement(next);
  if (last.busy && !host.busy) next = { ...next, tapped: null };
  if (host.szDecimals !== last.szDecimals) next = { ...next, refusal: null };
  const { pickedPrice, pickedAmount, pickedType } = host;
  if (pickedPrice && pickedPrice.nonce !== last.pickedPrice?.nonce) {
    next = withPickedPrice(next, pickedPrice.text);
  }
  if (pickedAmount && pickedAmount.nonce !== last.pickedAmount?.nonce) {
    next = { ...next, amount: pickedAmount.text };
  }
  if (pickedType && pickedType.nonce !== last.pickedType?.nonce) {
    next = withType(next, pickedType.type);
  }
  return next;
}

/**
 * An amount that was changed after the tap is the next order's. A ladder may have been looked at
 * since an order was lost that is found now: its boxes and the amount are judged apart.
 */
function afterPlacement(ticket: TicketState): TicketState {
  const { amount, builtAmount, scaled, builtScaled } = ticket;
  const isAmountSent = builtAmount === null ? builtScaled === null : amount === builtAmount;
  return {
    ...ticket,
    ...(isAmountSent && { amount: '' }),
    ...(scaled === builtScaled && { scaled: withEmptyScaledBoxes(scaled) }),
  };
}

function withPickedPrice(ticket: TicketState, price: string): TicketState {
  if (ticket.type === 'Conditional') return { ...ticket, condLimit: price, exec: 'limit' };
  return withPickedLimit(ticket, price);
}

/** It becomes a limit order at this price. */
export const withPickedLimit = <Ticket extends PriceEntry>(
  ticket: Ticket,
  price: string,
): Ticket => ({ ...withType(ticket, 'Limit'), ...BBO_OFF, price, isSeedDue: false });

const BBO_OFF = { bboOn: false, isBboPicked: false };

export function withType<Ticket extends PriceEntry>(ticket: Ticket, type: Ticket['type']): Ticket {
  if (type === ticket.type) return ticket;
  const next = { ...ticket, type, isPriceFocused: false };
  return type === 'Limit' ? { ...next, isSeedDue: true } : { ...next, ...BBO_OFF };
}

export const withTypedPrice = <Ticket extends PriceEntry>(
  ticket: Ticket,
  price: string,
): Ticket => ({
  ...ticket,
  price,
  isSeedDue: false,
});

export const withBboSwitched = <Ticket extends PriceEntry>(ticket: Ticket): Ticket => ({
  ...ticket,
  ...BBO_OFF,
  bboOn: !ticket.bboOn,
  isPriceFocused: false,
});

export const withTypedAmount = (ticket: TicketState, typed: string): TicketState => ({
  ...ticket,
  amount: acceptAmountText(ticket.amount, typed),
});

/** The amount means something else now. */
export const withReduceOnlySwitched = (ticket: TicketState): TicketState => ({
  ...ticket,
  reduceOnly: !ticket.reduceOnly,
  amount: '',
});

interface LivePrice {
  /** 0 when unknown. */
  lastPrice: number;
  /** The market's feed is alive. */
  isFresh: boolean;
  szDecimals?: number;
  kind?: MarketKind;
}

/** True while the price box waits for the market's price. */
export const awaitsSeed = ({ type, isSeedDue, isPriceFocused }: PriceEntry): boolean =>
  type === 'Limit' && isSeedDue && !isPriceFocused;

/** An empty box takes any price; one that holds a price changes only for a fresh one. */
export function withSeed<Ticket extends PriceEntry>(
  ticket: Ticket,
  { lastPrice, isFresh, szDecimals, kind }: LivePrice,
): Ticket {
  if (!awaitsSeed(ticket) || !(lastPrice > 0) || (ticket.price !== '' && !isFresh)) return ticket;
  return { ...ticket, price: quickLiveSeedText(lastPrice, szDecimals, kind), isSeedDue: false };
}
