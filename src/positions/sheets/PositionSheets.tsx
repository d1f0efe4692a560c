import { useTranslation } from 'react-i18next';
import { useAuth } from '@/auth/authContext';
import type { MarketDirectory } from '@/markets/marketDirectory';
import type { Say } from '@/trade/toast/createTerminalToast';
import { sayAbout } from '@/trade/toast/sayAbout';
import type { PositionSheetTargets } from '../actions/sheetTargets';
import type { CloseOrder } from '../exits/closePosition';
import type { PositionList } from '../list/usePositionList';
import { CloseForm } from './close/CloseForm';
import { IsolatedMarginForm } from './margin/IsolatedMarginForm';
import { useMarginChange } from './margin/useMarginChange';
import { PnlDetail } from './pnl/PnlDetail';
import { PositionSheetFrame } from './PositionSheetFrame';
import { StopsForm } from './stops/StopsForm';
import { useStopsChange } from './stops/useStopsChange';

interface PositionSheetsProps {
  targets: PositionSheetTargets;
  /** What the screen shows now: a sheet follows its position there. */
  list: Pick<PositionList, 'positions' | 'figures'>;
  markets: MarketDirectory;
  onClose: (order: CloseOrder) => void;
  say: Say;
}

/** The sheets of all positions of a screen, and what they have started. */
export function PositionSheets({ targets, list, markets, onClose, say }: PositionSheetsProps) {
  const { t } = useTranslation('qel');
  const { mode, walletAddress } = useAuth();
  const isLive = mode === 'privy';
  const changeStops = useStopsChange();
  const marginChange = useMarginChange(targets, say);
  const wallet = (isLive && walletAddress) || null;
  const frame = { targets, list, markets };
  return (
    <>
      <PositionSheetFrame {...frame} sheet="tpsl">
        {(position, opening) => (
          <StopsForm
            position={position}
            opening={opening}
            wallet={wallet}
            onConfirm={(change) =>
              changeStops(change, {
                onSend: () => targets.dismiss('tpsl'),
                onChanged: () =>
                  sayAbout(
                    say,
                    t('tpsl.title'),
                    position.row.symbol,
                  )('ok', t('manage.tpslUpdated')),
              })
            }
          />
        )}
      </PositionSheetFrame>
      <PositionSheetFrame {...frame} sheet="close">
        {(position) => (
          <CloseForm
            position={position}
            isLive={isLive}
            onConfirm={(order) => {
              targets.dismiss('close');
              onClose(order);
            }}
          />
        )}
      </PositionSheetFrame>
      <PositionSheetFrame {...frame} sheet="pnl">
        {(position) => <PnlDetail position={position} wallet={wallet} />}
      </PositionSheetFrame>
      <PositionSheetFrame {...frame} sheet="margin">
        {(position, opening) => (
          <IsolatedMarginForm
            position={position}
            busy={marginChange.busy}
            onConfirm={(amountUsd) => marginChange.run(position.row.symbol, amountUsd, opening)}
          />
        )}
      </PositionSheetFrame>
    </>
  );
}
