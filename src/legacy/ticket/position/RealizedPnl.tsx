import { fmtSignedUsd } from '@/lib/numberFormat';
import { Text } from '@/ui/Text';
import { pnlColor } from '../../cards/PnLText';
import { useLivePnl } from './useLivePnl';
import type { ManagedPosition } from './useManagedPosition';

interface RealizedPnlProps {
  position: ManagedPosition;
  /** Of the position, up to 1. */
  share: number;
}

/** What closing so much of it brings now. Alone in being drawn again with every price. */
export function RealizedPnl({ position, share }: RealizedPnlProps) {
  const { pnl } = useLivePnl(position);
  return (
    <Text variant="label" color={pnlColor(pnl)}>
      {fmtSignedUsd(pnl * share)}
    </Text>
  );
}
