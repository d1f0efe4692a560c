import { useIsAuthenticated } from '@/auth/authContext';
import { usePositions } from '@/execution/usePositions';
import type { PositionPreview } from '@/positions/previews/positionPreview';
import { Text } from '@/ui/Text';
import { colors } from '@/ui/tokens';
import { PositionPreviewCard } from '../cards/PositionPreviewCard';
import { ErrorState } from '../kit/ErrorState';
import { Loading } from '../kit/Loading';
import { useTicket } from '../opening/useTicket';

interface PositionTabProps {
  symbol: string;
  position?: PositionPreview;
}

/** What the user holds in a market. */
export function PositionTab({ symbol, position }: PositionTabProps) {
  const isSignedIn = useIsAuthenticated();
  const { serverAnswered, isError, refetch } = usePositions(isSignedIn);
  const { openManage } = useTicket();
  if (position) {
    return (
      <PositionPreviewCard position={position} isLast onPress={() => openManage(position.id)} />
    );
  }
  if (isSignedIn && !serverAnswered) {
    return isError ? <ErrorState onRetry={refetch} /> : <Loading label="Loading positions…" />;
  }
  return (
    <Text color={colors.text.secondary}>
      No position in {symbol}. Use Short / Long below to open one.
    </Text>
  );
}
