import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet } from 'react-native';
import { venueNowMs } from '@/execution/posting/venueClock';
import { pairLabel } from '@/lib/priceFormat';
import { hlCoin } from '@/lib/venueCoin';
import { symbolForCoin, type MarketDirectory } from '@/markets/marketDirectory';
import { PanelButton } from '@/ui/controls/PanelButton';
import { PanelToolbar } from '@/ui/controls/PanelToolbar';
import { useSettledRows } from '@/ui/controls/useSettledRows';
import { LongList } from '@/ui/frame/LongList';
import { PanelEmpty } from '@/ui/loading/PanelEmpty';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useStableCallback } from '@/ui/useStableCallback';
import { useHeldInterval } from '@/venue/screen/useHeldInterval';
import type { Say } from '../../toast/createTerminalToast';
import { useTwapHistory, useTwapStates } from '../feeds/useTwapFeeds';
import { twapTabRows, withUnlisted } from '../twapRows';
import { TwapCard } from './TwapCard';
import { useTwapCancel } from './useTwapCancel';

interface TwapTabProps {
  /** Without live trading there are none. */
  isLive: boolean;
  /** The wallet whose TWAPs these are, once it is known. */
  user: string | undefined;
  dexes: readonly string[];
  /** The market on screen. */
  symbol: string;
  markets: MarketDirectory;
  hidesOthers: boolean;
  onToggleOthers: () => void;
  leverageFor: (symbol: string) => number | undefined;
  /** Turns the ticket to a new one. */
  onCreate: () => void;
  say: Say;
}

/** The TWAPs that run, and what has ended within a day. */
export function TwapTab({
  isLive,
  user,
  dexes,
  symbol,
  markets,
  hidesOthers,
  onToggleOthers,
  leverageFor,
  onCreate,
  say,
}: TwapTabProps) {
  const { t } = useTranslation('qel');
  const { data, answered } = useTwapStates(user, dexes);
  const { rows: history } = useTwapHistory(user);
  const running = answered ? data : withUnlisted(data, history);
  const [now, setNow] = useState(venueNowMs);
  const rows = twapTabRows(running, history, now);
  // The list changes when a row's day is over, not with every second.
  useHeldInterval(() => {
    const next = venueNowMs();
    if (twapTabRows(running, history, next).length !== rows.length) setNow(next);
  }, 1000);

  const shown = hidesOthers ? rows.filter(({ state }) => state.coin === hlCoin(symbol)) : rows;
  const isSettled = useSettledRows(shown.map(({ state }) => String(state.twapId)));
  const cancel = useTwapCancel(say);
  const end = useStableCallback((twap: Parameters<typeof cancel>[0]) => {
    if (isSettled(String(twap.twapId))) void cancel(twap);
  });

  const create = <PanelButton title={t('twap.create')} onPress={onCreate} />;
  if (rows.length === 0) {
    const isKnown = !isLive || answered;
    return (
      <PanelEmpty icon="document-text-outline">
        {isKnown ? (
          <>
            <QText size={12} color={qel.sub}>
              {t('twap.noOrders')}
            </QText>
            {create}
          </>
        ) : null}
      </PanelEmpty>
    );
  }

  return (
    <>
      <PanelToolbar hidesOthers={hidesOthers} onToggle={onToggleOthers}>
        {create}
      </PanelToolbar>
      {shown.length === 0 && (
        <QText size={12} color={qel.sub} style={styles.none}>
          {t('twap.noneForPair', { pair: pairLabel(symbol) })}
        </QText>
      )}
      <LongList
        rows={shown}
        keyOf={({ state }) => String(state.twapId)}
        renderRow={(row) => {
          const { coin } = row.state;
          const market = symbolForCoin(markets, coin);
          return (
            <TwapCard
              row={row}
              symbol={market}
              leverage={leverageFor(market)}
              szDecimals={markets.get(coin)?.szDecimals}
              onEnd={end}
            />
          );
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({ none: { paddingVertical: 24, textAlign: 'center' } });
