import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import { fetchHealth } from '@/core/backend/health';
import { useCancelAllSigned } from '@/execution/cancelling/useCancelAllSigned';
import { useSetStopsSigned } from '@/execution/stops/useSetStopsSigned';
import { readVenueCoinTriggers } from '@/execution/stops/venueStops';
import { hlCoin } from '@/lib/venueCoin';
import type { Say } from '@/trade/toast/createTerminalToast';
import { liveMarkOf } from '@/venue/market';
import type { PositionSheetTargets } from '../../actions/sheetTargets';
import { changeStops, type StopsChange } from './changeStops';
import { watchReplacedStop } from './watchReplacedStop';

/** Outlives the sheet: the new stops are on their way when it has gone. */
export function useStopsChange({ dismiss }: PositionSheetTargets, say: Say) {
  const { t } = useTranslation('qel');
  const user = useAuth();
  const { mutateAsync: cancel } = useCancelAllSigned();
  const { mutateAsync: arm } = useSetStopsSigned();
  return (change: StopsChange): Promise<string | null> =>
    changeStops(change, {
      user,
      cancel,
      arm,
      readArmed: readVenueCoinTriggers,
      isBackendWell: fetchHealth,
      markOf: (symbol) => liveMarkOf(hlCoin(symbol)) ?? 0,
      watch: watchReplacedStop,
      onSend: () => dismiss('tpsl'),
      onChanged: () => say('ok', t('manage.tpslUpdated')),
      t,
    });
}
