import { useIsAuthenticated } from '@/auth/authContext';
import { useOpenPositionRows } from '@/positions/previews/useOpenPositionRows';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import { Text } from '@/ui/Text';
import { EmptyState } from '../../kit/EmptyState';
import { ErrorState } from '../../kit/ErrorState';
import { Loading } from '../../kit/Loading';
import { useTicket } from '../../opening/useTicket';
import { PositionCard } from './PositionCard';

/** The older list of open positions. */
export const PositionsScreen = () => (
  <ScreenScroll>
    <Text variant="title" role="heading">
      Positions
    </Text>
    <Positions />
  </ScreenScroll>
);

function Positions() {
  const isSignedIn = useIsAuthenticated();
  const { read, rows } = useOpenPositionRows(isSignedIn, NO_MARKETS);
  const { openManage } = useTicket();
  const open = rows.filter(({ status }) => status === 'open');
  const isSettled = useSettledRows(open.map(({ id }) => id));
  // First, for it stays while they are read again.
  if (read.isError) {
    return <ErrorState message="Positions didn't load — try again." onRetry={read.refetch} />;
  }
  if (read.isLoading) return <Loading label="Loading positions…" />;
  if (open.length === 0) {
    return (
      <EmptyState
        title="No open positions"
        body="Place a trade to see it here."
        actionLabel="Trade"
        onAction={() => pushGuarded('/trade')}
      />
    );
  }
  return open.map((position) => (
    <PositionCard
      key={position.id}
      position={position}
      onPress={() => isSettled(position.id) && openManage(position.id)}
    />
  ));
}

/** Their funding rates are not shown here. */
const NO_MARKETS: [] = [];
