import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { fetchHealth } from '@/core/backend/health';
import { useCancelAllSigned } from '@/execution/cancelling/useCancelAllSigned';
import { useSetStopsSigned } from '@/execution/stops/useSetStopsSigned';
import { readVenueCoinTriggers } from '@/execution/stops/venueStops';
import { markNow } from '../../exits/markNow';
import { changeStops, type StopsChange, type StopsRoad } from './changeStops';
import { watchMissingStop } from './watchMissingStop';

/** What belongs to the screen that asks for the change. */
type OwnSteps = Pick<StopsRoad, 'onSend' | 'onChanged' | 'confirmBeyondLiq' | 'onTrouble'>;

/** Outlives the sheet: the new stops are on their way when it has gone. */
export function useStopsChange() {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: cancel } = useCancelAllSigned();
  const { mutateAsync: arm } = useSetStopsSigned();
  return (change: StopsChange, own: OwnSteps): Promise<string | null> =>
    changeStops(change, {
      user,
      cancel,
      arm,
      readArmed: readVenueCoinTriggers,
      isBackendWell: fetchHealth,
      markOf: (symbol) => markNow(user.walletAddress, symbol),
      watch: watchMissingStop,
      t,
      ...own,
    });
}
