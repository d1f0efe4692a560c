import { useState } from 'react';
import { useIsAuthenticated } from '@/auth/authContext';
import { usePositions } from '@/execution/usePositions';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { ScreenScroll } from '@/ui/frame/ScreenScroll';
import { ErrorState } from '../../kit/ErrorState';
import { PageRest } from '../../kit/PageRest';
import type { TraderPeriod } from '../../leaders/builtIn/traderFigures';
import { TraderProfile } from '../../leaders/profile/TraderProfile';
import { useOwnerVM } from '../../leaders/profile/useOwnerVM';
import { useTicket } from '../../opening/useTicket';

/** The signed-in user as a trader, and the ways to what they earn and whom they copy. */
export const PortfolioScreen = () => (
  <ScreenScroll>
    <PageRest>
      <Portfolio />
    </PageRest>
  </ScreenScroll>
);

function Portfolio() {
  const [period, setPeriod] = useState<TraderPeriod>('30d');
  const vm = useOwnerVM(period);
  const { isError, refetch } = usePositions(useIsAuthenticated());
  const { openManage } = useTicket();
  const isSettled = useSettledRows(vm.positions.map(({ id }) => id));
  return (
    <>
      <TraderProfile
        variant="owner"
        vm={vm}
        period={period}
        onPeriodChange={setPeriod}
        onSettings={() => pushGuarded('/account')}
        onOpenCopies={() => pushGuarded('/copies')}
        onOpenEarnings={() => pushGuarded('/earnings')}
        onOpenPoints={() => pushGuarded('/points')}
        onPositionPress={({ id }) => isSettled(id) && openManage(id)}
      />
      {isError && vm.positions.length === 0 && (
        <ErrorState message="Positions didn't load — try again." onRetry={refetch} />
      )}
    </>
  );
}
