import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPriceFor, pairLabel } from '@/lib/priceFormat';
import { dexOf } from '@/lib/venueCoin';
import { AssetLogo } from '@/markets/icons/AssetLogo';
import { DexTag } from '@/ui/DexTag';
import { FieldRow } from '@/ui/figures/FieldRow';
import { Skel } from '@/ui/loading/Skel';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { fmtMoney, shownFigure, signColor, UNKNOWN } from './analysisText';
import { HistoryRegion } from './HistoryRegion';
import { NewestTradesNote } from './NewestTradesNote';
import type { SpotFillLabel } from './sums/countedFills';
import type { HistorySource } from './sums/historySource';
import type { SymbolStat } from './sums/symbolStats';
import type { PnlAnalysis } from './usePnlAnalysis';

interface SymbolAnalysisProps {
  analysis: Pick<PnlAnalysis, 'symbols' | 'labels' | 'lacksTrades' | 'sources' | 'loads'>;
  hidden: boolean;
}

/** Which markets of the range earned and which lost. */
export function SymbolAnalysis({ analysis, hidden }: SymbolAnalysisProps) {
  const { t } = useTranslation('qel');
  const { symbols, labels, lacksTrades, sources, loads } = analysis;
  return (
    <HistoryRegion loads={loads} of="fills" height={540} skeleton={<Skeleton />}>
      {lacksTrades && <NewestTradesNote />}
      {symbols.length === 0 && (
        <View style={styles.none}>
          <QText size={12} color={qel.sub}>
            {t('pnl.noTradesInRange')}
          </QText>
        </View>
      )}
      {symbols.map((stat) => (
        <SymbolBlock
          key={stat.coin}
          stat={stat}
          spot={labels.get(stat.coin)}
          source={sources.fills}
          hidden={hidden}
        />
      ))}
    </HistoryRegion>
  );
}

interface SymbolBlockProps {
  stat: SymbolStat;
  /** Of a spot pair. */
  spot: SpotFillLabel | undefined;
  source: HistorySource;
  hidden: boolean;
}

function SymbolBlock({ stat, spot, source, hidden }: SymbolBlockProps) {
  const { t } = useTranslation('qel');
  const name = spot
    ? `${spot.label} ${t('markets.segSpot')}`
    : `${pairLabel(stat.coin)} ${t('pnl.perpSuffix')}`;
  const dex = dexOf(stat.coin);
  const money = (amount: number, color?: string) =>
    shownFigure(source, fmtMoney(amount), { hidden, color });
  const price = (average: number | null) =>
    average === null
      ? { value: UNKNOWN }
      : shownFigure(source, fmtPriceFor(average, null, spot ? 'spot' : 'perp'), { hidden });
  return (
    <View role="group" aria-label={name} style={styles.block}>
      <View style={styles.head}>
        <AssetLogo symbol={spot?.logo ?? stat.coin} size={22} />
        <QText weight="semi" numberOfLines={1} style={styles.name}>
          {name}
        </QText>
        {dex && <DexTag dex={dex} />}
      </View>
      <FieldRow
        name={t('pnl.totalRealizedPnlExFee')}
        {...money(stat.realizedExFee, signColor(stat.realizedExFee))}
      />
      <FieldRow name={t('pnl.totalRealizedProfit')} {...money(stat.realizedProfit)} />
      <FieldRow name={t('pnl.totalRealizedLoss')} {...money(stat.realizedLoss)} />
      <FieldRow name={t('pnl.totalBuy')} {...money(stat.buyNtl)} />
      <FieldRow name={t('pnl.totalSell')} {...money(stat.sellNtl)} />
      <FieldRow name={t('pnl.avgBuyPrice')} {...price(stat.avgBuyPx)} />
      <FieldRow name={t('pnl.avgSellPrice')} {...price(stat.avgSellPx)} />
    </View>
  );
}

const Skeleton = () =>
  [0, 1].map((block) => (
    <View key={block} style={styles.block}>
      <Skel.Text width={140} size={14} />
      {[96, 88, 80, 104, 104, 64, 64].map((width, index) => (
        <View key={index} style={styles.line}>
          <Skel.Text width={130} size={12} />
          <Skel.Text width={width} size={12} />
        </View>
      ))}
    </View>
  ));

const styles = StyleSheet.create({
  none: { height: 140, alignItems: 'center', justifyContent: 'center' },
  block: { gap: 8, paddingVertical: 14, borderBottomWidth: 1, borderBottomColor: qel.line },
  head: { height: 28, flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flexShrink: 1 },
  line: { flexDirection: 'row', justifyContent: 'space-between' },
});
