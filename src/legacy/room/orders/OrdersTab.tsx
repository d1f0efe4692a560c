import { useAuth, useIsAuthenticated } from '@/auth/authContext';
import { useOrders } from '@/execution/useOrders';
import { dexOf } from '@/lib/venueCoin';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { useVenueTriggerOrders } from '@/venue/orders/useVenueTriggerOrders';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import { WorkingOrder } from './WorkingOrder';
import { workingOrders } from './workingOrders';

/** The user's orders that still wait in a market. */
export function OrdersTab({ symbol }: { symbol: string }) {
  const isSignedIn = useIsAuthenticated();
  const { mode, walletAddress } = useAuth();
  const { data, isError, serverAnswered, refetch } = useOrders(isSignedIn);
  const orders = workingOrders(data ?? [], symbol);
  const isSettled = useSettledRows(orders.map(({ id }) => id));
  // Tells which stops go with an order that is cancelled.
  const venue = useVenueTriggerOrders(
    walletAddress,
    [dexOf(symbol) ?? ''],
    mode === 'privy' && orders.length > 0,
  );

  // The second order is quickly placed by whoever reads that there is none.
  const isUnknown = isSignedIn && !serverAnswered;
  return (
    <>
      {isUnknown && isError && <ErrorState onRetry={refetch} />}
      {orders.map((order) => (
        <WorkingOrder
          key={order.id}
          order={order}
          venue={venue}
          isSettled={() => isSettled(order.id)}
        />
      ))}
      {orders.length === 0 && isUnknown && !isError && <Loading label="Loading orders…" />}
      {orders.length === 0 && !isUnknown && (
        <Text color={colors.text.secondary}>No working orders in {symbol}.</Text>
      )}
    </>
  );
}
