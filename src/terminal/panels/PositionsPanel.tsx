import type { Leverage } from '@contract/venue';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { pairLabel } from '@/lib/priceFormat';
import { availableCents } from '@/lib/usdcAmount';
import { hlCoin } from '@/lib/venueCoin';
import type { MarketDirectory } from '@/markets/marketDirectory';
import { TerminalPositionCard, type PositionActions } from '@/positions/card/TerminalPositionCard';
import type { ShownPosition } from '@/positions/list/positionRounds';
import type { PositionList } from '@/positions/list/usePositionList';
import type { TicketAvbl } from '@/trade/placing/useTicketAvbl';
import { PanelButton } from '@/ui/controls/PanelButton';
import { PanelToolbar } from '@/ui/controls/PanelToolbar';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { LongList } from '@/ui/frame/LongList';
import { PanelEmpty, PendingLine } from '@/ui/loading/PanelEmpty';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';

interface PositionsPanelProps extends PositionActions {
  list: PositionList;
  /** Those that the user wants to see. */
  displayed: readonly ShownPosition[];
  markets: MarketDirectory;
  /** The market on screen, and what is set for it. */
  symbol: string;
  setting: Leverage | undefined;
  available: TicketAvbl;
  onAddFunds: () => void;
  hidesOthers: boolean;
  onToggleOthers: () => void;
  isClosingAll: boolean;
  onCloseAll: () => void;
}

export function PositionsPanel({
  list,
  displayed,
  markets,
  symbol,
  setting,
  available,
  onAddFunds,
  hidesOthers,
  onToggleOthers,
  isClosingAll,
  onCloseAll,
  onSelectSymbol,
  onLeverage,
  onOpenSheet,
  onShare,
}: PositionsPanelProps) {
  const { t } = useTranslation('qel');
  const isSettled = useSettledRows(displayed.map(({ row }) => row.symbol));
  const openSettled = useStableCallback<Parameters<typeof onOpenSheet>, void>((sheet, row) => {
    if (isSettled(row.symbol)) onOpenSheet(sheet, row);
  });
  const selectSettled = useStableCallback((chosen: string) => {
    if (isSettled(chosen)) onSelectSymbol(chosen);
  });
  const leverageSettled = useStableCallback<Parameters<typeof onLeverage>, void>((target) => {
    if (isSettled(target.symbol)) onLeverage(target);
  });
  if (list.positions.length === 0) {
    return (
      <PanelEmpty icon="disc-outline">
        {list.isAnswered ? <NoPositions available={available} onAddFunds={onAddFunds} /> : null}
      </PanelEmpty>
    );
  }
  return (
    <>
      <PanelToolbar hidesOthers={hidesOthers} onToggle={onToggleOthers}>
        <PanelButton
          title={t('terminal.closeAll')}
          busy={isClosingAll}
          busyLabel={t('terminal.closing')}
          disabled={displayed.length === 0}
          dimmed={displayed.length === 0 || list.isRefreshing}
          onPress={onCloseAll}
        />
      </PanelToolbar>
      {displayed.length === 0 && (
        <QText size={13} color={qel.sub} style={styles.note}>
          {t('terminal.noPositionsForPair', { pair: pairLabel(symbol) })}
        </QText>
      )}
      <LongList
        rows={displayed}
        keyOf={({ row }) => row.symbol}
        renderRow={({ row, isClosing }) => {
          const coin = hlCoin(row.symbol);
          const market = markets.get(coin);
          return (
            <TerminalPositionCard
              row={row}
              isClosing={isClosing}
              venue={list.figures.get(coin)}
              isOld={list.isOld(row.symbol)}
              setting={row.symbol === symbol ? setting : undefined}
              szDecimals={market?.szDecimals}
              maxLeverage={market?.maxLeverage}
              onSelectSymbol={selectSettled}
              onLeverage={leverageSettled}
              onOpenSheet={openSettled}
              onShare={onShare}
            />
          );
        }}
      />
    </>
  );
}

/** With less than this there is nothing to trade with, in USDC. */
const FUNDED_FROM = 1;

function NoPositions({
  available,
  onAddFunds,
}: Pick<PositionsPanelProps, 'available' | 'onAddFunds'>) {
  const { t } = useTranslation('qel');
  const { avbl, stale, notice } = available;
  const value = avbl === null ? '—' : `${availableCents(avbl).toFixed(2)} USDC`;
  return (
    <>
      <QText size={13} color={stale ? qel.sub : qel.text}>
        {t('terminal.availableFunds', { value })}
      </QText>
      {avbl === null && !notice ? (
        <PendingLine />
      ) : (
        <QText size={12} color={qel.sub}>
          {t(
            notice === 'portfolio'
              ? 'orderForm.portfolioMarginUnsupported'
              : 'assets.noOpenPositions',
          )}
        </QText>
      )}
      {!(avbl !== null && avbl > FUNDED_FROM) && (
        <PanelButton title={t('terminal.addFunds')} onPress={onAddFunds} style={styles.fund} />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  note: { textAlign: 'center', paddingVertical: 32 },
  fund: {
    height: 32,
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: qel.sub,
    backgroundColor: 'transparent',
  },
});
