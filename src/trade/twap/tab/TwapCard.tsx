import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import type { RunningTwap } from '@/execution/twap/endTwap';
import { twapEnds } from '@/execution/twap/twapEnds';
import { fmtPriceFor, pairLabel } from '@/lib/priceFormat';
import { fmtDateTime } from '@/lib/timeFormat';
import { dexOf } from '@/lib/venueCoin';
import { PanelButton } from '@/ui/controls/PanelButton';
import { DexTag } from '@/ui/DexTag';
import { Cell } from '@/ui/figures/Cell';
import { Tag } from '@/ui/figures/Tag';
import { pushGuarded } from '@/ui/frame/pushGuarded';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import {
  fmtTotalTime,
  fmtTwapSize,
  fmtTwapUsdc,
  twapAvgPx,
  twapBaseCoin,
  twapProgressPct,
  twapStatusKey,
  type TwapTabRow,
} from '../twapRows';
import { useLastingText } from '../useLastingText';

interface TwapCardProps {
  row: TwapTabRow;
  symbol: string;
  /** Of its market; absent when unknown. */
  leverage?: number;
  szDecimals?: number;
  onEnd: (twap: RunningTwap) => void;
}

/** One TWAP, running or ended. */
export const TwapCard = memo(function TwapCard({
  row,
  symbol,
  leverage,
  szDecimals,
  onEnd,
}: TwapCardProps) {
  const { t } = useTranslation('qel');
  const { state, status } = row;
  const { twapId, coin, sz, executedSz, executedNtl, reduceOnly, minutes } = state;
  const isRunning = status === 'activated';
  const base = twapBaseCoin(coin);
  const average = twapAvgPx(state);
  const isBuy = state.side === 'B';
  const dex = dexOf(symbol);
  const name = `${pairLabel(symbol)} ${twapId}`;
  const view = () =>
    pushGuarded({
      pathname: '/qtwap/[twapId]',
      params: { twapId: String(twapId), symbol: coin },
    });

  return (
    <View role="group" aria-label={name} style={[styles.card, !isRunning && styles.ended]}>
      <View style={styles.head}>
        <QText size={14} weight="semi" numberOfLines={1} style={styles.pair}>
          {pairLabel(symbol)}
        </QText>
        <Tag text={t('twap.perpetual')} />
        {dex && <DexTag dex={dex} />}
        {leverage !== undefined && <Tag text={`${leverage}X`} />}
        <View style={styles.space} />
        {isRunning ? (
          <Progress percent={twapProgressPct(state)} />
        ) : (
          <QText size={12} weight="med" color={status === 'error' ? qel.down : qel.sub}>
            {t(twapStatusKey(status))}
          </QText>
        )}
      </View>
      <View style={styles.head}>
        <QText size={12} weight="med" color={isBuy ? qel.up : qel.down}>
          {t(isBuy ? 'twap.buy' : 'twap.sell')}
        </QText>
        <QText size={11} color={qel.sub}>
          {fmtDateTime(state.timestamp)}
        </QText>
      </View>
      <View style={styles.figures}>
        <Cell label={t('twap.totalSize', { coin: base })} value={fmtTwapSize(sz, szDecimals)} />
        <Cell
          label={t('twap.filled', { coin: base })}
          value={fmtTwapSize(executedSz, szDecimals)}
        />
        <Cell
          label={t('twap.avgFilledPrice')}
          value={average === null ? '—' : fmtPriceFor(average, szDecimals)}
          isLast
        />
      </View>
      <View style={styles.figures}>
        <Cell label={t('twap.totalTradeAmt')} value={fmtTwapUsdc(executedNtl)} />
        <LastingCell row={row} />
        <Cell label={t('twap.totalTime')} value={fmtTotalTime(minutes)} isLast />
      </View>
      <View style={styles.foot}>
        <QText size={11} color={qel.sub}>
          {t('twap.reduceOnly')} <QText size={11}>{t(reduceOnly ? 'twap.yes' : 'twap.no')}</QText>
        </QText>
        <View style={styles.space} />
        {isRunning && (
          <EndButton name={name} twapId={twapId} onPress={() => onEnd({ symbol, twapId })} />
        )}
        <PanelButton title={t('twap.view')} about={name} onPress={view} style={styles.button} />
      </View>
    </View>
  );
});

function Progress({ percent }: { percent: number }) {
  return (
    <View style={styles.progress}>
      <QText size={12} weight="med" color={qel.up}>
        {percent}%
      </QText>
      <View style={styles.track}>
        <View style={[styles.done, { width: `${percent}%` }]} />
      </View>
    </View>
  );
}

/** Apart, since it alone changes with every second. */
function LastingCell({ row }: { row: TwapTabRow }) {
  const { t } = useTranslation('qel');
  return <Cell label={t('twap.lasting')} value={useLastingText(row)} />;
}

interface EndButtonProps {
  name: string;
  twapId: number;
  onPress: () => void;
}

function EndButton({ name, twapId, onPress }: EndButtonProps) {
  const { t } = useTranslation('qel');
  const end = useStore(twapEnds, (ends) => ends.get(twapId));
  const title = { ending: t('twap.ending'), checking: t('twap.checkingShort') };
  return (
    <PanelButton
      title={end ? title[end] : t('twap.end')}
      about={name}
      disabled={end !== undefined}
      onPress={onPress}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  card: { gap: 8, paddingVertical: 12, borderBottomWidth: 1, borderBottomColor: qel.line },
  ended: { opacity: 0.6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  pair: { flexShrink: 1 },
  space: { flex: 1 },
  progress: { width: 48, alignItems: 'flex-end', gap: 2 },
  track: { width: '100%', height: 3, borderRadius: 2, backgroundColor: qel.input },
  done: { height: '100%', borderRadius: 2, backgroundColor: qel.up },
  figures: { flexDirection: 'row', gap: 8 },
  foot: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { minWidth: 72 },
});
