import { useState } from 'react';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import type { TraderPeriod } from '../../leaders/builtIn/traderFigures';
import { TraderProfile } from '../../leaders/profile/TraderProfile';
import { useOwnerVM } from '../../leaders/profile/useOwnerVM';
import { useTicket } from '../../opening/useTicket';

/** The signed-in user as a trader, and the ways to what they earn and whom they copy. */
export function PortfolioScreen() {
  const [period, setPeriod] = useState<TraderPeriod>('30d');
  const { openManage } = useTicket();
  return (
    <ScreenScroll>
      <TraderProfile
        variant="owner"
        vm={useOwnerVM(period)}
        period={period}
        onPeriodChange={setPeriod}
        onSettings={() => pushGuarded('/account')}
        onOpenCopies={() => pushGuarded('/copies')}
        onOpenEarnings={() => pushGuarded('/earnings')}
        onOpenPoints={() => pushGuarded('/points')}
        onPositionPress={({ id }) => openManage(id)}
      />
    </ScreenScroll>
  );
}
