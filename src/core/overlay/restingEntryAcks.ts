import { hlCoin } from '@/lib/venueCoin';
import { clock } from '@/platform/clock';

/** By user and coin: when the venue last said that an opening order of the user's rests there. */
const acks = new Map<string, number>();

const ownRestingAckKey = (user: string, coin: string): string => `${user.toLowerCase()}|${coin}`;

export function noteOwnRestingEntryAck(user: string, symbol: string): void {
  const key = ownRestingAckKey(user, hlCoin(symbol));
  acks.set(key, Math.max(clock.now(), acks.get(key) ?? 0));
}

/** Epoch milliseconds. Lists of open orders that are older do not show the order yet. */
export const ownRestingEntryAckAt = (user: string, coin: string): number | undefined =>
  acks.get(ownRestingAckKey(user, coin));
