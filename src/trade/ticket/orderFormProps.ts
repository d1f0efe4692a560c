import type { BboOption } from '@/i18n/keyFamilies';
import type { OrderFormIntent, OrderSide, ReduciblePosition } from './intent';
import type { TicketType } from './orderTypes';

/** What the host puts into a box: taken over once for each new nonce. */
export interface PickedText {
  text: string;
  nonce: number;
}

/** The order type that the host chooses: taken over once for each new nonce. */
export interface PickedType {
  type: TicketType;
  nonce: number;
}

export interface OrderFormProps {
  /** The app's name of the market. Orders that are reviewed before they are placed carry it. */
  symbol: string;
  /** The venue's name of the market. */
  coin: string;
  /** Absent while the market loads. */
  szDecimals?: number;
  leverage: number;
  /** It is a guess as yet. */
  isLeverageUnread?: boolean;
  /** In USDC; null until the balances are known. */
  avbl: number | null;
  /** What an order for all of it leaves behind, in USDC. */
  reserve?: number;
  avblStale?: boolean;
  onSubmit: (side: OrderSide, intent: OrderFormIntent) => void;
  /** The position that reduce-only orders reduce. */
  position?: ReduciblePosition | null;

  /** Raised by the host after each successful placement: the ticket clears its amount. */
  resetNonce?: number;
  pickedPrice?: PickedText | null;
  pickedAmount?: PickedText | null;
  pickedType?: PickedType | null;

  /** The best-bid/offer price of an option now; null without a fresh one. */
  resolveBboPrice?: (side: OrderSide, option: BboOption) => number | null;
  /** Tells of every change of the book behind `resolveBboPrice`; answers the removal. */
  subscribeBbo?: (listener: () => void) => () => void;
  /** The host holds that book only while this is on. */
  onBboActive?: (active: boolean) => void;

  /** Nobody knows yet whether the last TWAP of this market runs: it takes no other meanwhile. */
  twapChecking?: boolean;

  /** The host is placing, or holds orders back. */
  busy?: boolean;
  busyReason?: string;
  onBusyRetry?: () => void;

  /** Stands above the available figure. */
  notice?: string;
  earnHint?: string | null;
  onEarnHint?: () => void;
  /** Without it there is no button for adding funds. */
  onAddFunds?: () => void;
  onSliderDragging?: (dragging: boolean) => void;
}

/** The host builds a new position record with every answer of the venue. */
export function sameOrderFormProps(before: OrderFormProps, after: OrderFormProps): boolean {
  const { position: was, ...others } = before;
  const { position: is, ...next } = after;
  const names = Object.keys({ ...others, ...next }) as (keyof typeof others)[];
  return (
    was?.size === is?.size &&
    was?.side === is?.side &&
    names.every((name) => Object.is(others[name], next[name]))
  );
}
