import { useAuth } from '@/auth/authContext';
import { dexOf, hlCoin } from '@/lib/venueCoin';
import { positionStops } from '@/positions/card/positionStops';
import { useHomePositions } from '@/positions/previews/useHomePositions';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import { withStops } from './venueStops';

/**
 * What the signed-in user holds. A stop that the backend remembers may have been cancelled elsewhere:
 * those of the venue count, once it has told.
 */
export function useOwnPositions() {
  const { mode, walletAddress } = useAuth();
  const { positions, ...held } = useHomePositions();
  const dexes = [...new Set(positions.map(({ symbol }) => dexOf(hlCoin(symbol)) ?? ''))].sort();
  const isAtVenue = mode === 'privy' && positions.length > 0;
  const { answeredAt, triggers } = useVenueTriggerOrders(walletAddress, dexes, isAtVenue);
  return {
    ...held,
    positions: positions.map((position) => {
      const coin = hlCoin(position.symbol);
      if (!answeredAt.has(dexOf(coin) ?? '')) return position;
      const long = position.side === 'long';
      return withStops(position, positionStops({ venue: triggers, coin, long, stored: null }));
    }),
  };
}
