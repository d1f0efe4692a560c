import { useTranslation } from 'react-i18next';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { decimalsOf } from '@/lib/decimalText';
import { groupedDecimal } from '@/lib/groupedDecimal';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import { AlertText } from '@/ui/AlertText';
import { AccentButton } from '@/ui/controls/AccentButton';
import { Divider } from '@/ui/Divider';
import { Tag } from '@/ui/figures/Tag';
import { SteadyScroll } from '@/ui/frame/SteadyScroll';
import { QText } from '@/ui/QText';
import { SheetDragSurface } from '@/ui/sheets/SheetDragSurface';
import { SheetShell } from '@/ui/sheets/SheetShell';
import { useHeldSheetTarget } from '@/ui/sheets/useHeldSheetTarget';
import { qel } from '@/ui/tokens';
import { explainerBodyHeight } from '../explainer/explainerHeight';
import { formatUsdc2 } from '../ticket/twap/twapSize';
import { scaledResultLine, type ScaledPlaceResult } from './placeScaled';
import type { ScaledPreview } from './useScaledPreview';

type ShownLadder = Pick<ScaledPreview, 'side' | 'spec' | 'ladder' | 'cost' | 'szDecimals'>;

interface ScaledPreviewSheetProps {
  preview: ShownLadder | null;
  /** How many orders the venue has accepted; null before the first is sent. */
  placed: number | null;
  /** Of a run that has stopped. */
  result: ScaledPlaceResult | null;
  busy: boolean;
  onConfirm: () => void;
  onClose: () => void;
}

/** Every order of a ladder before it is placed, and how much of it went out. */
export function ScaledPreviewSheet({
  preview,
  placed,
  result,
  busy,
  onConfirm,
  onClose,
}: ScaledPreviewSheetProps) {
  const { t } = useTranslation('qel');
  const window = useWindowDimensions();
  const { target, open, onClosed } = useHeldSheetTarget(preview);
  const total = target?.ladder.rungs.length ?? 0;
  return (
    <SheetShell open={open} onClose={onClose} onClosed={onClosed}>
      {target && (
        <View style={{ height: explainerBodyHeight(window.height) }}>
          <Head {...target} />
          <SteadyScroll bounces={false}>
            <Rungs {...target} />
          </SteadyScroll>
          <Divider />
          <Totals {...target} />
          {result && (
            <AlertText size={13} style={styles.result}>
              {scaledResultLine(t, result)}
            </AlertText>
          )}
          <AccentButton
            title={t(result ? 'scaledSheet.done' : 'scaledSheet.confirm')}
            height={44}
            busy={busy}
            busyTitle={
              placed === null
                ? undefined
                : t('scaledSheet.placing', { n: Math.min(placed + 1, total), total })
            }
            onPress={() => {
              if (open) (result ? onClose : onConfirm)(); // else it is on its way out
            }}
          />
        </View>
      )}
    </SheetShell>
  );
}

function Head({ side, spec: { symbol } }: ShownLadder) {
  const { t } = useTranslation('qel');
  const isBuy = side === 'long';
  return (
    <SheetDragSurface style={styles.head}>
      <View style={styles.pair}>
        <QText size={20} weight="semi" numberOfLines={1} style={styles.name}>
          {pairLabel(symbol)}
        </QText>
        <Tag text={t('scaledSheet.perp')} />
      </View>
      <QText size={14} weight="med" color={isBuy ? qel.up : qel.down}>
        {t(isBuy ? 'scaledSheet.buyLimit' : 'scaledSheet.sellLimit')}
      </QText>
      <View style={styles.columns}>
        <QText size={12} color={qel.sub}>
          {t('scaledSheet.priceCol')}
        </QText>
        <QText size={12} color={qel.sub}>
          {t('scaledSheet.amountCol', { coin: splitSymbol(symbol).base })}
        </QText>
      </View>
    </SheetDragSurface>
  );
}

function Rungs({ side, ladder, szDecimals }: ShownLadder) {
  const tint = { backgroundColor: side === 'long' ? qel.upBg : qel.downBg };
  return ladder.rungs.map(({ px, sz }) => (
    <View key={px} style={styles.rung}>
      <QText size={14}>{groupedDecimal(Number(px), decimalsOf(px))}</QText>
      <View style={[styles.size, tint]}>
        <QText size={14}>{padded(sz, szDecimals)}</QText>
      </View>
    </View>
  ));
}

function Totals({ spec, ladder, cost, szDecimals }: ShownLadder) {
  const { t } = useTranslation('qel');
  const { rungs, totalSz, totalNotional, avgPx } = ladder;
  const average = groupedDecimal(avgPx, Math.max(...rungs.map(({ px }) => decimalsOf(px))));
  const figures = [
    [
      t('scaledSheet.totalAmount'),
      `${padded(totalSz, szDecimals)} ${splitSymbol(spec.symbol).base}`,
    ],
    [t('scaledSheet.totalNotional'), `${formatUsdc2(totalNotional)} USDC`],
    [t('scaledSheet.averagePrice'), `${average} USDC`],
    [t('scaledSheet.cost'), `${formatUsdc2(cost)} USDC`],
  ] as const;
  return (
    <View style={styles.totals}>
      {figures.map(([name, value]) => (
        <View key={name} style={styles.figure}>
          <QText size={11} color={qel.sub}>
            {name}
          </QText>
          <QText size={13} weight="med">
            {value}
          </QText>
        </View>
      ))}
    </View>
  );
}

/** All sizes with the same decimals, so that they stand under each other. */
const padded = (size: string, decimals: number): string => Number(size).toFixed(decimals);

const styles = StyleSheet.create({
  head: { gap: 6 },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  columns: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 6, marginBottom: 4 },
  rung: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 30,
  },
  size: {
    width: '45%',
    height: 26,
    alignItems: 'flex-end',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 4,
  },
  totals: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 8, marginBottom: 12 },
  figure: { width: '50%', gap: 2 },
  result: { marginBottom: 9 },
});
