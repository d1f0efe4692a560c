import { UserError } from '@/i18n/userError';
import type { OrderSide, ReduciblePosition, TwapIntent } from '../ticket/intent';
import { TWAP_MIN_NOTIONAL_USDC, twapSizeString } from '../ticket/twap/twapSize';
import { twapTimeInBand } from '../ticket/twap/twapTime';

/** A reviewed TWAP, and its market as it is when it is placed. */
export interface TwapPlacement {
  side: OrderSide;
  intent: TwapIntent;
  szDecimals: number | undefined;
  /** In USDC per coin; 0 when unknown. */
  price: number;
  position: ReduciblePosition | null;
}

/** What a TWAP is signed with. Refuses what the venue would refuse, or end with its first slice. */
export function readTwapPlacement({ side, intent, szDecimals, price, position }: TwapPlacement): {
  size: string;
  minutes: number;
} {
  const { twapMinutes: minutes, sizeCoin, notionalUsdc, reduceOnly } = intent;
  if (!twapTimeInBand(minutes)) {
    throw new UserError('twapTimeBand', 'Set a total time between 5 min and 7 days.');
  }
  if (sizeCoin === undefined && notionalUsdc > 0) {
    throw new Error('The order has no confirmed size — review it again.');
  }
  const size = sizeCoin && twapSizeString({ sizeCoin, notionalUsdc, price, szDecimals });
  if (!size || !(Number(size) > 0)) throw new UserError('enterAmount', 'Enter an amount.');
  if (reduceOnly) assertReduces(Number(size), side, position);
  if (price > 0 && Number(size) * price < TWAP_MIN_NOTIONAL_USDC) {
    throw new Error(`Minimum total size is ${TWAP_MIN_NOTIONAL_USDC} USDC.`);
  }
  return { size, minutes };
}

function assertReduces(size: number, side: OrderSide, position: ReduciblePosition | null): void {
  if (!position || !(position.size > 0)) throw new Error('No position to reduce.');
  if (position.side === side) {
    throw new Error('A reduce-only order must be on the side that reduces the position.');
  }
  if (size > position.size) throw new Error("Reduce-only size can't exceed the position.");
}
