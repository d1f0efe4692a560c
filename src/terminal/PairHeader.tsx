import { useTranslation } from 'react-i18next';
import { StyleSheet, View } from 'react-native';
import { fmtPct } from '@/lib/numberFormat';
import { pairLabel, splitSymbol } from '@/lib/priceFormat';
import type { ShownMarketFacts } from '@/markets/useShownMarket';
import { Tag } from '@/ui/figures/Tag';
import { QText } from '@/ui/QText';
import { qel } from '@/ui/tokens';
import { useHlAssetCtx } from '@/venue/prices/useHlAssetCtx';

export function PairHeader({ symbol, coin, change24hPct }: ShownMarketFacts) {
  const { t } = useTranslation('qel');
  const { dex } = splitSymbol(symbol);
  return (
    <View style={styles.header}>
      <View style={styles.pair}>
        <QText size={19} weight="semi" numberOfLines={1} role="heading" style={styles.name}>
          {pairLabel(symbol)}
        </QText>
        <Tag text={t('terminal.perp')} />
        {dex && <Tag text={dex} />}
      </View>
      <LivePairChange coin={coin} fallback={change24hPct} />
    </View>
  );
}

/** The change in 24 hours, in percent. It alone is drawn again with each price. */
function LivePairChange({ coin, fallback }: { coin: string; fallback?: number }) {
  const ctx = useHlAssetCtx(coin);
  const change =
    ctx && ctx.prevDayPx > 0 ? ((ctx.markPx - ctx.prevDayPx) / ctx.prevDayPx) * 100 : fallback;
  const color = change === undefined ? qel.sub : change >= 0 ? qel.up : qel.down;
  return (
    <QText size={12} weight="med" color={color}>
      {fmtPct(change)}
    </QText>
  );
}

const styles = StyleSheet.create({
  header: { height: 54, justifyContent: 'center' },
  pair: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
